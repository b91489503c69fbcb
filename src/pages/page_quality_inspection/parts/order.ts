import type { QualityWork, QualityWorkStep } from '@/api/quality_check_api'

export type ActionTitle = '直接处理' | '派单' | '转单' | '完成' | '重新整改' | '确认完成' | '验收不通过' | '验收通过'

interface Stage {
  color: string
  background: string
  /** What the current handler can do: the secondary action, then the primary one. */
  actions?: [ActionTitle, ActionTitle]
}

const rectificationStatusCodes: Record<string, Stage | undefined> = {
  1000: { color: '#FF7E00', background: '#FFF2E0', actions: ['直接处理', '派单'] },
  1100: { color: '#52A1FC', background: '#E6F4FF', actions: ['转单', '完成'] },
  1200: { color: '#8D92E4', background: '#EEEFFF', actions: ['重新整改', '确认完成'] },
  1300: { color: '#00BA61', background: '#DCF9F0', actions: ['验收不通过', '验收通过'] },
}
const closed: Stage = { color: '#FC5051', background: '#FFF0F0' }
const overdue: Stage = { color: '#FFF', background: 'rgba(252,80,81,0.8)' }

/** The colours of a status badge; "0" gives those of the timeout badge. */
export function getStatusStyle(status = '') {
  const { color, background } = status === '0' ? overdue : rectificationStatusCodes[status] ?? closed
  return { color, background }
}

/** The two actions that this member of staff is offered on an order, or none. */
export function getBottomBtn({ status = '', handleUserId = '' }: QualityWork, userId: string, queryType?: string): ActionTitle[] {
  const isHandler = userId !== '' && String(handleUserId).split(',').includes(userId)
  return (isHandler && queryType !== 'FINISHED' && rectificationStatusCodes[status]?.actions) || []
}

export const rectificationSourceCodes = [
  { name: '总部检查', code: 'HEAD' },
  { name: '平台/城市公司检查', code: 'CITY' },
  { name: '项目自检', code: 'PROJECT' },
]

const [head, city, project] = rectificationSourceCodes

/** The source that a member of staff most likely reports for, by where they work. */
export const defaultSource = (userType: string) => ({ 10: head, 40: project })[userType] ?? city

const waitingNodes = ['待派单', '整改中', '条线负责人待确认', '提交人待验收', '待销项', '项目经理待确认']

/** The words of a note that may come as HTML. In a document of its own nothing of it runs or loads. */
const wordsIn = (html = '') => new DOMParser().parseFromString(html, 'text/html').body.textContent.trim()

/** What the step log shows of a step below its name. */
export function stepLines({ currentNode: node = '', handleUserName = '', handleUserPositionName: position, ...step }: QualityWorkStep) {
  const person = {
    text: `${waitingNodes.includes(node) ? '当前处理人' : '操作人'}：${handleUserName}`,
    tag: position && node === '项目经理待确认' ? '项目经理' : position,
  }
  const follower = { text: `指派跟进人：${step.nextHandleUserName ?? ''}`, tag: step.nextHandleUserPositionName }
  const note = node === '创建' ? '' : wordsIn(step.description)
  return [person, ...(node === '派单' ? [follower] : []), ...(note ? [{ text: `补充说明：${note}`, tag: undefined }] : [])]
}
