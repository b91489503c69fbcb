import { postTopicInvitationFriendsApi } from '@/api/activity_topic_api'
import { type Campaign, campaignPicture } from '@/utils/campaign/record'

export const picture = (name: string) => campaignPicture(`activity2/${name}`)

export const gift0118 = {
  page: 'activity0118',
  code: 'TQ_QLJ_TOPIC240118001',
  pageCode: '1-7',
  ruleType: 'helijie0118',
  waterfall: true,
  share: {
    landing: 'activity0118',
    activityTitle: '禾礼节',
    title: '好友邀请你帮忙助力啦~',
    summary: '助力成功即可0.1元购得精美好物~',
    imageUrl: picture('activity0118share.png'),
  },
  invitation: { send: postTopicInvitationFriendsApi, unsaid: '未有绑定商品信息' },
} as const satisfies Campaign

/** In the order of the ids that the server sends. `type` is the partner, `current` its tab of the waterfall. */
export const couponCards = [
  { name: '满100可用', money: '10', text: '可用于禾品买买', type: 1, current: 0 },
  { name: '满200可用', money: '30', text: '可用于禾品买买', type: 1, current: 0 },
  { name: '满100可用', money: '20', text: '可用于禾客到家', type: 3, current: 1 },
  { name: '满500可用', money: '50', text: '可用于禾邻旅行', type: 2, current: 2 },
]
