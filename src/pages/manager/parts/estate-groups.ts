import type { Project } from '@/store'
import { groupByInitial } from '@/utils/text/initials'

const rank = (initial: string) => (/^\d$/.test(initial) ? Number(initial) : 10)

/** Digits come first, rising; the other groups keep the order in which the server has named them. */
export const estateGroups = (estates: Project[]) =>
  groupByInitial(estates, 'service_initials').sort(([one], [other]) => rank(one) - rank(other))
