/*
 * Registers groups of links for pages that are hard to reach by tapping. Small builders put each
 * address together: one opens a page within the app's frame, another goes straight to the web
 * build, and the landing pages rest on the latter. Each group is a callback that gives its links
 * as HTML, so addresses that depend on the world, the time or the origin are worked out when it
 * runs.
 */
import { exhibit, type Handlers, plain } from '../core/index.ts'
import { campaigns } from '../state/campaigns.ts'
import { collections, payLink } from '../state/collections.ts'

// The pages that no tap inside the app reaches: the control page has a link to each.

const [OWNER, STEWARD, GUEST] = ['13800000001', 'steward', '']

/** Every link names its app: a browser's tab would stay with the one that it showed last. */
const startAs = (as: string, more = {}) => new URLSearchParams({ app: as === STEWARD ? 'manager' : 'vaziv', ...(as && { as }), ...more })

/**
 * `URLSearchParams` encodes the page's address, so one with its own query stays whole:
 * `/page?a=1&b=2` travels as `%2Fpage%3Fa%3D1%26b%3D2`. `more` is spread last in `startAs` and can
 * therefore replace the app, as the mini program's login does.
 */
const inApp = (open: string, as = OWNER, more = {}) => `/?${startAs(as, { open, ...more })}`
/**
 * The app and the account stand before the hash, the page after it. The address is not encoded
 * here, so callers encode values that need it.
 */
const onWeb = (address: string, as = GUEST) => `/tq-vaziv/?${startAs(as)}#${address}`
const landing = (name: string, query = '') => onWeb(`/page_invite/invite_${name}${query}`)

/** A campaign as the neighbour 知夏 has shared it. Most landing pages are named like their campaign's page. */
function shared(page: string, name = page) {
  // The page must belong to a campaign with a venue; otherwise reading `name` throws and the whole
  // group fails.
  const activityTitle = campaigns.find(one => one.venue?.page === page)!.name
  // `name` picks the landing page and `page` stays the campaign's path: NewYearShopping opens
  // `invite_newYear` with `activityPath=NewYearShopping`. The title is free text, so it is encoded
  // to keep it from breaking the query.
  return landing(name, `?activityShareCode=FX20011&activityPath=${page}&activityTitle=${encodeURIComponent(activityTitle)}`)
}

/**
 * Links keep the order in which they are written. A key made only of digits would jump to the
 * front, which is how JavaScript orders object keys.
 */
const list = (links: Record<string, string>) =>
  Object.entries(links).map(([name, href]) => `<a href="${plain(href)}">${name}</a>`).join(' · ')

// The payment link is made from the last entry of the collections and the current time, so there
// has to be at least one collection.
exhibit('由外部链接打开的页面', async ({ world, now }) => list({
  扫码缴费: onWeb('/pages/vaziv/propertyPayment?serviceId=561'),
  管家最新的收款码: onWeb(payLink(collections(world).at(-1)!, now)),
  邻居分享的野餐会: inApp('/page_ugc/ugc_activity_detail?business_id=8001&serviceId=561&activityStatus=2'),
  应用下载: onWeb('/page_download/app_market_download'),
  应用市场: onWeb('/page_download/app_market_detail'),
  员工认证流程: landing('authentication'),
  好友邀请: landing('download', '?invite_code=HL0001'),
  积分乐园邀请: landing('integral_paradise'),
  双十一组队邀请: landing('TeamUpdownload'),
  双旦邀请: landing('doubleDenier', '?invitionCustPhone=13800000011'),
  '0118 邀请': shared('activity0118'),
  年货节邀请: shared('NewYearShopping', 'newYear'),
  除夕邀请: shared('NewYearEve', 'newYearEve'),
  元宵节邀请: shared('lanternFestival'),
  '0218 邀请': shared('activity0218'),
  '0318 邀请': shared('activity0318'),
  踏青邀请: shared('springOuting'),
  '0418 邀请': shared('activity0418'),
  一城一品邀请: shared('subShopping'),
  劳动节邀请: shared('labourDay'),
}))

// The steward's account makes `startAs` choose the manager app for this whole group.
exhibit('企业微信工具栏打开的页面', async () => list({
  客户资料: onWeb('/page_enterprises/customer_information/information', STEWARD),
  快捷链接: onWeb('/page_enterprises/quick_link/link', STEWARD),
  催缴费: onWeb('/page_sporadicCollection/sendPayList', STEWARD),
  批量催缴: onWeb('/page_bulk_payment/bulk_payment', STEWARD),
  切换账号: onWeb('/pages/login/login?qw', STEWARD),
}))

exhibit('没有入口的页面', async () => list({
  首次使用引导: inApp('/pages/guide_page/guide_page', GUEST),
  启动画面: inApp('/pages/index/launch', GUEST),
  运营商网页登录: inApp('/pages/login/login_tyy', GUEST),
  小程序版登录: inApp('/pages/login/login', GUEST, { app: 'wx' }),
  礼包弹窗: inApp('/page_newCoupon/coupon_alert'),
  九宫格抽奖: inApp('/pages/page_lottery/index'),
  应用介绍: inApp('/pages/base_info/about_ziz'),
  积分明细: inApp('/page_integration/integral_details'),
  活动评论: inApp('/page_activity/activity_detail'),
  评价地点: inApp('/page_myEvaluate/scan-evaluate-location'),
  服务评价: inApp('/page_myEvaluate/service_evaluation'),
  巡查记录: inApp('/page_decoration/patrol_record1?serv_code=561102&declare_id=7561102', STEWARD),
  分派工单: inApp('/page_quality_inspection/assign_page?params={"workId":7001,"serviceId":"561"}', STEWARD),
  重新整改: inApp('/page_quality_inspection/input_submit_page', STEWARD),
}))

exhibit('空白的页面', async () => list({
  禾双玩节: onWeb('/pages/ThematicActivities/index'),
  邀请记录: inApp('/page_invite/invite_record'),
  填写邀请码: inApp('/page_invite/write_invite_code'),
  评价完成: inApp('/page_evaluate/evaluate_success'),
  请假列表: inApp('/page_holiday/holiday_list', STEWARD),
  请假申请: inApp('/page_holiday/holiday_add', STEWARD),
  请假详情: inApp('/page_holiday/holiday_detail', STEWARD),
  请假审批人: inApp('/page_holiday/select_manager_person', STEWARD),
}))

exhibit('工具与测试页面', async ({ origin }) => {
  // The address is encoded twice, once as the `url` of the web view and again as part of `open`:
  // its `#` becomes `%23`, then `%2523`. Each layer removes one encoding. The origin makes the
  // framed address absolute.
  const framed = (path: string) => inApp(`/pages/common/pv_webview?${new URLSearchParams({ isNav: 'true', url: `${origin}/tq-vaziv/${path}` })}`)
  return list({
    '拍照、签名、文档、车牌': inApp('/pages/common/test'),
    多语言: inApp('/pages/common/locale_switch'),
    上传与滑块校验: inApp('/pages/test'),
    瀑布流: inApp('/pages/common/test2/hello'),
    商品海报: inApp('/page_visitorAppointment/test'),
    向网页发送事件: inApp('/pages/common/test2/test2'),
    '网页向 App 传递参数': framed('#/pages/common/tq_jstest'),
    发送与接收参数: framed('#/pages/common/test2/test4'),
    '网页请 App 切换页面': framed('hybrid/html/test/local.html'),
  })
})

/**
 * There are no routes here; loading the module is enough to register the groups above.
 */
export default {} satisfies Handlers
