/*
 * Holds the New Year's Eve campaign's codes, picture folder and failure words, and builds the
 * fields that its game requests share.
 */
import { type Campaign, campaignPicture } from '@/utils/campaign/record'

export const picture = (name: string) => campaignPicture(`NewYearEveActivities/${name}`)

/**
 * `satisfies` checks the shape while `as const` keeps the literal types.
 */
export const newYearEve = {
  page: 'NewYearEve',
  code: 'TQ_QLJ_TOPIC240209',
  pageCode: '1-9',
  waterfall: true,
  says: { refusedConfig: true, failedConfig: '网络异常', failedWaterfall: '网络异常' },
} as const satisfies Campaign

/** What every request about the red-packet rain carries. */
export const gameFields = (serviceId?: string | number) => ({ activationCode: newYearEve.code, raffleGameCode: 'TQ_XCQG_GAME_HB', serviceId })
