/*
 * Keeps residents' feedback in one list held in the world, with routes to send and read it and
 * controls to create and answer it. New entries from the control and from the save route both go
 * through add, and the list and detail routes read through own, so a resident is shown just their
 * own entries. Answering changes the stored entry in place and then sends its author a message.
 */
import { control, dateTime, ok, okData, refuse, residentOf, slice, type Handlers, type Resident, type World } from '../core/index.ts'
import { addGrowth } from '../state/growth.ts'
import { sendMessage } from '../state/messages.ts'

interface Feedback {
  feedbackId: number
  cust_id: number
  feedbackContent: string
  createDate: string
  /** Markup, as JSON text. */
  officialResponseContent: string | null
  updateDate: string | null
}

/**
 * The code is the place in this list counted from 1, as text, so the first label gets '1' and the
 * fourth '4'. Reordering the labels changes their codes.
 */
const types = ['功能异常', '体验问题', '新功能建议', '其他'].map((codeVal1, at) => ({ codeVal: String(at + 1), codeVal1 }))

/** The newest first. */
const feedbacks = slice<Feedback[]>('feedbacks', () => [])

const add = (world: World, { cust_id }: Resident, feedbackContent: string) => feedbacks(world).unshift({
  feedbackId: world.newId(), cust_id, feedbackContent, createDate: dateTime(world.now), officialResponseContent: null, updateDate: null,
})

const own = (world: World, person: Resident) => feedbacks(world).filter(one => one.cust_id === person.cust_id)

control('feedback/add', { title: '批量添加意见反馈', fields: { who: '手机号', count: '条数' } }, ({ world, text, number }) => {
  const person = residentOf(world, text('who'))
  if (!person) return refuse('没有这个用户')
  for (let at = 1; at <= Math.min(number('count', 1), 200); at++) add(world, person, `第${at}条建议`)
  // add puts entries at the front and own keeps that order, so index 0 is the one added last. If
  // the loop added nothing, it is an older entry or undefined.
  return { feedbackId: own(world, person)[0]?.feedbackId }
})

control('feedback/answer', { title: '回复最新一条意见反馈', fields: { answer: '回复（可含HTML）' } }, ({ world, text }) => {
  // Searching from the front finds the latest unanswered entry, not the one that has waited
  // longest.
  const waiting = feedbacks(world).find(one => !one.officialResponseContent)
  const person = waiting && residentOf(world, waiting.cust_id)
  if (!person) return refuse('没有待回复的反馈')
  waiting.officialResponseContent = JSON.stringify(text('answer') || '<p>感谢您的建议，我们会在<b>下个版本</b>中改进。</p>')
  waiting.updateDate = dateTime(world.now)
  sendMessage(world, person, { title: 'zor体验意见回复', text: '您的意见已有回复，请到“APP改进建议 - 我的反馈”查看。' })
  return ok()
})

export default {
  'POST /riru-dare/configCodes/queryConfigCodeList': ({ text }) => ok(text('columnName') === 'feedback_type' ? types : []),

  'POST /riru-dare/custFeedbackInfo/mobile/save'({ world, person, text }) {
    if (!text('feedbackContent')) return refuse('反馈内容不能为空')
    add(world, person, text('feedbackContent'))
    return ok()
  },

  'POST /riru-dare/custFeedbackInfo/mobile/queryFeedbackList'({ world, person, number, page }) {
    // Status 2 keeps just the answered entries and other values keep them all. The total is
    // counted after this filter but before paging.
    const all = own(world, person).filter(one => number('feedbackStatus') !== 2 || one.officialResponseContent)
    return ok({ list: page(all), total: all.length })
  },

  'POST /riru-dare/custFeedbackInfo/detail'({ world, person, number }) {
    // Searching within own gives another resident's id the same refusal as an unknown id.
    const found = own(world, person).find(one => one.feedbackId === number('feedbackId'))
    return found ? ok(found) : refuse('反馈不存在')
  },

  'POST /riru-dare/crmeb/visit/addExperience'({ world, person, text }) {
    if (text('taskCode') !== 'CZ00006') return refuse('任务不存在')
    addGrowth(world, person, 5, '意见反馈')
    return okData()
  },
} satisfies Handlers
