/*
 * Ties each action title to the request that carries it out, and leads into and out of the page
 * where that happens. `openAction` packs the order and the title into `params` and puts the staff
 * member beside it in the query, and `paramsOf` unpacks the first part again. A `request` gets the
 * step, that query and a handler, and uses what it needs of them. `finishAction` closes the round
 * after a success.
 */
import {
  postQualityChangeWorkApi, postQualityCheckWorkApi, postQualityConfirmWorkApi, postQualityDirectProcessingApi, postQualityHandleWorkApi,
  postQualitySendWorkApi, type QualityStep, type QualityWork,
} from '@/api/quality_check_api'
import { toast } from '@/shell/feedback'
import { leavePage, navigateTo } from '@/shell/navigation'
import type { LivePage } from '@/shell/page'
import type { Query } from '@/shell/query'
import { staffContext } from '@/utils/staff/staff-context'
import { jsonValue } from '@/utils/text/packed'
import type { Person } from './handlers'
import type { ActionTitle } from './order'

export const MAX_PHOTOS = 6

interface Action {
  request: (step: QualityStep, query: Query, handler: Person) => Promise<{ code: number | string, message?: string } | undefined>
  /** Its `code` of success, where that isn't 200. */
  success?: number
  /** It asks for the next handler; the others ask for a note and take photos. */
  handsOn?: true
}

const handover = (post: typeof postQualitySendWorkApi): Action =>
  ({ handsOn: true, request: (step, _, { id, name }) => post({ ...step, nextHandleUserId: id, nextHandleUserName: name }) })
/**
 * The person confirming is read from the page's query, so the page needs `userId` and `userName`
 * there, as `openAction` passes them. Passing and sending back differ only in `judgeResult`.
 */
const confirmation = (judgeResult: string): Action => ({
  request: (step, { userId, userName }) => postQualityConfirmWorkApi({ ...step, judgeResult, currentUserId: userId, currentUserName: userName }),
})
const acceptance = (judgeResult: string): Action => ({ request: step => postQualityCheckWorkApi({ ...step, judgeResult }) })

/**
 * Keyed by every `ActionTitle`: a title added to that type won't compile until it has an entry
 * here.
 */
export const actions: Record<ActionTitle, Action> = {
  派单: handover(postQualitySendWorkApi),
  转单: handover(postQualityChangeWorkApi),
  完成: { request: postQualityHandleWorkApi },
  直接处理: { request: step => postQualityDirectProcessingApi({ ...step, tokenObj: staffContext().tokenObj }), success: 1000 },
  重新整改: confirmation('RESTART'),
  确认完成: confirmation('PASS'),
  验收不通过: acceptance('RESTART'),
  验收通过: acceptance('PASS'),
}

/** The query key `params` of the pages that act on an order. */
type Params = Pick<QualityWork, 'workId' | 'workType'> & { serviceId?: string, title?: ActionTitle }

/**
 * `Object` makes {} of null or undefined, so destructuring the result doesn't throw when the query
 * has no `params`.
 */
export const paramsOf = (query: Query): Params => Object(jsonValue(query.params))

export function openAction(title: ActionTitle, { workId, workType }: QualityWork, serviceId: string, flag?: string) {
  const { userId, userName } = staffContext()
  navigateTo('/page_quality_inspection/send_order_page', { params: { workId, workType, serviceId, title }, flag, userId, userName })
}

/** Goes back after a success, past a detail that a list opened. */
export function finishAction(page: LivePage, message: string) {
  toast(message)
  leavePage(page, page.query.flag === 'listToDetail' ? 2 : 1)
}
