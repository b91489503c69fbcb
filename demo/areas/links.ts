import { exhibit, type Handlers, plain } from '../core'

// The pages that no tap inside the app reaches: the control page has a link to each.

const [OWNER, STEWARD] = ['13800000001', 'steward']

const inApp = (open: string, as = OWNER) => `/?${new URLSearchParams({ open, as, ...(as === STEWARD && { app: 'manager' }) })}`
const onWeb = (address: string) => `/tq-vaziv/#${address}`
const landing = (name: string, query = '') => onWeb(`/page_invite/invite_${name}${query}`)

const list = (links: Record<string, string>) =>
  Object.entries(links).map(([name, href]) => `<a href="${plain(href)}">${name}</a>`).join(' · ')

exhibit('由外部链接打开的页面', async () => list({
  扫码缴费: onWeb('/pages/vaziv/propertyPayment?serviceId=561'),
  应用下载: onWeb('/page_download/app_market_download'),
  应用市场: onWeb('/page_download/app_market_detail'),
  禾双玩节: onWeb('/pages/ThematicActivities/index'),
  员工认证流程: landing('authentication'),
  好友邀请: landing('download', '?invite_code=HL0001'),
  积分乐园邀请: landing('integral_paradise'),
  双十一组队邀请: landing('TeamUpdownload'),
  双旦邀请: landing('doubleDenier'),
  '0118 邀请': landing('activity0118'),
  年货节邀请: landing('newYear'),
  除夕邀请: landing('newYearEve'),
  元宵节邀请: landing('lanternFestival'),
  '0218 邀请': landing('activity0218'),
  '0318 邀请': landing('activity0318'),
  踏青邀请: landing('springOuting'),
  '0418 邀请': landing('activity0418'),
  一城一品邀请: landing('subShopping'),
  劳动节邀请: landing('labourDay'),
}))

exhibit('没有入口的页面', async () => list({
  京东实时热销: inApp('/pages/vaziv/marketing_hot'),
  京东超级补贴: inApp('/pages/vaziv/marketing_super'),
  天猫聚划算: inApp('/pages/vaziv/marketing_tmall'),
  九宫格抽奖: inApp('/pages/page_lottery/index'),
  应用介绍: inApp('/pages/base_info/about_ziz'),
  积分明细: inApp('/page_integration/integral_details'),
  活动评论: inApp('/page_activity/activity_detail'),
  邀请记录: inApp('/page_invite/invite_record'),
  填写邀请码: inApp('/page_invite/write_invite_code'),
  评价地点: inApp('/page_myEvaluate/scan-evaluate-location'),
  服务评价: inApp('/page_myEvaluate/service_evaluation'),
  评价完成: inApp('/page_evaluate/evaluate_success'),
  巡查记录: inApp('/page_decoration/patrol_record1?serv_code=561102&declare_id=7561102', STEWARD),
  分派工单: inApp('/page_quality_inspection/assign_page?params={"workId":7001,"serviceId":"561"}', STEWARD),
  重新整改: inApp('/page_quality_inspection/input_submit_page', STEWARD),
}))

exhibit('工具与测试页面', async ({ origin }) => {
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

export default {} satisfies Handlers
