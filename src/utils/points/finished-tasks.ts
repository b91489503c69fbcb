import {
  postAddPointsApi, postReceiveTaskRewardApi, postSearchPointsApi, postTaskCompleteApi, type PointsTask,
} from '@/api/points_api'
import { answered, Refusal, succeeded } from '@/config/verdict'
import { topPage } from '@/shell/navigation'
import { type Project, useStore } from '@/store'
import { tellSent } from '@/utils/requests/sent'
import { toastNext } from '@/utils/screen/toast-next'

// Points ("禾豆") for what a resident has just done. They never stop or spoil the action that earned them.

/** The tasks that the app knows; the server knows whether one still gives points. Those of the partners no page completes. */
export const pointsTasks = {
  openHome: 'QD00001',
  reportRepair: 'QD00003',
  readNotice: 'QD00004',
  visitShop: 'QD00006',
  visitHomeService: 'QD00008',
  visitTravel: 'QD00010',
  showVisitorPass: 'QD00011',
  sendFeedback: 'QD00013',
  readMessage: 'QD00014',
  changeAvatar: 'QD00015',
  changeName: 'QD00016',
  answerMember: 'QD00017',
  evaluateRepair: 'QD00018',
} as const

export type PointsTaskCode = typeof pointsTasks[keyof typeof pointsTasks]

/**
 * Reports a finished task, announces the points won and resolves their number; 0 for none, also after a failure:
 *
 *   if (!(await completePointsTask(pointsTasks.evaluateRepair))) toast('评价成功')
 */
export async function completePointsTask(taskCode: PointsTaskCode, { contact, cust_name }: Project = useStore().project) {
  if (!useStore().accessToken) return 0 // a guest would be sent to sign in, away from the page
  const page = topPage()
  const reply = await postAddPointsApi({ userPhone: contact, userName: cust_name, type: 0, taskCode }).catch(() => undefined)
  const points = succeeded(reply, { code: 200 }) ? Math.max(0, Number(reply.data) || 0) : 0
  if (!points) return 0
  tellSent({ page }) // balance and tasks on other pages
  toastNext(`任务完成！获得${points}禾豆`)
  return points
}

/** The resident's balance. Throws where the server doesn't tell, without words for it. */
export async function getPointsTotal() {
  const reply = await postSearchPointsApi({ userPhone: useStore().project.contact })
  if (!succeeded(reply, { code: 200 })) throw new Refusal()
  return answered(reply.data?.total)
}

/** Completes a task of the task list and collects its reward. Resolves whether both went well. */
export async function completeAndCollectTask({ id, taskCode }: PointsTask) {
  const userId = useStore().project.contact
  try {
    const done = await postTaskCompleteApi({ taskCode, userId })
    if (!succeeded(done, { code: 200 })) return false
    const collected = await postReceiveTaskRewardApi({ id, userId })
    return succeeded(collected, { code: 200 })
  } catch {
    return false
  }
}
