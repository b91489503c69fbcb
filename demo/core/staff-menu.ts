/** An entry opens by its privilege code, or, where the app's table doesn't know the code, by its own address. */
type Entry = [privilege_code: string, privilege_name: string, icon: string, url?: string]

/** What the staff of every estate have. */
const everywhere: Entry[] = [
  ['800103', '诉求单', 'appeal'],
  ['800102', '投诉', 'complaint'],
  ['800104', '放行条', 'release'],
  ['800106', '访客预约', 'visitor'],
  ['800117', '工作计划', 'plan'],
  ['800903', '客户手册', 'handbook'],
]

const office: Entry[] = [
  ['800114', '维修列表', 'repair'],
  ['800116', '报事报修', 'repair-add'],
  ['800918', '零星收款', 'fee'],
  ['800108', '公告审批', 'notice'],
  ['800112', '服务便签', 'edit'],
  ['800555', '知识库', 'knowledge'],
]

const supervision: Entry[] = [
  ['800115', '全部投诉', 'comment'],
  ['800113', '投诉审核', 'checked'],
  ['800118', '全部工作计划', 'clock'],
  ['800107', '品质整改', 'inspection'],
  ['800105', '创建整改单', 'photo'],
  ['800913', '装修巡查', 'decorate'],
  ['800109', '装修整改', 'setting', '/page_decoration/decorate_rectification'],
  ['800111', '违规通知函', 'document', '/page_decoration/decorate_violation'],
  ['800119', '装修须知', 'tip', '/page_decoration/decorate_notice'],
  ['800120', '空置房', 'home', '/page_vacant/manage_check/vacant_index'],
  ['800121', '空置清单', 'house', '/page_vacant/manage_check/vacant_check_list'],
  ['800122', '访客审批', 'invite', '/page_visitor_approval/index'],
  ['800123', '业主卡', 'card', '/page_vaziv_card/vaziv_card_list'],
  ['800233', '管理人报告台', 'activity', '/page_report_desk/desk_list?userType=staff'],
  ['800234', '我的激励', 'prize', '/page_stimulate/employeeMotivation'],
  ['800556', '地产保修通知书', 'service', '/page_repair/repair_notify'],
  ['800557', '项目入伙概况', 'property', '/page_repair/repair_project_info'],
]

const menus: Record<number, Entry[]> = {
  561: [...everywhere, ...office, ...supervision],
  562: [...everywhere, ...office],
}

/** What staff may open in an estate. The first one has every staff page, once. */
export const staffMenuOf = (serviceId: number) => (menus[serviceId] ?? everywhere).map(([privilege_code, privilege_name, icon, url]) => ({
  privilege_code, privilege_name, image_dis: `/public/app/icons/${icon}-tile.svg`, url: url ?? null,
}))
