import type { ExamineTask } from '@/api/vacant_api'

const PENDING_STAGES = [0, 1, 2, 3, 4, 6, 7, 10]
const HANDLED_STAGES = [...PENDING_STAGES, 9, 11]

/** An empty stage is no stage 0. */
const stageOf = ({ stage }: ExamineTask) => Number.parseInt(String(stage))

/** What the detail page is opened with; nothing for a stage that staff can't look into. */
export function detailQuery(task: ExamineTask, handled: boolean) {
  const stage = stageOf(task)
  if (!(handled ? HANDLED_STAGES : PENDING_STAGES).includes(stage)) return undefined
  const namesStage = handled || (stage !== 0 && stage !== 10)
  return { id: task.room_apply_id, rel_type: task.rel_type, ...(namesStage && { stage }), type: handled ? '1' : '0', from: '0' }
}

/** How a handled task stands. */
export function labelOf(task: ExamineTask) {
  const [stage, outcome] = [stageOf(task), String(task.oper_type)]
  if (stage === 0 && outcome === '1') return { text: '审核通过', color: 'var(--green)' }
  if (stage === 0 && outcome === '2') return { text: '已驳回', color: 'var(--red)' }
  if (stage === 6 && outcome === '1') return { text: '待复核', color: 'var(--orange)' }
  return stage === 11 ? { text: '待归档', color: 'var(--orange)' } : undefined
}
