/*
 * Describes the scratch campaign in one constant record, whose invitation, operation and address
 * calls come from `server`, and lays chosen wishes out in a fixed number of slots.
 */
import { datedCampaign, type WishPrize } from '@/api/activity_topic_api'
import { type Campaign, campaignPicture } from '@/utils/campaign/record'

export const server = datedCampaign(240418)

/**
 * Names bring their own extension here, as in 'icon_share1.png'.
 */
export const picture = (name: string) => campaignPicture(`activity/0418/${name}`)

export const scratch = {
  page: 'activity0418',
  code: 'TQ_QLJ_TOPIC240418',
  waterfall: true,
  share: {
    landing: 'activity0418',
    activityTitle: '禾礼节',
    title: '快来帮我助力一下',
    summary: '4月禾礼节来啦，免费刮大奖',
    imageUrl: picture('icon_share1.png'),
    withoutCode: { title: '快来参加心愿刮刮乐活动~' },
  },
  invitation: { send: server.userHelpFriend },
  operations: { record: server.recordUserOperation, sharing: '240418_sharing' },
  // `address` is spread last, so a key that it shares with `fields` or the record's id takes the
  // address's value.
  saveAddress: (address, fields, exchangeRecordId) => server.addRaffleRecordAddress({ ...fields, exchangeRecordId, ...address }),
} as const satisfies Campaign

/** Always four; an empty one is `undefined`. */
export const slotsOf = (wishes: WishPrize[] = []) =>
  Array.from({ length: 4 }, (_, at) => (Number(wishes[at]?.prizeType) === 0 ? undefined : wishes.at(at)))
