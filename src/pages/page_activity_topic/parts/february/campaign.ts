/*
 * Describes one campaign as data: its page and codes, the card for sharing, and the requests that
 * send an invitation and save an address. The invitation goes through `server`, which is made for
 * 240218.
 */
import { datedCampaign, postUserAddAddress0218Api } from '@/api/activity_topic_api'
import { type Campaign, campaignPicture } from '@/utils/campaign/record'

export const server = datedCampaign(240218)

export const picture = (name: string) => campaignPicture(`activity2/${name}`)

export const SHARE_TASK = 'HD0001'
export const ORDER_TASK = 'HD0002'

export const february = {
  page: 'activity0218',
  code: 'TQ_QLJ_TOPIC240218',
  pageCode: '1-10',
  pageView: { guests: false },
  share: {
    landing: 'activity0218',
    activityTitle: '禾礼节',
    title: '快来帮我助力一下',
    summary: '2月禾礼节来啦，开年免费抽大奖，下单更有好礼送',
    imageUrl: picture('activity0218share.png'),
  },
  invitation: { send: server.userSharing, taskCode: SHARE_TASK },
  // The address is spread last, so its values win over those of the same name in `fields`.
  saveAddress: (address, fields) => postUserAddAddress0218Api({ ...fields, ...address }),
} as const satisfies Campaign
