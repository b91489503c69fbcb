// @vitest-environment node
import { expect, test } from 'vitest'
import plans from '#demo/areas/work-plans.ts'
import { type Call, staffOf } from '#demo/core/index.ts'
import { newWorld } from '#unit/demo/new-world.ts'

const base = 'POST /web-cust/mobile/staff/wpPlanScheduleManageRest'

test('a report that was sent back is changed once: a colleague\'s replaces nothing', () => {
  const { world } = newWorld()
  // Stands in for the server's request: page hands back all rows, and a field that was not given
  // reads as an empty string or as 0.
  const call = (path: keyof typeof plans, fields: Record<string, unknown>) => plans[path]({
    world, staff: staffOf(world, 'steward'), page: (rows: unknown[]) => rows,
    text: (name: string) => String(fields[name] ?? ''), number: (name: string) => Number(fields[name] ?? 0),
  } as unknown as Call) as { success: number, wpList: { work_plan_id: number }[], wpScheduleList: Record<string, unknown>[] }
  const service_id = 561
  const [{ work_plan_id }] = call(`${base}/wpList`, { service_id, plan_schedule_status: 3 }).wpList
  const plan = { service_id, work_plan_id }
  // Looked up anew for each change, so both changes name whichever report is the newest at that
  // moment.
  const newest = () => call(`${base}/wpApprovalList`, { ...plan, newType: 'newType' }).wpScheduleList[0]
  const judge = (plan_schedule_status: number) => call(`${base}/updateWPPlanScheduleApproval`, { ...plan, plan_schedule_status })
  const change = (finish_describe: string) => call(`${base}/insertWPPlanSchedule`, {
    ...plan, new_plan_schedule_id: newest().plan_schedule_id, is_last_part: '1', statuc_cd: '1000', finish_describe,
  }).success

  judge(2)
  // After status 2 one change is taken and returns 1. The second finds a report that has already
  // been changed and returns 0.
  expect([change('补种完成'), change('还差一半')]).toEqual([1, 0])
  judge(4)
  // After status 4 no change is taken at all, and the text of the first one still stands.
  expect([change('还差一半'), newest().finish_describe]).toEqual([0, '补种完成'])
})
