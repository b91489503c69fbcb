/*
 * Describes the new-year shopping campaign with its share texts and couplets, and tells from a
 * date how its two sales and its festival stand.
 */
import { postTopicUserSharingApi } from '@/api/activity_topic_api'
import { type Campaign, campaignPicture } from '@/utils/campaign/record'

export const picture = (name: string) => campaignPicture(`activity2/${name}`)

export const newYear = {
  page: 'NewYearShopping',
  code: 'TQ_QLJ_TOPIC240122001',
  pageCode: '1-8',
  share: {
    landing: 'newYear',
    activityTitle: '年货节',
    title: 'zorplus邀您闹新春啦',
    summary: '快来抽取您的新春好礼,手快有,手慢无哦!',
    imageUrl: picture('newYearShare.png'),
  },
  invitation: { send: postTopicUserSharingApi, taskCode: 'HD0001' },
} as const satisfies Campaign

export const coupletList = [
  { left: '顺风顺水', right: '步步高升' },
  { left: '金龙献瑞', right: '恭贺新春' },
  { left: '财源广进', right: '阖家团圆' },
  { left: '往事如意', right: '龙凤呈祥' },
  { left: '万事亨通', right: '心想事成' },
]

export type SaleState = '抢购中' | '即将开始' | '已结束'

/** How the two flash sales stand on a day of any year, and whether January's gift festival is still on. */
export function calendarOn(date: Date): { sales: [SaleState, SaleState], festivalIsOn: boolean } {
  // getMonth counts from 0, hence the + 1. Both numbers follow the device's local time.
  const [month, day] = [date.getMonth() + 1, date.getDate()]
  // On 29 January the festival is over while the first sale still runs.
  if (month === 1) return { sales: ['抢购中', '即将开始'], festivalIsOn: day <= 28 }
  // The second sale runs from 1 to 17 February; on the 18th both have ended, and they stay so
  // until December is out.
  return { sales: ['已结束', month === 2 && day <= 17 ? '抢购中' : '已结束'], festivalIsOn: false }
}
