import { isOffered } from '@/utils/estate/visit-times'

type Code = string | number

/** The fields stand in the order in which the server reads them. A picked urgency or party is a number, the first one a text. */
const blank = {
  boxviewId: '1' as Code,
  emergencyDegree: '1' as Code, emergencyDegreeName: '非常紧急',
  bulType: '1', bulTypeName: '户内维修',
  responsibleParty: '1' as Code, responsiblePartyName: '物业',
  workType: '', workTypeName: '',
  workTypeId: '', workTypeIdName: '',
  serviceDate: '', serviceTimeB: '', serviceTimeE: '',
  staffId: '' as Code, staffName: '',
  needVisit: '1', needVisitName: '是',
  note: '',
}

/** One work order that a complaint is split into. `workType` is the first level of its type, `workTypeId` the second. */
export type Group = typeof blank

/** Its number is higher than all others: counting them could give two groups the same. */
export const newGroup = (others: Group[] = []): Group =>
  ({ ...blank, ...(others.length && { boxviewId: Math.max(...others.map(group => Number(group.boxviewId))) + 1 }) })

/** What keeps the group at this place from being sent, in the words to say; empty when it is ready. */
export function faultOf({ workTypeName, staffName, serviceDate, serviceTimeB, serviceTimeE }: Group, at: number) {
  if (!workTypeName) return `请选择第${at + 1}个的工单类型`
  if (!staffName) return `请选择第${at + 1}个的处理人`
  if (serviceDate && !isOffered(serviceDate, `${serviceTimeB}-${serviceTimeE}`)) return `请选择第${at + 1}个的预约上门时间` // its hour has passed
  return ''
}

/** The format has no escapes: a quote or a line feed in a value would break it. */
const pair = ([name, value]: [string, Code]) => `"${name}":"${String(value).replace(/["\r\n]/g, ' ')}"`

/** The server wants the groups twice: as a list, and in a format of its own. */
export const dispatchFields = (groups: Group[]) => ({
  allParam: groups,
  allPc: groups.map(group => `{${Object.entries(group).map(pair).join(';')}}`).join(','),
})
