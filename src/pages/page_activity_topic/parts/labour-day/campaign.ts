import { postShareCode0501Api, postUserHelpFriend0501Api } from '@/api/activity_topic_api'
import { settings } from '@/config/settings'
import { type Campaign, campaignPicture } from '@/utils/campaign/record'

export const picture = (name: string) => campaignPicture(`labourDay/${name}`)
/** One of those that ship with the app. */
export const ownPicture = (name: string) => `static/images/labourDay/${name}.svg`

export const DEFAULT_AVATAR = 'static/images/common/headportrait.svg'

export const labourDay: Campaign = {
  page: 'labourDay',
  code: 'TQ_QLJ_TOPIC240501',
  waterfall: true,
  share: {
    landing: 'labourDay',
    activityTitle: '劳动节',
    title: '来帮我助力一下吧',
    summary: '掷色子，赢金豆，超多福利等你挑战',
    imageUrl: new URL(settings.campaigns.labourDaySharePicture, settings.imgUrl).href,
    askCode: postShareCode0501Api,
    withoutCode: { title: '劳动节活动福利来啦' },
  },
  invitation: { send: postUserHelpFriend0501Api },
}

/** Names the ranking's rules, and the address that is given in advance for its prizes. */
export const RANKING_CODE = `${labourDay.code}_1`

/** `prizeType` of a landing that gives nothing. */
export const NO_PRIZE = -3
export const PRIZE_GONE = -4

const DAY = 86_400_000

/** The seconds until this year's group buying ends, on its last day; otherwise 0. */
export function closingIn(now: Date) {
  const left = +new Date(now.getFullYear(), 4, 17, 23, 59, 59) - +now
  return left > 0 && left < DAY ? Math.ceil(left / 1000) : 0
}
