/*
 * Keeps the notices of the estates and serves them to residents and staff. Seeds are turned into
 * full notices by `noticeOf`, once for each estate plus a few for people without one, and `look`
 * answers the query routes with one notice or a page. The last two routes change the notices in
 * place: one counts a reading, the other publishes a waiting notice, which `look` then finds under
 * its new status.
 */
import { dateTime, daysLater, estates, okBus, okMsg, photo, refuseMsg, slice, type Call, type Handlers, type World } from '../core/index.ts'

const [WAITING, PUBLISHED] = [1000, 2000]
/**
 * Has a name because `look` also needs it, to choose the field that carries the text.
 */
const DYNAMIC = 4
const kinds: Record<number, string> = { 1: '物业通知', 2: '信息公示', [DYNAMIC]: '动态公告', 5: '社区活动' }

const picture = (...what: Parameters<typeof photo>) => `<p><img src="${photo(...what)}" alt="现场照片"></p>`
const agreement = '<p>详情请见<a href="/yhxy">服务协议</a>。</p>'

/** Kind, title and text; the newest first. Addresses start at the server's root. */
type Seed = [kind: number, title: string, text: string, more?: string]

/**
 * The position of an entry matters: `noticeOf` derives id, dates and read count from it, so a new
 * entry at the top shifts those of the ones below.
 */
const published: Seed[] = [
  [1, '本周六上午清洗供水水箱，请提前储水', '本周六 <strong>9:00 至 12:00</strong> 清洗二次供水水箱，期间暂停供水。恢复供水后，请先放水片刻再使用。',
    `${picture('estate', ['droplet', 'bucket'])}${agreement}<p>欢迎填写<a href="/web-extend/mobile/html/ques/quesList.html?id=7">服务满意度问卷</a>。</p>`],
  [DYNAMIC, '地下车库照明改造完工通知', '车库 420 盏灯具已全部换为感应节能灯，感谢施工期间的配合。', picture('night', ['light-bulb', 'automobile']) + agreement],
  [5, '邻里市集摊主招募开始啦', '手作、闲置、拿手小吃都欢迎，摊位免费，请到服务中心报名。', picture('park', ['balloon', 'shopping-bags'])],
  [2, '上季度公共收益收支公示', '电梯广告与场地租赁收入共 38,600 元，已全部计入业主共有账户。'],
  [1, '电梯年度检验安排', '下周一至周三逐台检验，每台停运约两小时，请留意单元门口的告示。'],
  [1, '电动自行车请勿上楼充电', '东门和北门的充电棚已增设 60 个充电位，请勿将车辆或电池带入楼内。'],
  [DYNAMIC, '儿童乐园翻新进展', '新的软胶地面已经铺好，通风一周后开放。'],
  [2, '生活饮用水水质检测结果公示', '本次抽检的各项指标均符合标准，报告原件可在服务中心查阅。'],
  [1, '园区绿化修剪与消杀通知', '作业期间请关好门窗，照看好孩子和宠物。'],
  [5, '周末便民服务日：免费磨刀、洗地垫', '周日 9:00 起在中心广场进行，先到先得。'],
  [1, '文明养宠倡议书', '出门请牵绳，并及时清理宠物粪便。各门岗备有拾便袋。'],
  [2, '物业服务人员与值班电话公示', '服务中心每天 8:30 至 18:00 办公，夜间请联系门岗。'],
]
/**
 * These are numbered on from the published ones, so their index starts at 12, and that is how
 * `noticeOf` recognises them.
 */
const waiting: Seed[] = [
  [1, '消防演练通知', '下周五 15:00 举行消防疏散演练，届时会响起警报，请不必惊慌。'],
  [DYNAMIC, '外墙清洗进度', '1 至 3 幢已清洗完毕，其余楼幢将在本月内完成。'],
]

/** The operator's own, for whoever has no estate: guests ask for the estate -1, newcomers for 0. */
const NO_ESTATE = -1
const general: Seed[] = [
  [1, '欢迎来到禾邻管家，小区的事一部手机办妥', '缴费、报修、开门、邀请访客，都可以在这里完成。'],
  [1, '认证房产后，即可接收所在小区的通知', '登录后前往“我的 - 我的房产”，按提示提交认证即可。'],
]

/**
 * For estate 7001 and index 3 this gives id 700103, created 11 days ago, released 10 days ago and
 * read 137 times. The index has to stay below 100, or ids would run into those of the next estate.
 * `Math.abs` keeps the ids positive for the estate -1: 100 and 101.
 */
function noticeOf(world: World, service_id: number, author: string, [kind, title_name, text, more = '']: Seed, at: number) {
  const isOut = at < published.length
  return {
    proclamation_id: Math.abs(service_id) * 100 + at,
    service_id,
    proclamation_type: kind,
    proclamation_type_name: kinds[kind],
    title_name,
    create_date: dateTime(daysLater(world.now, isOut ? -2 - at * 3 : -1)),
    release_date: isOut ? dateTime(daysLater(world.now, -1 - at * 3)) : '',
    read_number: isOut ? 86 + at * 17 : 0,
    read_people: '1',
    status_cd: isOut ? PUBLISHED : WAITING,
    markup: `<p>尊敬的各位住户：</p><p>${text}</p>${more}<p style="text-align:right">${author}</p>`,
  }
}

/**
 * The general seeds are numbered from 0 again, which puts them below `published.length` and so
 * makes them published.
 */
const notices = slice('notices', world => [
  ...estates(world).flatMap(({ service_id, service_name }) => [...published, ...waiting].map(([kind, title, text, more], at) =>
    noticeOf(world, service_id, `${service_name}物业服务中心`, [kind, `【${service_name}】${title}`, text, more], at))),
  ...general.map((seed, at) => noticeOf(world, NO_ESTATE, '禾邻管家', seed, at)),
])

/**
 * Hands out the object from the list, not a copy; the two changing routes rely on that.
 */
const named = ({ world, number }: Call) => notices(world).find(one => one.proclamation_id === number('proclamation_id'))

/** One notice where the request names it, else a page of the estate's. Here `startNum` counts pages. */
function look(call: Call) {
  const { world, number, origin } = call
  // With `startNum` 2 and `pageSize` 10 the first 20 notices are skipped; `startNum` 0 is the
  // first page.
  const first = number('startNum') * number('pageSize', 10)
  // An unknown id gives an empty list, because `[[]].flat()` is `[]`. In the list branch a
  // `service_id` of 0 falls back to `NO_ESTATE`, which lets newcomers see what guests see.
  const found = number('proclamation_id')
    ? [named(call) ?? []].flat()
    : notices(world)
        .filter(one => one.service_id === (number('service_id') || NO_ESTATE) && one.status_cd === number('status_cd'))
        .sort((one, other) => other.release_date.localeCompare(one.release_date))
        .slice(first, first + number('pageSize', 10))
  // The stored markup keeps addresses that start at the root; `="/yhxy"` gets the origin only in
  // the answer. The text travels as `content_main` for the kind `DYNAMIC` and as `content` for the
  // others.
  return okBus({
    dataList: found.map(({ markup, ...notice }) =>
      ({ ...notice, [notice.proclamation_type === DYNAMIC ? 'content_main' : 'content']: markup.replaceAll('="/', `="${origin}/`) })),
  })
}

export default {
  'POST /web-bus/mobile/noticeManage/mobileNoticeListQuery': look,
  'POST /web-bus/mobile/noticeManage/mobileNoticeDetailListQuery': look,
  'POST /web-bus/mobile/staff/noticeManage/staffNoticeListQuery': call => call.staff && look(call),

  'POST /web-bus/mobile/noticeManage/updateCustProclamation'(call) {
    const notice = named(call)
    // The 0 tells that nothing was counted: the notice is unknown, or the request did not ask for
    // a count.
    if (!notice || !call.text('add_read_number')) return okBus(0)
    notice.read_number++
    return okBus(1)
  },

  'POST /assumed/approveNotice'(call) {
    const notice = call.staff && named(call)
    // One test covers three cases: no member of staff, no such notice, and a notice that is
    // already published.
    if (notice?.status_cd !== WAITING) return refuseMsg('该公告已处理')
    // Both fields change together. The status moves the notice into the published list, and the
    // release date, until now empty, gives it its place in the order there.
    Object.assign(notice, { status_cd: PUBLISHED, release_date: dateTime(call.now) })
    return okMsg('success')
  },
} satisfies Handlers
