/*
 * Joins the server's tasks to built-in rows, so that the list keeps its length and its buttons
 * even when the reply is short or empty.
 */
import type { CampaignTask } from '@/api/activity_topic_api'
import { jsonRecord } from '@/utils/text/packed'

const ordering = (title: string, describe: string, odds = 10) => ({ title, describe, odds, action: '去下单' })

const rows = [
  { title: '浏览页面', describe: '成功浏览禾邻旅行页面', odds: 10, action: '去浏览' },
  ordering('下单1单', '本日累计下单 1单'),
  ordering('下单2单', '本日累计下单 2单'),
  ordering('下单3单', '本日累计下单 3单'),
  ordering('下单满200元', '本日累计下单金额满200元', 50),
  ordering('下单满500元', '本日累计下单金额满500元', 90),
]

/** `remark` is the operator's JSON text. */
function linkOf(remark = ''): { type: unknown, url: string } | undefined {
  // Without a `url` there is no link at all, even if a type is given.
  const { type, url } = jsonRecord<{ type: unknown, url: string }>(remark)
  return url ? { type, url } : undefined
}

/** The six tasks that raise the odds. What the server says of them goes by position. */
export const taskListOf = (told: CampaignTask[] = []) => rows.map((row, at) => {
  // A position that the reply doesn't reach gives `{}`, and the row's own words and odds stand in.
  const { taskName, description, rewardFrequency, taskCode, remark, quantityCompleted, quantitativeRestriction } = told.at(at) ?? {}
  // For such a position `done` compares NaN with NaN, which is false, so an untold task never
  // counts as done. With '2' completed of 2 it is true.
  return {
    title: taskName ?? row.title,
    describe: description ?? row.describe,
    odds: rewardFrequency ?? row.odds,
    action: row.action,
    taskCode,
    link: linkOf(remark),
    done: Number(quantityCompleted) === Number(quantitativeRestriction),
  }
})
