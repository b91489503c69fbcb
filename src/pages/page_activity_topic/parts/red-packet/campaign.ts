/*
 * Describes the red packet campaign in one constant record. Its share code, invitation and
 * operation calls are taken from `server`, which therefore has to be created first.
 */
import { datedCampaign } from '@/api/activity_topic_api'
import { type Campaign, campaignPicture } from '@/utils/campaign/record'

export const server = datedCampaign(240318)

/**
 * The date is joined to the name without a slash: `picture('share')` gives
 * `activity2/0318share.png`.
 */
export const picture = (name: string) => campaignPicture(`activity2/0318${name}.png`)

export const redPacket0318 = {
  page: 'activity0318',
  code: 'TQ_QLJ_TOPIC240318',
  waterfall: true,
  share: {
    landing: 'activity0318',
    activityTitle: '禾礼节',
    title: '来帮我助力一下吧',
    summary: '3月禾礼节来啦，膨胀现金红包，最高膨胀10倍',
    imageUrl: picture('share'),
    askCode: server.shareCodeForLink,
    withoutCode: { title: '3月禾礼节，快来参加！' },
  },
  invitation: { send: server.userSharing },
  operations: { record: server.recordUserOperation, sharing: '240318_sharing' },
} as const satisfies Campaign
