/*
 * Loads the campaign's tasks and carries out a tap on one of them. The task code decides what
 * happens: a visit is reported as complete and opens a partner's home page, sharing starts the
 * share flow, and ordering leads to the shop. The list and the chances are loaded together, and
 * the orders are counted after them.
 */
import { type CampaignTask, postTaskInfo0222Api } from '@/api/activity_topic_api'
import type { CampaignFrame } from '@/utils/campaign'
import { resultOf } from '@/utils/campaign/replies'
import type { Partner } from '@/utils/links/partners'
import { report } from '@/utils/requests/sent'
import { useStanding } from '@/utils/requests/use-loaded'
import { useOrderCount } from '../order-count'
import { server } from './campaign'

const SHARE = 'HD0001'
const ORDER = 'HD0002'

/** The tasks that a look at a partner's home page completes. */
const visits = new Map<string | undefined, { partner: Partner, report: string }>([
  ['HD0003', { partner: 'shop', report: 'lookGoodsClick' }],
  ['HD0004', { partner: 'homeService', report: 'lookHomeService' }],
  ['HD0005', { partner: 'travel', report: 'lookTripGo' }],
])

/**
 * Every code but the two named ones gets the browsing label. A new task needs an entry in `visits`
 * as well before its tap does anything.
 */
export const actionOf = ({ taskCode }: CampaignTask) => (taskCode === SHARE ? '立即分享' : taskCode === ORDER ? '前往下单' : '立即浏览')

/** The ways to more `chances` for a riddle. */
export function useTasks({ fields, arrivalOf, share, openPartnerHome, reportView }: CampaignFrame, chances: ReturnType<typeof useStanding<number>>) {
  const tasks = useStanding(async () => resultOf(await postTaskInfo0222Api(fields())) ?? [])
  const { content: taskList, load } = tasks

  const countOrders = useOrderCount(() => server.queryOrderTaskResult({ ...fields(), taskCode: ORDER }), () => [tasks, chances])
  // The count starts once both loads have finished; if either rejects, it is left out.
  const loadTasks = () => Promise.all([load(), chances.load()]).then(countOrders)

  function taskClick({ taskCode }: CampaignTask) {
    const visit = visits.get(taskCode)
    if (visit) {
      // The report isn't waited for, so the partner's page opens without the server's answer.
      void report(() => server.completeTask({ ...fields(), taskCode }))
      void openPartnerHome(visit.partner)
      reportView(visit.report)
    } else if (taskCode === SHARE) {
      reportView('dailyShareTaskClick')
      void share()
    } else if (taskCode === ORDER) void openPartnerHome('shop')
  }

  return { taskList, tasksArrival: arrivalOf(tasks), loadTasks, countOrders, taskClick }
}
