import { type Pages, readRoutes } from './shell/routes.ts'

// Every page by directory; most need only a title. An empty one comes from the opener, or the page shows none.
// No page sets its own distance for onReachBottom: all of them want the shell's 50 px.
// `web: 'host'`: a host app opens the page by its address, and says who works there, and for which estate. What only goes on with
// another page's work has no such flag: a chooser, a result, a code, an action on what a list shows.
const pages = {
  // Both apps: the advertisement at the start, and the pictures that a first start shows.
  'pages/guide_page': {
    advertising_page: { title: '', quit: true, bounce: false },
    guide_page: '',
  },
  // Both apps: reads the menu, asks for updates, and opens the first tab.
  'pages/index': {
    index: '',
    launch: '',
  },
  // Everybody's tools: the page for web pages, scanner, camera, signature, and the pickers of places and people.
  'pages/common': {
    pv_webview: '',
    tq_jstest: { title: '测试页面', web: true },
    test: '测试页面',
    'test2/hello': { title: '瀑布流', web: true },
    select_person: '选择',
    pv_keyboard: '自定义键盘',
    pv_open_document: '文档预览',
    pv_sign: '签名',
    pv_take_photo: { title: '拍照', light: true },
    locale_switch: '',
    'vaziv/select_building': '选择楼栋',
    'vaziv/select_city': '选择城市',
    'vaziv/select_community': '选择小区',
    'test2/test2': '测试标题',
    'test2/test4': { title: '测试页面', web: true, resize: true },
    scan: { title: '扫码', light: true },
  },
  // Residents: the tabs, what belongs to them, and the choice of an estate. `travel` is the home service, `commerce` the home tab.
  'pages/vaziv': {
    forget_pwd: { title: '找回密码', bounce: false },
    commerce: { title: '禾邻专区', tab: true, bounce: false, light: true },
    marketing_super: '京东超级补贴',
    marketing_hot: '京东实时热销',
    propertyPayment: { title: '物业缴费', web: true },
    marketing_tmall: '天猫聚划算',
    property: { title: '物业服务', tab: true },
    travel: { title: '到家服务', tab: true },
    mine: { title: '我的', tab: true },
    my_member: { title: '会员专区', light: true },
    member_detail: { title: '成长值明细', scroll: false },
    member_rules: '会员规则',
    ticket_bag: { title: '会员券包', light: true },
    birthday_gift_tickets: '禾穗生日礼券',
    choose_location: '选择社区',
    choose_project: '选择小区',
    open_door: '开门',
  },
  // A lottery to try out the grid: nothing leads here.
  'pages/page_lottery': {
    index: '抽奖',
  },
  // The empty beginning of a campaign.
  'pages/ThematicActivities': {
    index: { title: '禾双玩节', web: true },
  },
  // Residents: a home page that the operator composes of blocks.
  page_diy: {
    'index/index': { title: '自定义', tab: true, web: true },
    'coupon/couponList': '优惠券列表',
  },
  // Staff: the tabs.
  'pages/manager': {
    message: { title: '消息', tab: true },
    mine: { title: '我的', tab: true },
    home: { title: '服务', tab: true },
    modify_skill: '技能标签',
    project_list: { title: '选择小区', light: true },
  },
  // A page to try things out on.
  pages: {
    test: '测试页面',
  },
  // Both apps: every way to sign in. `login_tyy` takes one tap, by the phone's carrier.
  'pages/login': {
    login: { title: '登录', bounce: false, web: 'qw' },
    login_tyy: { title: '登录', bounce: false },
    login_tyy_h5: { title: '登录', bounce: false, web: true },
    bind_phone: { title: '绑定手机号', bounce: false, resize: true },
  },
  // Both apps: profile, settings, deletion of the account, help and feedback.
  'pages/base_info': {
    person_info: '个人信息',
    modify_name: { title: '修改昵称', bounce: false, resize: true },
    modify_phone: { title: '修改手机号', resize: true },
    modify_pwd: { title: '修改密码', resize: true },
    destory_account: '注销账号',
    setting: '设置',
    vertify: '输入验证码',
    destory_vertify: '注销账号',
    destory_account_next: '注销账号',
    destory_account_last: '注销账号',
    staffAuth: '员工认证',
    icp_detail: 'ICP备案',
    pushPerson: '个性化内容推荐',
    prompt: '',
    feed_back: 'APP改进建议',
    feed_back_add: '问题反馈',
    feed_my_back: '我的反馈',
    feed_my_back_detail: '我的反馈',
    about_us: '关于我们',
    about_ziz: '关于zorPlus',
    help_feedBack: '帮助与反馈',
    help_list: '',
    help_detail: '',
  },
  // Staff in the enterprise chat: another account, a forgotten password.
  'pages/wx': {
    vertify: '输入验证码',
    forget_pwd: '忘记密码',
    change_account: '切换账号',
  },
  // The app's own question dialog.
  'components/pv-dialog': {
    dialog: { title: '', overlay: true },
  },
  // People without the app: where to get it.
  page_download: {
    app_market_download: { title: '应用市场下载', web: true, light: true },
    app_market_detail: { title: '应用市场下载', web: true },
  },
  // Staff, in the sidebar of the enterprise chat: the customer that they are writing to.
  page_enterprises: {
    'customer_information/information': { title: '客户资料', web: true },
    'customer_information/edit_information': '客户资料',
    'quick_link/link': { title: '快捷链接', web: true },
    'operation_success/success': '操作成功',
    'authentication_success/success': '操作成功',
  },
  // Residents: their houses, and the proof that one is theirs. `association` is for staff who do it for a customer.
  page_house: {
    my_house: { title: '我的房产', pullDown: true },
    select_identity: { title: '房产认证', resize: true },
    new_auth: '房产认证',
    association: '代客关联',
  },
  // Residents: who manages the estate.
  page_report_desk: {
    desk_list: { title: '管理人报告台', web: 'host' },
  },
  // Residents: who else lives in the house.
  page_household: {
    house_impower_list: '住户授权',
    add_household: { title: '添加住户', light: true },
  },
  // Residents: 禾豆, the points, and what they win.
  page_integration: {
    my_integration: '我的禾豆',
    integral_paradise: '积分乐园',
    draw_record: { title: '我的卡包', pullDown: true },
    activity_rules: '活动规则',
    integral_details: '积分明细',
  },
  // Residents: fees that the bank or WeChat pays by itself.
  page_payment_withholding: {
    payment_withholding: '代缴代扣',
    bank_withholding: '银联代扣',
    bank_add: '银联代扣信息录入',
    withholding_house: '代缴代扣房产查看',
    withholding_set: '代缴代扣房产设定',
  },
  // Residents: visitors whom they invite, with the pass for the gate.
  page_visitorAppointment: {
    addvisitor_ppointment: { title: '访客预约', resize: true, web: 'host' },
    addvisitor_detail: '访客预约',
    visitor_bespeak_qrcode: '访客开门二维码',
    poster: '访客开门二维码',
    test: '海报',
  },
  // Residents: the estate's articles.
  page_wonderfulLife: {
    wonderfulLife_list: '精彩生活',
    wonderfulLife_detail: '精彩生活',
  },
  // Residents: what the app has told them.
  page_msg: {
    msg_center: { title: '消息中心', bounce: false, resize: true },
    msg_detail: '通知详情',
  },
  // Staff: inspections of empty homes.
  'page_vacant/manage_check': {
    vacant_index: { title: '空置房', light: true, web: 'host' },
    vacant_check_list: { title: '空置房', light: true, web: 'host' },
    vacant_check_detail: { title: '空置房详情', light: true, web: 'host' },
  },
  // Staff: patrols through homes that are being decorated, and what has to be put right there.
  page_decoration: {
    decorate_notice: { title: '装修须知', light: true, web: 'host' },
    decorate_violation: { title: '违规通知函', light: true, web: 'host' },
    violation_detail: { title: '违规整改通知函', light: true, web: 'host' },
    decorate_patrol: { title: '装修巡查', light: true, web: 'host' },
    patrol_add: { title: '装修巡查', light: true, web: 'host' },
    patrol_record: { title: '巡检记录', light: true, web: 'host' },
    patrol_detail: { title: '巡查单详情', light: true, web: 'host' },
    patrol_draft: { title: '我的草稿箱', light: true, web: 'host' },
    decorate_rectification: { title: '装修整改', light: true, web: 'host' },
    patrol_record1: { title: '巡查记录', light: true, web: 'host' },
  },
  // Staff: the customers of the estate, by house or by name.
  page_handbook: {
    handbook_list: { title: '客户手册', light: true, web: 'host' },
    handbook_search: { title: '查询', light: true, web: 'host' },
  },
  // Staff: passes for things that leave the estate.
  page_release: {
    release_list: { title: '放行条', light: true },
    release_detail: { title: '放行条详情', light: true, web: 'host' },
  },
  // Staff: work plans and their progress.
  page_workplan: {
    plan_all_list: { title: '全部工作计划', light: true },
    plan_list: { title: '工作计划', light: true },
    plan_detail: { title: '详情', light: true },
    add_schedule: { title: '新增工作进度', light: true },
  },
  // Staff: the visitors that residents have invited.
  page_visitor: {
    visitor_list: { title: '访客预约', pullDown: true },
    visitor_search: '访客预约',
    visitor_detail: '访客预约',
  },
  // Staff: approval of one visitor.
  page_visitor_approval: {
    index: '审批详情页',
  },
  // Owner cards: staff approve them, residents apply for them (`vaziv/`).
  page_vaziv_card: {
    vaziv_card_list: { title: '业主卡', light: true, web: 'host' },
    card_detail: { title: '业主卡审批', web: 'host' },
    'vaziv/apply_vaziv_card': { title: '业主卡申请', web: 'host' },
    'vaziv/vaziv_card_submit': '业主卡申请',
    'vaziv/vaziv_card_detail': '业主卡详情',
  },
  // Residents: an evaluation of the place whose code they have scanned.
  page_evaluate: {
    evaluate: { title: '服务评价', web: true },
    evaluate_success: '扫码评价',
  },
  // Staff: complaints.
  page_complaint: {
    complaint_all_list: { title: '全部投诉', light: true },
    complaint_list: { title: '投诉', light: true },
    complaint_audit: { title: '投诉审核', light: true },
    assignment: '分派',
    reassignment: { title: '转派', web: 'host' },
    complete: { title: '投诉处理完成', web: 'host' },
    complaint_detail: { title: '', bar: true },
  },
  // Staff: requests by residents, from the first call to the finished work.
  page_appeal: {
    appeal_list: '诉求单',
    appeal_detail: { title: '诉求单详情', web: 'host' },
    detail_close: { title: '关闭诉求单', web: 'host' },
    detail_start: { title: '开始处理', web: 'host' },
    detail_complaint: { title: '转办诉求单', web: 'host' },
  },
  // Repairs. Residents report and follow them (`vaziv/`; `new_repair_add` is the menu before the form), staff handle them.
  page_repair: {
    'vaziv/repair_evaluate': { title: '服务评价', bounce: false, resize: true },
    'vaziv/repair_add': { title: '报事报修', bounce: false, resize: true },
    'vaziv/repair_detail': { title: '进度追踪', web: true },
    'vaziv/repair_price': '入户有偿维修公示表',
    'vaziv/select_property_person': '指定处理人',
    repair_list: { title: '维修列表', web: true },
    repair_detail: '维修详情',
    more_detail: { title: '更多详情', web: 'host' },
    repair_add: { title: '报事报修', resize: true, web: true },
    submit_result: '报事报修',
    repair_notify: { title: '地产保修通知书', web: 'host' },
    repair_project_info: { title: '项目入伙概况', web: 'host' },
    'vaziv/new_repair_add': '报事报修',
  },
  // Staff: answers to residents' questions.
  page_knowledge: {
    knowledge_list: { title: '知识库', light: true },
    knowledge_detail: { title: '知识库', light: true },
    knowledge_search: { title: '知识库', light: true },
  },
  // Empty pages that only keep their address.
  page_holiday: {
    holiday_list: '零星收款',
    holiday_add: '轻松收款',
    holiday_detail: '详情',
    select_manager_person: '选择人员',
  },
  // Fees. Residents pay bills (`billPayList`, `pay`), staff collect by code and send reminders.
  page_sporadicCollection: {
    sporadicCollection: { title: '零星收款', light: true, web: 'host' },
    shareQRCode: { title: '轻松收款', light: true },
    sporadicPay: { title: '支付', web: true },
    billPayList: '物业缴费',
    sendPayList: { title: '催缴费', web: true },
    pay: '支付',
    recordListDetail: '查看明细',
  },
  // Staff: reminders to many customers at once.
  page_bulk_payment: {
    bulk_payment: { title: '批量催缴', web: true },
    setting_common_page: '设置常用催缴对象',
  },
  // Staff: defects that were found, and who puts them right.
  page_quality_inspection: {
    addRectification: { title: '创建整改单', resize: true, web: 'host' },
    quality_rectify: { title: '品质整改', pullDown: true, web: 'host' },
    submit_success: '提交成功',
    quality_search_page: { title: '搜索', pullDown: true },
    person_list: '选择',
    rectification_detail: { title: '整改单详情', web: 'host' },
    input_submit_page: { title: '重新整改', web: 'host' },
    send_order_page: '派单',
    assign_page: { title: '分派', web: 'host' },
  },
  // Staff: notes on customers.
  page_service_note: {
    service_note: '服务便签',
    add_note: '添加便签',
    service_note_search: '搜索',
    service_note_detail: '服务便签',
  },
  // Staff: announcements that wait for approval. Residents read them in `page_announcement`.
  page_notice: {
    notice_list: '公告公示',
  },
  // Residents: events in the estate, and signing up for them.
  page_activity: {
    activity_detail: '评论',
    myActivity: '园区活动',
    myActivity_detail: { title: '活动详情', web: true },
    activityRegistration: '活动报名',
  },
  // Staff: bonuses.
  page_stimulate: {
    employeeMotivation: { title: '我的激励', web: 'host' },
  },
  // Residents: a search through the menu of services.
  page_search: {
    search: '搜索服务',
  },
  // Residents: the doors that they have opened.
  page_mine_opendoor: {
    open_record: { title: '开门记录', bar: true },
  },
  // Residents: their evaluations, and what became of them.
  page_myEvaluate: {
    evaluateHistory: '评价记录',
    'scan-evaluate-location': '扫码评价',
    service_evaluation: '服务评价',
    trackProgress: '我的评价',
  },
  // Residents: the rules for decorating a home, and the agreements.
  page_decoration_notice: {
    decoration_notice: { title: '装修须知', bar: true },
    agreementsFile: { title: '协议文件', bar: true },
  },
  // Residents: the estate's announcements.
  page_announcement: {
    notice_list: { title: '公告公示', bar: true, pullDown: true },
    notice_detail: { title: '公告详情', bar: true },
    notice_dynamicDetail: { title: '动态公告详情', bar: true },
  },
  // Residents: all requests of theirs, of every kind.
  page_myService: {
    myService: '我的工单',
  },
  // Residents: invoices.
  page_electronicInvoice: {
    electronicInvoice: '电子发票',
    invoice_log: '已开发票缴费记录',
    invoice_download: '下载发票',
    make_invoice: '开具发票',
    invoice_detail: '开具详情',
  },
  // Residents: the voucher towards the property fees.
  page_myCoupon: {
    myCoupon: '优惠券',
  },
  // Residents: the partners' coupons.
  page_newCoupon: {
    coupon_alert: { title: '', light: true },
    my_coupon_list: { title: '我的优惠券', pullDown: true },
  },
  // Residents invite friends; the friends land on the other pages, mostly one for each campaign.
  page_invite: {
    invite_user: '邀请好友',
    invite_download: { title: '邀请用户下载', web: true },
    invite_TeamUpdownload: { title: '邀请用户下载', web: true },
    invite_record: '邀请用户记录',
    write_invite_code: '填写邀请码',
    invite_rules: '活动规则',
    invite_doubleDenier: { title: '双旦邀请页', web: true },
    invite_activity0118: { title: '0118专题邀请页', web: true },
    invite_newYear: { title: '年货节邀请页', web: true },
    invite_lanternFestival: { title: '元宵节邀请页', web: true },
    invite_activity0218: { title: '0218专题邀请页', web: true },
    invite_newYearEve: { title: '除夕专题邀请页', web: true },
    invite_authentication: { title: '员工认证流程图', web: true },
    invite_activity0318: { title: '0318专题邀请页', web: true },
    invite_springOuting: { title: '踏青专题邀请页', web: true },
    invite_subShopping: { title: '一城一品优惠专场', web: true },
    invite_activity0418: { title: '0418专题邀请页', web: true },
    invite_integral_paradise: { title: '积分乐园', web: true },
    invite_labourDay: { title: '劳动节分享页', web: true },
  },
  // Residents: their orders at the partners'.
  page_orderForm: {
    my_orderForm: '我的订单',
  },
  // Residents: the campaigns, and the prizes won in them.
  page_activity_topic: {
    index: { title: '活动专题', web: true },
    WinningRecord: { title: '中奖记录', pullDown: true },
    activityTopicRule: '活动规则',
    index_two: { title: '禾礼节', web: true },
    prizeRecord: '中奖记录',
    'one_eight_festival_special/index': { title: '禾礼节', web: true },
    oneCity_oneProduct: { title: '一城一品', web: true },
    deliveryAddress: '收件地址',
    virtualCardInfo: '您的虚拟卡券信息',
    address: '收货地址',
    newYearPrizeRecord: '中奖记录',
    staffWelfare3: { title: '第三波员工福利', web: true },
    activity_conference: { title: '华屿物业集团增值服务合作商大会', web: true },
    subShopping: { title: '子商城专题页', web: true },
    selectWishList: '选择心愿奖品',
    dial: { title: '转盘抽奖', web: true },
    double_eleven: { title: '双十一', web: true },
    ThanksgivingDay: { title: '感恩节', web: true },
    doubleDenier: { title: '双旦专题页', web: true },
    NewYearEve: { title: '除夕活动', web: true },
    'game/redRain/index': '红包雨',
    lanternFestival: { title: '元宵节', web: true },
    lanternFestivalLottery: '元宵节抽奖',
    activity1218: { title: '1218专题页', web: true },
    activity0118: { title: '0118专题页', web: true },
    NewYearShopping: { title: '年货节', web: true },
    activity0218: { title: '0218专题页', web: true },
    activity0318: { title: '0318专题页', web: true },
    activity0418: { title: '0418专题页', web: true },
    MotherSDayIndex: { title: '5.12母亲节', web: true },
    MotherSDayHome: { title: '5.12母亲节', bar: true, web: true },
    springOuting: { title: '踏青活动', web: true },
    labourDay: { title: '劳动节专题页', web: true },
    labourDayRanking: '排名大作战',
  },
  // Residents: live video.
  page_tui: {
    tui_live_list: '直播',
    tui_play: { title: '直播', light: true },
  },
  // Residents: the neighbourhood's community.
  page_ugc: {
    postMessage: '发布动态',
    circle_details: '圈子详情',
    circle_topic: { title: '话题列表', light: true },
    circle_classification: '圈子分类',
    select_circle: '圈子列表',
    select_topic: '话题列表',
    coverSelection: { title: '截取封面', light: true },
    ugc_home: '邻里圈子',
    ugc_information_detail: { title: '资讯详情', web: true },
    number_of_articipants: '参与人员',
    ugc_mine: { title: '个人中心', light: true },
    ugc_mine_message: '邻里消息',
    ugc_activity_detail: { title: '活动详情', web: true },
    ugc_report: '举报',
    ugc_dynamic_detail: { title: '动态详情', web: true },
    'ugc_video_detail/video': { title: '视频详情', web: true, light: true },
  },
  // Residents: the prizes of all campaigns.
  page_winning_record: {
    index: { title: '中奖记录', bounce: false },
  },
  // The slider that proves a person, inside a web page.
  page_verify: {
    verify: { title: '滑块校验', web: true },
  },
} as const satisfies Pages

export const routes = readRoutes(pages)

type Table = typeof pages
type RouteIn<Directory extends keyof Table> = `${Directory}/${keyof Table[Directory] & string}`
type Route = { [Directory in keyof Table]: RouteIn<Directory> }[keyof Table]

// Tells the compiler every page: navigateTo('/page_hose/my_house') is a type error.
declare module './shell/navigation.ts' {
  interface KnownRoutes extends Record<Route, true> {}
}

export const entryRoute = 'pages/guide_page/advertising_page'
