import type { PointsTask } from '@/api/points_api'
import { relations } from '@/utils/estate/relations'
import { type Partner, partners } from '@/utils/links/partners'
import { type PointsTaskCode, pointsTasks } from './finished-tasks'

interface Way {
  /** Who may do it; without one, everybody. */
  for?: 'residents' | 'owners'
  /** It is done in a partner's web app. */
  at?: Partner
}

const ways: Record<string, Way | undefined> = {
  [pointsTasks.reportRepair]: { for: 'residents' },
  [pointsTasks.readNotice]: { for: 'residents' },
  [pointsTasks.visitShop]: { at: 'shop' },
  [pointsTasks.visitHomeService]: { at: 'homeService' },
  [pointsTasks.visitTravel]: { at: 'travel' },
  [pointsTasks.showVisitorPass]: { for: 'residents' },
  [pointsTasks.answerMember]: { for: 'owners' },
  [pointsTasks.evaluateRepair]: { for: 'residents' },
} satisfies Partial<Record<PointsTaskCode, Way>>

export type TaskDestination =
  | { kind: 'page', address: string }
  | { kind: 'partner', partner: Partner, title: string }
  | { kind: 'ownersOnly' }

/** The mine tab is open to all, whatever the task. */
const wayOf = ({ taskCode, url }: PointsTask) => (url?.includes('mine') ? undefined : ways[taskCode ?? ''])

export const isForEverybody = (task: PointsTask) => !wayOf(task)?.for

/** Where a task leads somebody who has this `rel_type` in the estate. */
export function taskDestination(task: PointsTask, relType: unknown): TaskDestination {
  const way = wayOf(task)
  if (way?.at) return { kind: 'partner', partner: way.at, title: partners[way.at].brand }
  if (way?.for === 'residents' && Number(relType) === relations.visitor) return { kind: 'page', address: '/page_house/select_identity' }
  if (way?.for === 'owners' && Number(relType) !== relations.owner) return { kind: 'ownersOnly' }
  return { kind: 'page', address: task.url ?? '' }
}
