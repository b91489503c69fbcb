import { parseJson } from '@/config/request'
import { settings } from '@/config/settings'
import { RequestFailure } from '@/config/verdict'
import type { RafflePrize } from './activity_topic_api'
import type { Fields } from './calls'
import type { PointsSummary } from './points_api'
import type { DataReply, Paged } from './replies'

/** The administration services know nothing of a resident's sign-in: they get no token, and can't end it. No base, no reply. */
async function postPlainly<Reply>(base: string, path: string, body: Fields) {
  if (!base) return undefined
  try {
    const reply = await fetch(base + path, { method: 'POST', headers: { 'Content-Type': 'application/json' }, body: JSON.stringify(body) })
    if (!reply.ok) throw new Error(`HTTP ${reply.status}`)
    return parseJson<Reply>(await reply.text())
  } catch (error) {
    throw new RequestFailure(String(error))
  }
}

/** `days`: on how many days between `startTime` and `endTime` the resident has signed in. A `date` reads 11.18 here. */
export const postSignDaysApi = (body: Fields) =>
  postPlainly<DataReply<PointsSummary>>(settings.mallAdminUrl, '/api/admin/userSign/detailByTime', body)

export const postLotteryConfigListApi = (body: Fields) =>
  postPlainly<DataReply<Paged<{ prizeRuleInfo?: RafflePrize[] }>>>(settings.lottery.url, '/api/admin/platform/raffle/config/list', body)
