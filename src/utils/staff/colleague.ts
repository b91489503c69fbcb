/*
 * Opens the person-selection page; the choice arrives through the `take` callback, not as a return
 * value.
 */
import { navigateTo } from '@/shell/navigation'

export interface Colleague {
  id: string | number
  name: string
}

export function chooseColleague(title: string, take: (colleague: Colleague) => unknown) {
  navigateTo('/pages/common/select_person', { title }, { callBack: take })
}
