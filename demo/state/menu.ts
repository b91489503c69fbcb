/*
 * Builds the app's menu as a tree: tabs, groups below them, and entries as leaves. The small
 * builders make plain entries without ids, most of them once, when the module loads. `menuOf` then
 * joins the tabs for one estate, drops what that estate lacks, and numbers the rest on the way
 * down. It copies entries and leaves the shared lists as they are, so calls for different estates
 * don't disturb each other.
 */
import { icons } from '../core/icons.ts'
import { drawing, type Estate } from '../core/index.ts'

// The path has to match the one that `menuOf` puts into the door tab.
drawing('/images/vaziv/tab_door.png', {
  svg: `<circle cx="48" cy="48" r="48" fill="#3772ec"/><path d="M34 68V32a5 5 0 0 1 5-5h18a5 5 0 0 1 5 5v36M26 68h44M53 46v5"
    fill="none" stroke="#fff" stroke-width="5" stroke-linecap="round" stroke-linejoin="round"/>`,
})

/** The ground of a tile of "我的": a sign at the top, and room below it for the entry's name. */
function ground(icon: string) {
  // The path follows from the icon, "gift" giving mine_gift_tile.png, so two tiles with the same
  // icon would share one picture. The icon has to exist in `icons`: the tiles are made while the
  // module loads, and an unknown name would throw there.
  const privilegePicUrl = `/images/vaziv/mine_${icon}_tile.png`
  drawing(privilegePicUrl, {
    size: [260, 200],
    svg: `<linearGradient id="warm" x2="0" y2="1"><stop stop-color="#ffe9d2"/><stop offset="1" stop-color="#fffaf5"/></linearGradient>
      <rect width="260" height="200" fill="url(#warm)"/><circle cx="130" cy="52" r="38" fill="#fff"/>
      <path d="${icons[icon].join('')}" transform="translate(104 26) scale(2.2)" fill="none" stroke="#ff7e00" stroke-width="1.6"
        stroke-linecap="round" stroke-linejoin="round"/>`,
  })
  // Named like the field of an entry, so that spreading the result replaces the entry's usual
  // icon.
  return { privilegePicUrl }
}

interface Entry {
  privilegeCode: string
  privilegeName: string
  privilegePicUrl?: string
  privilegeHighPicUrl?: string
  privilegePath?: string
  isNeedLogin?: boolean
  allowedAccessTypeId?: number
  children?: Entry[]
  /**
   * Admits the extra fields that `more` brings, such as `pathTypeCode` or `privilegeDescribe`, and
   * those that `menuOf` adds.
   */
  [field: string]: unknown
}

/**
 * `more` is spread last and wins over the fields before it; `tile` relies on that to swap the
 * picture.
 */
const entry = (privilegeCode: string, privilegeName: string, icon: string, privilegePath = '', more = {}): Entry =>
  ({ privilegeCode, privilegeName, privilegePicUrl: `/icons/${icon}.svg`, privilegePath, ...more })

const group = (privilegeCode: string, privilegeName: string, children: Entry[]): Entry => ({ privilegeCode, privilegeName, children })

/**
 * The children default to an empty list rather than to undefined, so a tab without groups still
 * counts as a branch when `menuOf` sets `privilegeType`.
 */
const tab = (privilegeCode: string, privilegeName: string, icon: string, privilegePath: string, children: Entry[] = []) =>
  entry(privilegeCode, privilegeName, icon, privilegePath, { privilegeHighPicUrl: `/icons/${icon}-on.svg`, children })

// Who may open an entry: `allowedAccessTypeId` is 1 for everybody.
const signedIn = { isNeedLogin: true, allowedAccessTypeId: 1 }
/**
 * `menuOf` doesn't filter by these numbers; it sends them along with the entry.
 */
const ownersElseRentals = { isNeedLogin: true, allowedAccessTypeId: 2 }
const owners = { isNeedLogin: true, allowedAccessTypeId: 3 }
const household = { isNeedLogin: true, allowedAccessTypeId: 4 }
const identified = { isNeedLogin: true, allowedAccessTypeId: 5 }

// Where an icon of the home tab leads: a page of the app, a link (to one of the partners), a mini program.
const page = { pathTypeCode: '1' }
/** One for people who are signed in: the menu asks guests to, so that the way back leads to the tab. */
const membersPage = { ...page, isNeedLogin: true }
/**
 * The number tells the partners apart: 1 for home services, 2 for the shop, 3 for travel. The
 * service agreement is no partner's page and keeps the 0.
 */
const link = (thirdPathTypeCode = 0) => ({ pathTypeCode: '2', thirdPathTypeCode })
/**
 * The path of such an entry is JSON with the mini program's `id` and the `path` within it, not an
 * address.
 */
const miniProgram = { pathTypeCode: '3' }

/**
 * A function, unlike `property` and `mine`, because its partner links need the server's origin.
 * Groups with an empty list stay in the menu as branches without entries.
 */
const home = (origin: string) => [
  group('home_nav', '导航', [
    entry('home_scan', '扫一扫', 'scan-white'),
    entry('home_message', '消息', 'message-white'),
    entry('home_integral', '签到', 'points-white'),
  ]),
  group('home_recommended', '推荐', [
    group('home_kong', '金刚区', [
      entry('home_repair', '报事报修', 'repair-tile', '/page_repair/vaziv/new_repair_add', page),
      entry('home_fee', '物业缴费', 'fee-tile', '/page_sporadicCollection/billPayList', page),
      entry('home_visitor', '访客预约', 'visitor-tile', '/page_visitorAppointment/addvisitor_ppointment', membersPage),
      entry('home_circle', '邻里圈子', 'comment-tile', '/page_ugc/ugc_home', page),
      entry('home_activity', '园区活动', 'activity-tile', '/page_activity/myActivity', membersPage),
      entry('home_shop', '禾品买买', 'shop-tile', `${origin}/partner/shop/wap.php?g=Wap&c=Home&a=index`, link(2)),
      entry('home_clean', '到家服务', 'clean-tile', `${origin}/partner/home/index`, link(1)),
      entry('home_travel', '旅游出行', 'travel-tile', `${origin}/partner/travel/index`, link(3)),
      entry('home_paradise', '积分乐园', 'points-tile', '/page_integration/integral_paradise', membersPage),
      entry('home_live', '直播', 'live-tile', '/page_tui/tui_live_list', page),
      entry('home_invite', '邀请好友', 'invite-tile', '/page_invite/invite_user', membersPage),
      entry('home_subsidy', '超级补贴', 'coupon-tile', '/pages/vaziv/marketing_super', page),
      entry('home_hot', '实时热销', 'star-tile', '/pages/vaziv/marketing_hot', page),
      entry('home_bargain', '聚划算', 'gift-tile', '/pages/vaziv/marketing_tmall', page),
      entry('home_rent', '租房买房', 'house-tile', JSON.stringify({ id: 'gh_house_rent', path: 'bc/view/detail/detail' }), miniProgram),
      entry('home_agreement', '服务协议', 'document-tile', `${origin}/yhxy`, link()),
    ]),
    group('home_discount', '瓷片区', []),
    group('home_premium', '禾邻精选', []),
  ]),
  group('home_purchase', '好物优选', []),
  group('home_journey', '旅游出行', []),
]

/**
 * `home_message` stands here as well as in the home tab, so a `privilegeCode` is not unique in the
 * tree, and naming one in `missing` removes it wherever it occurs.
 */
const property = [
  group('property_nav', '导航', [entry('home_message', '消息', 'message')]),
  group('property_service', '物业服务', [
    entry('property_bills', '物业缴费', 'fee-tile', '/page_sporadicCollection/billPayList', household),
    entry('property_payment', '微信缴费', 'chat-tile', '', signedIn),
    entry('property_repair', '报事报修', 'repair-tile', '/page_repair/vaziv/repair_add', identified),
    entry('property_visit', '访客预约', 'visitor-tile', '/page_visitorAppointment/addvisitor_ppointment', household),
    entry('property_announcement', '公告公示', 'notice-tile', '/page_announcement/notice_list'),
    entry('property_call', '联系管家', 'phone-tile', '', signedIn),
    entry('property_card', '业主卡', 'card-tile', '/page_vaziv_card/vaziv/apply_vaziv_card', owners),
    entry('property_decorate', '装修须知', 'decorate-tile', '/page_decoration_notice/decoration_notice', household),
    entry('property_wonderful', '精彩生活', 'life-tile', '/page_wonderfulLife/wonderfulLife_list'),
    entry('property_activity', '园区活动', 'activity-tile', '/page_activity/myActivity', signedIn),
    entry('property_circle', '邻里圈子', 'comment-tile', '/page_ugc/ugc_home', signedIn),
    entry('property_report', '管理人报告台', 'handbook-tile', '/page_report_desk/desk_list', ownersElseRentals),
    entry('property_workplan', '工作计划', 'plan-tile', '', signedIn),
  ]),
]

/**
 * `handleType` ends up in the query of the shared service page, which is how the four counters
 * differ in where they lead.
 */
const repairs = (code: string, name: string, icon: string, handleType: string, privilegeDescribe: string) =>
  entry(code, name, `${icon}-tile`, `/page_myService/myService?handleType=${handleType}`, { ...signedIn, privilegeDescribe })

/**
 * Takes the bare name of an icon, since `ground` looks it up in `icons`; the address that `entry`
 * makes from it is overwritten.
 */
const tile = (code: string, name: string, icon: string, path: string) => entry(code, name, icon, path, { ...signedIn, ...ground(icon) })

const mine = [
  // The counters of the service come in this order.
  group('mine_myservice', '我的服务', [
    repairs('mine_pending', '待处理', 'clock', 'dcl', '等待受理'),
    repairs('mine_processing', '处理中', 'repair', 'clz', '查看进度'),
    repairs('mine_unpaid', '待付款', 'fee', 'dfk', '前往支付'),
    repairs('mine_unrated', '待评价', 'star', 'dpj', '说说感受'),
  ]),
  group('mine_invitation', '邀请好友', [tile('mine_invite', '邀请好友得禾豆', 'invite', '/page_invite/invite_user')]),
  group('mine_prizes', '我的奖品', [
    tile('prize_integral', '我的卡包', 'gift', '/page_integration/draw_record'),
    tile('prize_other', '中奖记录', 'prize', '/page_winning_record/index'),
  ]),
  group('row_list', '常用', [
    entry('mine_order', '我的订单', 'shop-tile', '/page_orderForm/my_orderForm', signedIn),
    entry('mine_coupon', '我的优惠券', 'coupon-tile', '/page_newCoupon/my_coupon_list', signedIn),
    entry('mine_withholding', '代缴代扣', 'card-tile', '/page_payment_withholding/payment_withholding', household),
    entry('mine_invoice', '电子发票', 'document-tile', '/page_electronicInvoice/electronicInvoice', household),
  ]),
  group('mine_list', '更多', [
    entry('mine_house', '我的房产', 'house', '/page_house/my_house', signedIn),
    entry('mine_auth', '住户授权', 'household', '/page_household/house_impower_list', owners),
    entry('mine_voucher', '物业费抵用券', 'coupon', '/page_myCoupon/myCoupon', signedIn),
    entry('mine_door', '开门记录', 'door', '/page_mine_opendoor/open_record', signedIn),
    entry('mine_evaluate', '扫码评价', 'scan', '/page_myEvaluate/evaluateHistory', signedIn),
    entry('mine_help', '帮助与反馈', 'help', '/pages/base_info/help_feedBack'),
    entry('mine_feedback', 'APP改进建议', 'comment', '/pages/base_info/feed_back'),
    entry('mine_about', '关于我们', 'tip', '/pages/base_info/about_us'),
  ]),
]

/** What an estate doesn't offer. Without an estate (0) there is no house whose card or invoice one could ask for. */
const missing: Record<number, string[]> = {
  0: [
    'home_fee', 'property_bills', 'property_card', 'property_decorate', 'property_report', 'property_workplan',
    'mine_withholding', 'mine_invoice', 'mine_auth',
  ],
  562: ['property_workplan', 'home_live'],
  618: ['tab_house', 'home_clean'],
}

/** The tabs of an estate with all below them, or of somebody without one. */
export function menuOf(estate: Estate | undefined, origin: string) {
  // 0 stands for no estate: it selects that list in `missing` and is also sent as the `serviceId`
  // of each entry.
  const serviceId = estate?.service_id ?? 0
  // One estate's menu names the partner's own page, as the operator's older menus do.
  const homeService = serviceId === 562 ? `${origin}/partner/shop/wap.php?g=Wap&c=Home&a=index&no_house=1` : '/pages/vaziv/travel'
  // The door tab replaces just its normal picture; the highlighted one is still door-on.svg.
  const tabs = [
    tab('tab_home', '禾邻专区', 'home', '/pages/vaziv/commerce', home(origin)),
    tab('tab_house', '到家服务', 'service', homeService),
    { ...tab('tab_door', '开门', 'door', '/pages/vaziv/open_door'), privilegePicUrl: '/images/vaziv/tab_door.png' },
    tab('tab_property', '物业服务', 'property', '/pages/vaziv/property', property),
    tab('tab_mine', '我的', 'mine', '/pages/vaziv/mine', mine),
  ]

  // Shared by all levels of the recursion, so ids are unique within one menu. They start again at
  // 1 with each call and shift with what is missing: `home_visitor` is 10 in estate 561 but 9
  // without an estate, where `home_fee` is gone. An id therefore means nothing outside its own
  // menu.
  let lastId = 0
  // Filtering comes before numbering, so positions have no gaps, and a dropped entry takes
  // everything below it along. An estate that `missing` doesn't list loses nothing.
  const number = (entries: Entry[], parentPrivilegeId: string): Entry[] => entries
    .filter(({ privilegeCode }) => !missing[serviceId]?.includes(privilegeCode))
    .map((one, at) => {
      // Taken before the children are numbered, because they need it as their parent's id;
      // `tab_home` is 1, its first group 2, and that group's entries 3 to 5.
      const privilegeId = String(++lastId)
      // Stays undefined for a leaf, while an empty list remains a list; the type below depends on
      // this difference, "1" for a branch and "2" for a leaf.
      const children = one.children && number(one.children, privilegeId)
      return { ...one, privilegeId, parentPrivilegeId, position: at + 1, privilegeType: children ? '1' : '2', serviceId, children }
    })
  // The tabs have no entry above them, and "0" can't clash with a real id, as those begin at 1.
  return number(tabs, '0')
}
