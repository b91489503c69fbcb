/*
 * Ties the lantern campaign to its dated server endpoints, pictures, share texts and invitation,
 * and builds the fields that its riddle requests have in common.
 */
import { datedCampaign, postAddAddressApi } from '@/api/activity_topic_api'
import { type Campaign, campaignPicture } from '@/utils/campaign/record'

export const server = datedCampaign(240222)

/**
 * The new-year campaign's helper builds its paths in the same `activity2` folder, so the names in
 * it must differ between the two.
 */
export const picture = (name: string) => campaignPicture(`activity2/${name}`)

export const lanternFestival = {
  page: 'lanternFestival',
  code: 'TQ_QLJ_TOPIC240222',
  pageCode: '1-11',
  pageView: { guests: false },
  share: {
    landing: 'lanternFestival',
    activityTitle: '元宵节',
    title: '正月十五猜灯谜啦~',
    summary: '快来挑战猜灯谜,兑换精美礼品!',
    imageUrl: picture('lanternFestivalshare.png'),
  },
  invitation: { send: server.userSharing, taskCode: 'HD0001' },
  // The address is spread last: a field of the same name in it would replace `recordId`.
  saveAddress: (address, _fields, recordId) => postAddAddressApi({ recordId, ...address }),
} as const satisfies Campaign

export const raffleCode = 'TQ_YXJ_GAME_DM_RAFFLE'

/** What every request about the riddles and their points carries. */
export const gameFields = (serviceId?: string | number) => ({ activationCode: lanternFestival.code, raffleGameCode: 'TQ_YXJ_GAME_DM', serviceId })
