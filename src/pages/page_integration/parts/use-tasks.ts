/*
 * Loads the points balance and the task list side by side, and leads from a tapped task to its
 * page or to a partner's web page. The two halves share `wasAtPartner`: opening a partner's page
 * sets it from the result of `openWebPage`. The next load then waits for the booking of the tasks,
 * and once that is confirmed it asks for the balance and the list again.
 */
import { type PointsTask, postThirdTaskCompleteApi } from '@/api/points_api'
import { succeeded } from '@/config/verdict'
import { toast } from '@/shell/feedback'
import { useStore } from '@/store'
import { decideForVisitor } from '@/utils/account/visitor'
import { opening } from '@/utils/links/opening'
import { partners } from '@/utils/links/partners'
import { getWebviewUrl } from '@/utils/links/plain-link'
import { openWebPage } from '@/utils/links/web-page'
import { isForEverybody, taskDestination } from '@/utils/points/task-destination'
import { useStanding } from '@/utils/requests/use-loaded'
import { openAddress } from '@/utils/start/tabs'
import { queryTasks, useAccount } from './account'

/** The balance, the tasks, and the way to each of them. */
export function useTasks() {
  const store = useStore()
  const account = useAccount()
  let wasAtPartner = false

  const tasks = useStanding(async () => {
    const list = await queryTasks()
    const { contact: userId, cust_name: userName } = store.project
    // The server learns of what was done at a partner's only when it is handed the list.
    const booked = postThirdTaskCompleteApi(list.map(task => ({ ...task, userId, type: 0, userName }))).catch(() => undefined)
    // Without a visit to a partner the list is returned at once and the booking runs on unawaited,
    // its failure already caught. After a visit, a booking not confirmed with 1000 leaves the flag
    // set, so the next load waits for its own booking again.
    if (!wasAtPartner || !succeeded(await booked, { code: 1000 })) return list
    wasAtPartner = false
    void account.load()
    return queryTasks()
  })

  function load() {
    if (tasks.loading.value) return // a return to the page asks too
    void account.load()
    void tasks.load()
  }

  function openTask(task: PointsTask) {
    const to = taskDestination(task, store.project.rel_type)
    if (to.kind === 'ownersOnly') return toast('当前功能仅供业主使用')
    if (to.kind === 'page') return openAddress(to.address)
    const unanswered = { title: task.privilegeName ?? '', url: task.privilegePath ?? '' }
    return opening(async ifStillHere => {
      const found = await getWebviewUrl({ path: task.url ?? '', title: to.title, code: partners[to.partner].codes.config, unanswered })
      ifStillHere(() => (wasAtPartner = openWebPage(found)))
    })
  }

  const jumpTask = (task: PointsTask) => (isForEverybody(task) ? openTask(task) : decideForVisitor(() => openTask(task)))

  return { summary: account.content, tasks: tasks.content, failed: tasks.failed, load, jumpTask }
}
