/*
 * Works out how a test opens a route: as whom, from which start, with which query, and what the
 * page may lack. The table holds partial entries for folders and pages; those that cover a route
 * are laid over one another from the shortest key to the longest, on top of a start taken from the
 * route's own flag. The address is then built from the merged entry. Merging is a plain lookup,
 * but building an address may call the demo server and create a record there, so a test does it
 * once and uses the result again.
 */
import type { Page } from '@playwright/test'
import { routes } from '../../src/routes.ts'
import { formatAddress, type QueryValues, toQuery } from '../../src/shell/query.ts'
import { control, people } from './app'

/**
 * The fields are optional so that a line can state just what differs from its folder. Lines are
 * merged field by field and not deeper: a page's `query` replaces its folder's query as a whole.
 * To take something back, a line has to set it again, which is why `signedLink` is a boolean:
 * page_activity_topic sets true and its game page false. In the same way `as: ''` turns
 * sporadicPay back into a guest's page below a folder for the owner. The flags typed `true` can't
 * be written as false, so set them for a folder only if they hold for its pages.
 */
export interface Visit {
  /** Without one, a guest. */
  as?: string
  /** By default "web" for a route with that flag, else "app". */
  start?: 'app' | 'web'
  /** The sign-in travels in the address, as in a campaign's link. */
  signedLink?: boolean
  /** A function may prepare the demo server first, or ask it for an id. */
  query?: QueryValues | ((page: Page) => Promise<QueryValues>)
  /** The page is meant to open another one by itself. */
  leadsOn?: true
  /** The page may show nothing but its title bar. */
  bare?: true
  /** The page is meant to keep its loading sign, until a person answers something that lies over it. */
  waits?: true
}

/**
 * Shorthand for the two people used most in the table. `as` is a plain string, so another person
 * can be written out, as the appeal page does with 'repairer'; the compiler won't notice a
 * misspelt one.
 */
const { owner, steward } = people

/**
 * Asks the demo server for a repair in the given status and keeps just its id from the reply. The
 * pages want that id under different names, so the lines below wrap it themselves: `id` for the
 * repair's detail page, `event_id` for its evaluation. The appeal page needs no such wrapping and
 * passes the whole reply on as its query.
 */
const repairAt = async (page: Page, status: string) => (await control(page, 'repair/next', { status })).event_id

/**
 * How the every-page test opens a page. Each area has a line that holds for all its pages; a page or a folder that needs
 * more gets a line below it, in alphabetical order.
 */
export const visits: Record<string, Visit> = {
  'components/pv-dialog': { as: owner },
  'components/pv-dialog/dialog': { query: { type: 'confirm', content: '您确定要删除么?' } },

  page_activity: { as: owner, start: 'app' },
  'page_activity/activityRegistration': { query: { business_id: 7001, pricing_plan_id: 70011, oneMaxNum: 3, market_price: 20 } },
  'page_activity/myActivity_detail': { query: { business_id: 7002, activityStatus: 1 } },

  page_activity_topic: { as: owner, start: 'web', signedLink: true },
  'page_activity_topic/WinningRecord': { signedLink: false, query: { userName: owner } },
  'page_activity_topic/activityTopicRule': { signedLink: false, query: { ruleType: 'helijie0118' } },
  'page_activity_topic/address': { signedLink: false, query: { id: 1, serviceId: 561 } },
  'page_activity_topic/deliveryAddress': { signedLink: false, query: { id: 1, address: 'no record' } },
  'page_activity_topic/game': { signedLink: false, query: { serviceId: 561 } },
  'page_activity_topic/lanternFestivalLottery': { signedLink: false, query: { serviceId: 561 } },
  'page_activity_topic/labourDayRanking': { signedLink: false, query: { serviceId: 561 } },
  'page_activity_topic/newYearPrizeRecord': { signedLink: false },
  'page_activity_topic/prizeRecord': { signedLink: false },
  'page_activity_topic/selectWishList': { signedLink: false, query: { serviceId: 561 } },
  'page_activity_topic/virtualCardInfo': { signedLink: false, query: { prizeId: 1 } },

  page_announcement: { as: owner },
  'page_announcement/notice_detail': { query: { proclamation_id: 56100, service_id: 561 } },
  'page_announcement/notice_dynamicDetail': { query: { proclamation_id: 56101, service_id: 561 } },

  page_appeal: { as: steward },
  'page_appeal/appeal_detail': { as: 'repairer', query: page => control(page, 'repair/next', { status: '待处理' }) },

  page_bulk_payment: { as: steward },

  page_complaint: { as: steward },
  'page_complaint/complaint_detail': {
    // The server calls the new complaint's number work_id while the page is given it as
    // complaint_id, so the reply can't be passed on as it is. Being a function, this runs when the
    // address is built and not when the table is loaded: there is no page to ask through before a
    // test runs, and the complaint has to exist when its page opens. Another call adds another
    // complaint.
    query: async page => ({ complaint_id: (await control(page, 'complaint/add')).work_id, complaint_type: 'complaint' }),
  },

  page_decoration: { as: steward },
  'page_decoration/patrol_detail': { query: { serv_code: 561102, declare_id: 7561102, patrol_id: 1, code_name: '严重违规' } },
  'page_decoration/patrol_record': { query: { serv_code: 561102, declare_id: 7561102 } },
  'page_decoration/patrol_record1': { query: { serv_code: 561102, declare_id: 7561102 } },
  'page_decoration/violation_detail': { query: { notice_id: 1, serv_code: 561203, activeIndex: 1 } },

  page_decoration_notice: { as: owner },
  'page_decoration_notice/agreementsFile': { query: { agreement_id: 1 } },

  page_diy: { as: owner, start: 'web', signedLink: true },
  'page_diy/coupon': { signedLink: false },
  'page_diy/index': { query: { id: 1 }, bare: true },

  page_download: {},

  page_electronicInvoice: { as: owner },
  'page_electronicInvoice/invoice_detail': { query: { item: { BUYER_NAME: '周雨禾', CHARGE: 340.6 } } },

  page_enterprises: { as: steward },
  'page_enterprises/customer_information/edit_information': { query: { id: 20001, remarkName: '小禾' } },

  page_evaluate: {},
  'page_evaluate/evaluate': { query: { two_dimensional_code_id: 1, service_id: 561, oper_channels: 'custApp' } },
  'page_evaluate/evaluate_success': { bare: true },

  page_handbook: { as: steward },
  'page_handbook/handbook_search': { query: { page: 'handbook' } },

  page_holiday: { as: steward, bare: true },

  page_house: { as: owner },
  'page_house/association': { as: steward, query: { requestWithIsItrelated: false, custId: 20001 } },

  page_household: { as: owner },
  'page_household/add_household': { query: { serv_id: 561101 } },

  page_integration: { as: owner },
  'page_integration/activity_rules': { query: { type: 'integral_park' } },

  page_invite: { as: owner },
  'page_invite/invite_download': { query: { invite_code: 'HL0001' } },
  'page_invite/invite_record': { bare: true },
  'page_invite/write_invite_code': { bare: true },

  page_knowledge: { as: steward },
  'page_knowledge/knowledge_detail': { query: { detailItem: { title_name: '冬季管道防冻', content: '<p>寒潮前包扎外露管道。</p>' } } },

  page_mine_opendoor: { as: owner },

  page_msg: { as: owner },
  'page_msg/msg_detail': { query: { message_id: 8003, service_id: 561 } },

  page_myCoupon: { as: owner },

  page_myEvaluate: { as: owner },
  'page_myEvaluate/trackProgress': { query: page => control(page, 'evaluate/split') },

  page_myService: { as: owner },

  page_newCoupon: { as: owner },

  page_notice: { as: steward },

  page_orderForm: { as: owner },

  page_payment_withholding: { as: owner },

  page_quality_inspection: { as: steward },
  'page_quality_inspection/person_list': { query: { serviceId: 561, qualityCheckTypeCode: 'PAVING' } },
  'page_quality_inspection/rectification_detail': { query: { workId: 7002, eventId: 8002 } },

  page_release: { as: steward },
  'page_release/release_detail': { query: page => control(page, 'release/add') },

  page_repair: { as: steward },
  'page_repair/more_detail': { query: { type: 1, cust_id: 20001, serv_id: 561101 } },
  'page_repair/repair_detail': { leadsOn: true },
  'page_repair/submit_result': { as: owner, query: { type: 'success', title: '提交成功', btnText: '去查看' } },
  'page_repair/vaziv': { as: owner },
  'page_repair/vaziv/repair_detail': { query: async page => ({ id: await repairAt(page, '待验收') }) },
  'page_repair/vaziv/repair_evaluate': { query: async page => ({ event_id: await repairAt(page, '待评价') }) },

  page_report_desk: { as: steward, query: { userType: 'staff' } },

  page_search: { as: owner },

  page_service_note: { as: steward },
  'page_service_note/service_note_detail': { query: { note: { memo_id: 1, serv_name: '云杉里1幢101室', finish_time: '2024-05-15 15:30' } } },

  page_sporadicCollection: { as: owner },
  'page_sporadicCollection/pay': { query: { total: '300.00', payMethodList: { typeList: [1, '3', '4', '5', '6'], buss_type: 3 } } },
  'page_sporadicCollection/sendPayList': { as: steward },
  'page_sporadicCollection/shareQRCode': { as: steward },
  'page_sporadicCollection/sporadicCollection': { as: steward },
  'page_sporadicCollection/sporadicPay': { as: '' },

  page_stimulate: { as: steward },

  page_tui: { as: owner },
  'page_tui/tui_play': { query: { item: { id: 1, groupId: 'live-1', roomName: '海边看日出' } } },

  page_ugc: { as: owner, start: 'app' },
  'page_ugc/circle_details': { query: { id: 11, title: '遛狗小分队' } },
  'page_ugc/circle_topic': { query: { id: 21 } },
  'page_ugc/select_topic': { query: { circleId: 11 } },
  'page_ugc/ugc_activity_detail': { query: { business_id: 8001, activityStatus: 2 } },
  'page_ugc/ugc_dynamic_detail': { query: { id: 1, type: 2 } },
  'page_ugc/ugc_information_detail': { query: { id: 1 } },
  'page_ugc/ugc_report': { query: { id: 1, type: 2 } },
  'page_ugc/ugc_video_detail/video': { query: { id: 5, type: 3, source: 1 } },

  'page_vacant/manage_check': { as: steward },
  'page_vacant/manage_check/vacant_check_detail': { query: { id: 1, type: 0 } },

  page_vaziv_card: { as: steward },
  'page_vaziv_card/card_detail': { query: { complaint_id: 71_001, type: 1 } },
  'page_vaziv_card/vaziv': { as: owner },
  'page_vaziv_card/vaziv/vaziv_card_detail': { query: { id: 71_001 } },
  'page_vaziv_card/vaziv/vaziv_card_submit': { query: { type: 'success', title: '提交成功', btnText: '去查看' } },

  page_verify: {},

  page_visitor: { as: steward },
  'page_visitor/visitor_detail': { query: { bespeak_id: 72_001 } },

  page_visitor_approval: { as: steward },

  page_visitorAppointment: { as: owner },
  'page_visitorAppointment/addvisitor_detail': { query: { id: 72_001 } },
  'page_visitorAppointment/poster': { query: { reservation_method: 1 } },

  page_winning_record: { as: owner },

  page_wonderfulLife: { as: owner },
  'page_wonderfulLife/wonderfulLife_detail': { query: { life_id: 301, type: 'dropload' } },

  page_workplan: { as: steward },
  'page_workplan/plan_detail': { query: async page => ({ ...await control(page, 'plan/add'), entranceType: 1 }) },

  'pages/base_info': { as: owner },
  'pages/base_info/feed_my_back_detail': { query: page => control(page, 'feedback/add', { who: owner, count: 1 }) },
  'pages/base_info/help_detail': { query: { id: 101 } },
  'pages/base_info/help_list': { query: { typeId: 1, title: '门禁通行' } },
  'pages/base_info/modify_name': { query: { type: 'name', title: '修改昵称', name: '小禾' } },
  'pages/base_info/prompt': { query: { config_code: 'cpfk' } },

  'pages/common': { as: owner },
  'pages/common/pv_webview': { query: async page => ({ isNav: true, url: (await page.request.get('/yhxy')).url() }) },
  'pages/common/select_person': { as: steward },
  'pages/common/vaziv/select_building': { query: { type: 'building', service_id: 561 } },
  'pages/common/vaziv/select_community': { query: { city_id: 330100 } },

  'pages/guide_page': {},
  'pages/guide_page/advertising_page': { leadsOn: true },

  'pages/index': { as: owner },
  'pages/index/index': { leadsOn: true },
  'pages/index/launch': { leadsOn: true },

  'pages/login': {},
  'pages/login/login_tyy_h5': { waits: true },

  'pages/manager': { as: steward },
  'pages/manager/modify_skill': { bare: true },

  'pages/page_lottery': { as: owner },

  'pages/test': { as: owner },

  'pages/ThematicActivities': { bare: true },

  'pages/vaziv': { as: owner },
  'pages/vaziv/propertyPayment': { query: { serviceId: 561 } },

  'pages/wx': {},
  'pages/wx/forget_pwd': { leadsOn: true },
  'pages/wx/vertify': { leadsOn: true, query: { tel: owner } },
}

/**
 * The slash added to both sides makes the match end at a whole part of the path. 'page_visitor'
 * covers 'page_visitor/visitor_detail', but not a page in 'page_visitor_approval', because
 * 'page_visitor_approval/' doesn't start with 'page_visitor/'. A key also covers the route of the
 * same name, so pages and folders need no separate handling. Upper and lower case count. Keys that
 * cover the same route are beginnings of one another, so no two have the same length, and sorting
 * them by length puts the folder before the page in it.
 */
export const covers = (key: string, route: string) => `${route}/`.startsWith(`${key}/`)

/** The lines of a page's folders and its own, each laid over the one before. */
export const visitOf = (route: string): Visit => Object.keys(visits)
  .filter(key => covers(key, route))
  .sort((one, other) => one.length - other.length)
  .reduce<Visit>((visit, key) => ({ ...visit, ...visits[key] }), { start: routes.get(route)!.web === true ? 'web' : 'app' })

/**
 * Needs the browser page because a query function reaches the demo server through it; a call that
 * fails there rejects this one too, before the page under test is opened. The sign-in is not part
 * of the result: the caller adds it for a `signedLink` and otherwise names the person in the
 * demo's own query. Keep the address for opening the page again in the same test, since a second
 * call could create a second record and lead to a different one.
 */
export async function addressOf(page: Page, route: string) {
  // Takes the merged entry, so a query set for a folder reaches its pages. For
  // 'page_repair/vaziv/repair_detail' three lines apply in turn: page_repair sets the steward,
  // page_repair/vaziv changes that to the owner, and the page's own line adds the query.
  const { query } = visitOf(route)
  // A function is called and awaited first, while a fixed query, or none, goes on directly. For
  // the repair's detail page a reply with event_id 9 becomes { id: 9 }, which is then turned into
  // the address's query just as the fixed { message_id: 8003, service_id: 561 } of the message
  // page is.
  return formatAddress(route, toQuery(typeof query === 'function' ? await query(page) : query))
}
