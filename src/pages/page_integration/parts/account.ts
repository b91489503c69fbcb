import { getPointsTaskListApi, type PointsSummary, postPointsDetailApi, postPointsSearchDetailApi } from '@/api/points_api'
import { queryText } from '@/config/request'
import { succeeded } from '@/config/verdict'
import { useStore } from '@/store'
import { isToday } from '@/utils/estate/sign-in-day'

// The resident's points account. Its pages say nothing of a look-up that was turned down: they keep what they show.

const person = () => ({ userPhone: useStore().project.contact })

export async function querySummary() {
  const reply = await postPointsSearchDetailApi(person())
  return succeeded(reply, { code: 200 }) ? reply.data : undefined
}

export async function queryTasks() {
  const reply = await getPointsTaskListApi(`?${queryText({ ...person(), parentTask: 0 })}`)
  return succeeded(reply, { code: 200 }) ? reply.data ?? [] : undefined
}

export async function queryLedger() {
  const reply = await postPointsDetailApi(person())
  return succeeded(reply, { code: 200 }) ? reply.data ?? [] : undefined
}

/** The day of the sign-in week that the phone's calendar shows. */
export const todayOf = (summary?: PointsSummary, now = new Date()) => summary?.dailySignVos?.find(day => isToday(day, now))
