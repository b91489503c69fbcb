import { datedCampaign } from '@/api/activity_topic_api'
import { settings } from '@/config/settings'
import { type Campaign, campaignPicture } from '@/utils/campaign/record'

// The pages that show product areas in rows, most of them with coupons to claim.

/** `source` is the partner: 1 shop, 2 travel, 3 home service. The server knows each id only as the type that it has here. */
export interface CouponCard {
  id: string | number
  source: number
  name: string
  money: number
  condition: string
}

interface Showcase extends Campaign {
  /** The pictures of the areas' boxes, by position; a later area has none. */
  grounds: string[]
  coupons?: readonly CouponCard[]
  rules?: readonly string[]
}

const shared = { waterfall: true, says: { refusedConfig: true, failedConfig: '网络异常', failedWaterfall: '网络异常' } }
const numbered = (count: number, path: (number: number) => string) => Array.from({ length: count }, (_, at) => path(at + 1))

export const october = {
  ...shared,
  page: 'index_two',
  code: 'TQTQJ1018001',
  grounds: numbered(3, number => `static/images/ThematicActivities/box_bgc${number}.svg`),
  coupons: [
    { id: 'MJ11299', source: 1, name: '零售好物券', money: 20, condition: '满100元可用' },
    { id: '65', source: 3, name: '到家好务券', money: 20, condition: '满100元可用' },
  ],
  rules: [
    '1.活动时间为10.18-10.25。',
    '2.活动城市：佛山、广州、成都、深圳、南京、西安、福州、长春、北京、苏州',
    '3.优事券规则：',
    '（1）优惠券数量有限，领完即止；',
    '（2）优惠券有效期：10.18-10.25；',
    '（3）活动期间同一个用户仅可领取零售、到家业务各1张优惠券；',
    '4.若用户在活动中存在隐瞒、虚构、作弊、欺诈或通过其他非正常手段规避活动规则，获取不当利益的行为，zor有权收回相关权益，取消用户的活动参与资格，撤销违规交易，必要时追究违规用户的法律责任。',
  ],
} as const satisfies Showcase

export const december = {
  ...shared,
  page: 'activity1218',
  code: 'TQGNJ1218001',
  pageCode: '1-5',
  ruleType: 'TQLJ1218',
  grounds: numbered(3, number => `static/images/ThematicActivities/cont${number}.svg`),
  coupons: [
    { id: 'MJ11320', source: 1, name: '禾品买买', money: 10, condition: '满69元可用' },
    { id: 88, source: 3, name: '禾客到家', money: 10, condition: '满79元可用' },
    // Beyond the safe integers, but even, and so held exactly. An odd id of this length would be rounded.
    { id: 17655092110016562, source: 2, name: '禾邻旅行', money: 15, condition: '满100元可用' },
  ],
} as const satisfies Showcase

export const oneCity = {
  ...shared,
  page: 'oneCity_oneProduct',
  code: 'TQ_QLJ_TOPIC240318',
  grounds: numbered(5, number => `static/images/oneCity/bgc${number}.svg`),
} as const satisfies Showcase

export const subShoppingPicture = (name: string) => campaignPicture(`subShopping/${name}.png`)

export const subShopping = {
  ...shared,
  page: 'subShopping',
  code: 'TQ_QLJ_TOPIC240331',
  says: { ...shared.says, failedConfig: '' },
  grounds: numbered(6, number => subShoppingPicture(`bgc${number}`)),
  share: {
    landing: 'subShopping',
    activityTitle: '一城一品',
    title: '一城一品专属优惠券上线啦',
    summary: '一城一品优惠专场，超多优惠等你来领',
    imageUrl: new URL(settings.campaigns.citySharePicture, settings.imgUrl).href,
  },
  operations: { record: datedCampaign(240331).recordUserOperation, sharing: '240331_sharing' },
} as const satisfies Showcase
