import type { PlanSchedule } from '@/api/workplan_api'

/** An entry as it travels to its form: with its photos as a list. */
export type Entry = Omit<PlanSchedule, 'picture_url'> & { picture_url?: string[] }
