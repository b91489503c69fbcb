import { computed } from 'vue'
import { getPointsTaskListApi, type PointsSummary, postPointsDetailApi, postPointsSearchDetailApi } from '@/api/points_api'
import type { DataReply } from '@/api/replies'
import { queryText } from '@/config/request'
import { Refusal, succeeded } from '@/config/verdict'
import { useStore } from '@/store'
import { isToday } from '@/utils/estate/sign-in-day'
import { useStanding } from '@/utils/requests/use-loaded'

// The resident's points account. Its pages pass on no words of a look-up that was turned down: they offer to ask again.

const person = () => ({ userPhone: useStore().project.contact })

function dataOf<Data>(reply: DataReply<Data> | undefined) {
  if (!succeeded(reply, { code: 200 })) throw new Refusal()
  return reply.data
}

/** The balance and the days signed: whatever earns or spends 禾豆 names it. */
export const useAccount = () => useStanding<PointsSummary>(async () => dataOf(await postPointsSearchDetailApi(person())) ?? {})
export type Account = ReturnType<typeof useAccount>

/** For `isShort`. */
export const balanceOf = ({ content, renew }: Account) => ({ content: computed(() => content.value?.value), renew })

export const queryTasks = async () => dataOf(await getPointsTaskListApi(`?${queryText({ ...person(), parentTask: 0 })}`)) ?? []

export const queryLedger = async () => dataOf(await postPointsDetailApi(person())) ?? []

/** The day of the sign-in week that the phone's calendar shows. */
export const todayOf = (summary?: PointsSummary, now = new Date()) => summary?.dailySignVos?.find(day => isToday(day, now))
