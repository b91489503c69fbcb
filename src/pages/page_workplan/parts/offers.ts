import type { PlanSchedule } from '@/api/workplan_api'
import { sameCode } from '@/utils/estate/work-event'

// A plan waits (status 1), is under way (2), waits for its acceptance (3) or is done (4).

/** The modes (`entranceType`): one's own plans are carried out, those of the whole estate are read and accepted. */
export const MINE = '1'
export const ALL = '2'

export type Verdict = 'handedIn' | 'sentBack'

/** By `statuc_cd`. It is empty in an entry that nobody has sent yet. */
const verdicts: Record<string, Verdict | undefined> = { 1000: 'handedIn', 2000: 'sentBack' }

export const isLastPart = (entry: Pick<PlanSchedule, 'is_last_part'>) => sameCode(entry.is_last_part, 1)

/** Which sections and buttons a plan shows. */
export function planOffers(mode: string, status: unknown, isPri: unknown, entries: PlanSchedule[]) {
  const start = mode === MINE && sameCode(status, 1)
  const [newest] = entries
  return {
    start,
    progress: !start,
    // With a last part that is still to be sent the server invites a report.
    add: mode === MINE && sameCode(status, 2) && newest?.statuc_cd === '' && isLastPart(newest),
    accept: mode === ALL && sameCode(status, 3) && sameCode(isPri, 1),
  }
}

/** The same for one of its entries. */
export function entryOffers(mode: string, entry: PlanSchedule) {
  const last = mode === MINE && isLastPart(entry)
  const verdict = last ? verdicts[entry.statuc_cd ?? ''] : undefined
  return { last, verdict, modify: mode === MINE && (!last || verdict === 'sentBack') }
}
