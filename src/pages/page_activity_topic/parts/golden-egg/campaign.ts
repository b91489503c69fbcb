/*
 * Holds what the golden egg's page and requests have in common: the campaign record, the terms of
 * a request, the raffle codes, the egg's states and the card for sharing.
 */
import { type Campaign, campaignPicture, type ShareCard } from '@/utils/campaign/record'

export const picture = (name: string) => `static/images/doubleDenier/${name}.svg`

export const FAILED = '网络异常'
export const terms = { success: { code: 1000 }, failure: FAILED }

export const goldenEgg = {
  page: 'doubleDenier',
  code: 'TQSDJ1222001',
  pageCode: '1-6',
  waterfall: true,
  says: { refusedConfig: true, failedConfig: FAILED },
} as const satisfies Campaign

/** The two raffles: of a piece, and of the whole egg's prize. */
export const PIECES = 'DoubleFestivalJigsaw0001'
export const FINAL = 'DoubleFestivalJigsaw0002'

/**
 * Compare these with `jigsawStatus` only after Number().
 */
export const eggStates = { collecting: 0, whole: 1, opened: 2 }

export const shareCard: ShareCard = {
  title: '双旦禾你迎新岁',
  summary: '双旦集卡赢豪礼,100%中奖快来助我集卡吧',
  imageUrl: campaignPicture('doubleDenier/share.png'),
}
