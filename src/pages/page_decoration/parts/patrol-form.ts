import type { DecorationContent, DecorationPatrolRecord, PatrolForm } from '@/api/decoration_api'
import { sameId } from '@/utils/text/same-id'

export const results = [{ name: '正常', code: 1 }, { name: '一般违规', code: 2 }, { name: '严重违规', code: 3 }]

// What `content_no` says where it is no system item's code.
const KEPT_CHECKED = '0'
const KEPT_UNCHECKED = '-2'
const OWN = -1

/** What was found on site. */
export interface Contents {
  /** The system's items, then those that a draft has kept. */
  items: DecorationContent[]
  /** Positions in `items`, in the order of checking. */
  checked: number[]
  own: string[]
}

export interface Patrol {
  houseNum: string
  serv_code: string
  declare_id: string
  /** The draft that is being edited, "" for none. Missing until the server's list has told it. */
  patrol_id?: string
  status?: { name: string, code: string }
  contents: Contents
  inspection: number | ''
  /** The violation, or a remark where there is none. */
  note: string
  /** What has to be put right. */
  notes: string
  pic_url: string
}

export const emptyPatrol = (): Patrol => ({
  houseNum: '', serv_code: '', declare_id: '', status: undefined,
  contents: { items: [], checked: [], own: [] }, inspection: '', note: '', notes: '', pic_url: '',
})

/** Only such a room is asked for findings. */
export const isDecorating = ({ status }: Patrol) => status?.name === '正在装修'

export const isViolation = (patrol: Patrol) => isDecorating(patrol) && Number(patrol.inspection) > 1

const isKept = ({ content_no }: DecorationContent) => [KEPT_CHECKED, KEPT_UNCHECKED].includes(String(content_no))

export function contentsOf({ systemRenovationContentList = [], renovationContentList: saved = [] }: PatrolForm): Contents {
  const system = systemRenovationContentList.map(({ code_name = '', code_val = '' }) => ({ content: code_name, content_no: code_val }))
  const items = [...system, ...saved.filter(isKept)]
  const positions = (among: DecorationContent[], code: unknown) =>
    among.flatMap((item, at) => (sameId(item.content_no, code) ? at : []))
  return {
    items,
    checked: [...saved.flatMap(item => positions(system, item.content_no)), ...positions(items, KEPT_CHECKED)],
    own: saved.filter(item => Number(item.content_no) === OWN).map(item => item.content),
  }
}

export const statusesOf = ({ renovationStatusList = [] }: PatrolForm) =>
  renovationStatusList.map(({ code_name = '', code_val = '' }) => ({ name: code_name, code: code_val }))

/** What a draft brings beside its contents. */
export const draftOf = (reply: PatrolForm): Partial<Patrol> => ({
  status: statusesOf(reply).find(({ name }) => name === reply.renovation_status),
  inspection: results.find(({ name, code }) => name === reply.inspection || code === Number(reply.inspection))?.code ?? '',
  note: reply.inspection_content ?? '',
  notes: reply.modify_content ?? '',
  pic_url: reply.pic_url ?? '',
})

export function contentList({ items, checked, own }: Contents, draft: boolean): DecorationContent[] {
  const listed = draft
    ? items.flatMap((item, at) => {
        if (isKept(item)) return { ...item, content_no: checked.includes(at) ? KEPT_CHECKED : KEPT_UNCHECKED }
        return checked.includes(at) ? item : []
      })
    : checked.map(at => (String(items[at].content_no) === KEPT_UNCHECKED ? { ...items[at], content_no: '' } : items[at]))
  return [...listed, ...own.filter(text => text.trim()).map(content => ({ content, content_no: draft ? OWN : '' }))]
}

/** What keeps a patrol from being sent, in the words to say; empty when it is ready. A draft passes the same checks as a submission. */
export function faultOf(patrol: Patrol, draft: boolean) {
  if (!patrol.houseNum) return '请选择房号!'
  if (!patrol.status) return '请选择装修状态!'
  if (!contentList(patrol.contents, draft).length) return '请勾选或填写装修内容!'
  if (isDecorating(patrol) && !patrol.inspection) return '请选择巡查情况!'
  if (isViolation(patrol) && !patrol.note.trim()) return '请输入违规事项!'
  if (!patrol.pic_url) return '请上传凭证!'
  if (isViolation(patrol) && !patrol.notes.trim()) return '请输入整改内容!'
  return ''
}

function stateOf(patrol: Patrol) {
  if (!isDecorating(patrol)) return ''
  return isViolation(patrol) ? '2' : null
}

export function recordOf(patrol: Patrol, service_id: string, draft: boolean): DecorationPatrolRecord {
  const { inspection, note, notes } = isDecorating(patrol) ? patrol : emptyPatrol()
  return {
    service_id,
    serv_code: patrol.serv_code,
    inspection,
    renovation_status: patrol.status!.code,
    inspection_content: note,
    pic_url: patrol.pic_url,
    modify_content: notes,
    status_cd: draft ? '-1' : stateOf(patrol),
    patrol_id: patrol.patrol_id ?? '',
    declare_id: patrol.declare_id,
    renovationContentList: contentList(patrol.contents, draft),
  }
}
