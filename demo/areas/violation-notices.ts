/*
 * Holds renovation violation notices from sending through review to the finished letter. file adds
 * a waiting notice, decide settles it, and sending it again through draftingNotice returns the
 * same notice to waiting. The app's queries read through rowsIn, which joins the stored notices
 * with the declarations visible to the caller, so their rows are copies. Changes must therefore be
 * made on the notices in the slice.
 */
import { control, dateTime, day, daysLater, okMsg, refuseMsg, slice, type Call, type Handlers, type World } from '../core/index.ts'
import { business, declarationOf, declarations, declaredIn, isOpenViolation, patrols, patrolsOf, recordRow } from '../state/decoration.ts'
import { agreeButtons, outsidePage } from '../state/outside-page.ts'
import { pdf } from '../state/pdf.ts'

interface Notice {
  notice_id: string
  serv_code: string
  patrol_ids: string[]
  create_date: string
  audit_status: '待确定' | '已确定' | '已驳回'
  /** Newest first. */
  violationAuditLog: { audit_result: string, create_date: string, refuse_content: string }[]
}

const LETTER = '/outside/violation-notice.pdf'

const newNotice = (notice_id: number, serv_code: string, patrol_ids: string[], when: Date): Notice =>
  ({ notice_id: String(notice_id), serv_code, patrol_ids, create_date: dateTime(when), audit_status: '待确定', violationAuditLog: [] })

/**
 * The reason alone picks the outcome: an empty one confirms the notice, other text rejects it. The
 * status is set first because the log entry copies it, and unshift keeps the log newest first.
 */
function decide(notice: Notice, when: Date, refuse_content = '') {
  notice.audit_status = refuse_content ? '已驳回' : '已确定'
  notice.violationAuditLog.unshift({ audit_result: notice.audit_status, create_date: dateTime(when), refuse_content })
  return notice
}

/**
 * Listed newest first, as file also adds at the front. Notice 2 was created five days ago and
 * rejected a day later; notice 1 was created twelve days ago and confirmed a day later.
 */
const notices = slice<Notice[]>('violation notices', ({ now }) => [
  decide(newNotice(2, '561201', ['6'], daysLater(now, -5)), daysLater(now, -4), '照片看不清外机位置，请补拍。'),
  decide(newNotice(1, '561203', ['7'], daysLater(now, -12)), daysLater(now, -11)),
])

const file = (world: World, serv_code: string, patrol_ids: string[]) =>
  notices(world).unshift(newNotice(world.newId(), serv_code, patrol_ids, world.now))

control('violation/add', { title: '发起违规通知函', fields: { count: '份数' } }, ({ world, number }) => {
  // A missing count files one notice and 3 files three; zero or a negative count files none.
  for (let left = number('count', 1); left > 0; left--) file(world, '561102', ['1'])
  return okMsg('success')
})

/**
 * The join is on serv_code: a notice without a matching declaration gives no row, and two matching
 * declarations would give two. The spread is shallow, so a new status on a row is lost while its
 * audit log is still the stored array.
 */
const rowsIn = (call: Call) => notices(call.world).flatMap(notice => declaredIn(call)
  .filter(room => room.serv_code === notice.serv_code)
  .map(({ serv_name }) => ({ ...notice, serv_name, staff_name: '何嘉宁' })))

const named = (call: Call) => rowsIn(call).find(one => one.notice_id === call.text('notice_id'))

function reviewList(call: Call, waiting: boolean) {
  // Comparing two booleans lets one filter serve both lists: true keeps the undecided notices,
  // false the confirmed and rejected ones. Total is counted before paging.
  const rows = rowsIn(call).filter(one => (one.audit_status === '待确定') === waiting)
  return { result_code: '1000', Total: rows.length, list: call.page(rows).map(row => ({ ...row, audit_result: waiting ? null : row.audit_status })) }
}

export default {
  [`POST ${business}/unrectifiedPatrolRecordList`]: call => ({
    serv_name: declarationOf(call)?.serv_name ?? null,
    patrolRecordList: patrolsOf(call.world, declarationOf(call)).filter(isOpenViolation).map(recordRow),
  }),

  [`POST ${business}/queryViolationNoticeList`](call) {
    // An unknown order_by gives 0, so the comparator sees equal rows and the stable sort keeps the
    // stored order. Sorting in place is harmless here because rowsIn builds a new array.
    const direction = { asc: 1, desc: -1 }[call.text('order_by')] ?? 0
    // The reason comes from the latest log entry, so a rejected notice that was sent again still
    // shows it while waiting. A notice without log entries gives null. The letter's address
    // appears once the notice is confirmed.
    return {
      violationNoticeList: rowsIn(call).sort((one, other) => direction * one.create_date.localeCompare(other.create_date)).map(row => ({
        ...row,
        refuse_content: row.violationAuditLog[0]?.refuse_content ?? null,
        pdf_file_url: row.audit_status === '已确定' ? call.origin + LETTER : null,
      })),
      exisitFlag: Number(declaredIn(call).some(room => patrolsOf(call.world, room).some(isOpenViolation))),
    }
  },

  [`POST ${business}/queryToBeReviewedList`]: call => reviewList(call, true),
  [`POST ${business}/queryReviewedList`]: call => reviewList(call, false),

  [`POST ${business}/queryReviewedDetail`](call) {
    const notice = named(call)
    if (!notice) return refuseMsg('通知函不存在')
    // Going through the ids first keeps the notice's own order of patrols; an id without a patrol
    // record drops out.
    const found = notice.patrol_ids.flatMap(id => patrols(call.world).filter(one => one.patrol_id === id))
    return {
      result_code: '1000',
      serv_name: notice.serv_name.replace('幢', '幢#'),
      violations: found.map(one => one.inspection_content).join('\n'),
      modify_content: found.map(one => one.modify_content).join('\n'),
      pic_url: found.map(one => one.pic_url).join(),
      rule_content: '《装饰装修管理服务协议》第六条',
      modify_end_date: day(daysLater(new Date(notice.create_date), 7)),
      violationAuditLog: notice.violationAuditLog,
    }
  },

  'POST /assumed/decideNotice'(call) {
    // named returns a copy made by rowsIn, so the stored notice is looked up again by id; deciding
    // the copy would change nothing lasting.
    const notice = notices(call.world).find(one => one.notice_id === named(call)?.notice_id)
    const reason = call.text('refuse_content')
    // The optional chaining sends a notice that was not found to the same refusal as one already
    // decided.
    if (notice?.audit_status !== '待确定') return refuseMsg('该通知函已审核')
    if (call.text('audit_result') !== '1' && !reason.trim()) return refuseMsg('请输入不通过的原因')
    decide(notice, call.now, reason)
    return okMsg('操作成功')
  },

  [`GET ${LETTER}`]: () => pdf('关于违规装修整改的通知函', ['请阁下收到本通知函之时即时停止违规装修，并按期完成整改。', '这是演示服务器的示例文件。']),

  // The operator's older web app.
  'GET /older-web/selectProperty': ({ fields }) => outsidePage('旧版网页', '选择房产', { 说明: '演示服务器只保留了它的样子', ...fields }),
  'GET /older-web/draftingNotice': ({ fields }) => outsidePage('旧版网页', '拟定通知函', fields, agreeButtons('发送通知函')),

  'POST /older-web/draftingNotice'({ world, text }) {
    // Sending a known notice again resets its status but keeps its date and log. Otherwise the
    // house must have a declaration, and a patrolidlist of "6,7" is stored as two ids.
    const notice = notices(world).find(one => one.notice_id === text('notice_id'))
    if (notice) notice.audit_status = '待确定'
    else if (declarations(world).some(one => one.serv_code === text('serv_code'))) file(world, text('serv_code'), text('patrolidlist').split(','))
    else return { agreed: false, words: '该房号暂无装修申报' }
    return { agreed: true, words: '发送成功' }
  },
} satisfies Handlers
