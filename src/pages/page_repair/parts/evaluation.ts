import type { EvaluateInfo, EvaluateTag, Work } from '@/api/repair_api'

/** The evaluation of one work order, while it is being written. */
export interface EvaluateGroup {
  /** Missing where the server names no work orders. */
  workItem?: Work
  rateValue: number
  /** In the order of choosing. */
  tagSelList: EvaluateTag[]
  detail: string
}

export const newGroups = ({ workList = [{}] }: EvaluateInfo) =>
  workList.map((workItem): EvaluateGroup => ({ workItem, rateValue: 0, tagSelList: [], detail: '' }))

/** "5星-准时上门-维修" reads "准时上门". */
export const tagLabel = ({ code_name = '', name = '' }: EvaluateTag) => code_name.split('-')[1] ?? name

const joined = (tags: EvaluateTag[], field: 'code_id' | 'code_name') => tags.map(tag => tag[field]).join(',')

/** What the server takes for one work order. */
export const evaluationOf = ({ workItem, rateValue, tagSelList, detail }: EvaluateGroup, event_id: string) => ({
  event_id,
  event_channel: '8',
  evaluate_score: rateValue,
  evaluate_item: joined(tagSelList, 'code_id'),
  evaluate_item_name: joined(tagSelList, 'code_name'),
  note: detail,
  work_id: workItem?.work_id,
})

/** The server keeps no longer texts than these. */
export const tagsFit = ({ evaluate_item, evaluate_item_name }: ReturnType<typeof evaluationOf>) =>
  evaluate_item.length <= 50 && evaluate_item_name.length <= 500
