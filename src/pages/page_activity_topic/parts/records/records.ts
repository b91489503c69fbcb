import type { postTopicWinningRecordApi, RafflePrize, RaffleWinningRecord } from '@/api/activity_topic_api'
import { resultOf } from '@/utils/campaign/replies'
import { useStanding } from '@/utils/requests/use-loaded'
import { yuan } from '@/utils/text/money'
import { prizeType } from '../prize-type'

/** All the person's wins of one raffle. An address is given on a page of its own. */
export const useRecords = (ask: typeof postTopicWinningRecordApi, raffleConfigCode?: string) => useStanding(async () =>
  resultOf(await ask({ pageNum: 1, pageSize: 999, raffleConfigCode }))?.list ?? [])

/** The operator breaks a name for the wheel with the two signs "\n". */
export const nameOf = ({ prizeName = '' }: Pick<RafflePrize, 'prizeName'> = {}) => String(prizeName).replaceAll('\\n', '')

export function worthOf(record: RaffleWinningRecord, prize: RafflePrize) {
  switch (Number(record.prizeType)) {
    case prizeType.points: return `${prize.integral ?? 0}禾豆`
    case prizeType.coupon: return `${yuan(prize.amount)}元`
    case prizeType.named: return nameOf(prize)
    default: return ''
  }
}
