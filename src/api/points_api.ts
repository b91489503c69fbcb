import type { RaffleDrawResult, RafflePrize, RaffleWinningRecord } from './activity_topic_api'
import { type Fields, get, json, type Sent } from './calls'
import type { DataReply, Paged, ResultReply, Texts, Values, WithNulls } from './replies'

/** `date` is month and day, such as 11-18; `value` what that day gives. */
export interface SignInDay {
  date: string
  isSign: boolean
  value?: number
}

export interface PointsSummary {
  /** The balance. */
  value?: number
  /** Days signed in. */
  days?: number
  dailySignVos?: SignInDay[]
}

export type PointsLedgerEntry = Texts<'taskName' | 'createTime'> & { isAdd?: boolean, value?: number }

/** The list goes back whole when partner tasks are reported, unknown and null fields too. */
export interface PointsTask
  extends WithNulls<Texts<'taskCode' | 'taskName' | 'description' | 'url' | 'privilegeName' | 'privilegePath'>>,
  WithNulls<Values<'id' | 'taskValue'>> {
  isComplete?: boolean | null
  [field: string]: unknown
}

export const postSearchPointsApi = json<DataReply<{ total?: number }>>('/riru-dare/crmeb/visit/searchPoints')
export const postPointsSearchDetailApi = json<DataReply<PointsSummary>>('/riru-dare/crmeb/visit/searchDetail')
export const postPointsDetailApi = json<DataReply<PointsLedgerEntry[]>>('/riru-dare/crmeb/visit/pointsDetail')
export const postSignInApi = json<DataReply, Sent<'userPhone' | 'value'> & { userName?: string }>('/riru-dare/crmeb/visit/sign')
/** `data` is the number of points added, -1 for none. */
export const postAddPointsApi = json<DataReply<number>, Sent<'userPhone' | 'userName' | 'type' | 'taskCode'>>('/riru-dare/crmeb/visit/addPoints')

/** The argument is the query, with its "?". */
export const getPointsTaskListApi = (query: string) =>
  get<DataReply<PointsTask[]>>(`/riru-dare/crmeb/visit/getUserPointsOrExpTaskList${query}`, { keepNulls: true })
export const postTaskCompleteApi = json<DataReply, Sent<'userId'> & Pick<PointsTask, 'taskCode'>>('/riru-dare/crmeb/visit/taskComplete')
export const postReceiveTaskRewardApi = json<DataReply, Sent<'userId'> & Pick<PointsTask, 'id'>>('/riru-dare/crmeb/visit/taskReceiveTaskReward')
/** The body is the list of tasks itself. */
export const postThirdTaskCompleteApi = json<ResultReply, Fields[]>('/riru-dare/crmeb/task/thirdTaskComplete')

export const postRafflePrizeConfigApi =
  json<ResultReply<{ prizeRuleInfo?: RafflePrize[] }>>('/riru-dare/mobile/subjectBurialPoint/o2o/queryRafflePrizeConfigByCode')
/** `result` is the number of draws that the resident has made. */
export const postRaffleCountApi = json<ResultReply<number>>('/riru-dare/mobile/subjectBurialPoint/queryRaffleCount')
type Raffle = Sent<'serviceId' | 'raffleCode'> & Texts<'activationCode'>
export const postUserRaffleApi =
  json<ResultReply<RaffleDrawResult & Values<'integral'>>, Raffle>('/riru-dare/mobile/subjectBurialPoint/userRaffle')
export const postRaffleWinningRecordApi =
  json<ResultReply<Paged<RaffleWinningRecord>>>('/riru-dare/mobile/subjectBurialPoint/queryRaffleWinningRecordByRaffleCode')
/** Amounts are in fen. */
export const postCouponReceiveRecordApi =
  json<ResultReply<Paged<Texts<'couponName'> & Values<'couponAmount'>>>>('/riru-dare/mobile/subjectBurialPoint/queryCouponReceiveRecord')
