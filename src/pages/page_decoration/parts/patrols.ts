import { events } from '@/shell/events'
import { navigateBack, pages, redirectTo } from '@/shell/navigation'
import { onLoad, onShow, usePage } from '@/shell/page'
import { sendHeldPatrols } from '@/utils/staff/held-patrols'
import { staffFields } from '@/utils/staff/staff-context'

/** Said of a patrol that waits for the network. */
export const HELD = '网络已断开，恢复后自动提交'

/** The first two arguments of every look-up. */
export function asker() {
  const { service_id, tokenObj } = staffFields()
  return [service_id, tokenObj] as const
}

/** The server has two names for the worst result. */
export const isGrave = (result?: string) => result === '严重违规' || result === '严重违约'

/** Loads when the page opens, and again after a patrol or a review was saved; a covered page waits until it is shown. */
export function followPatrols(load: () => unknown) {
  const page = usePage()
  let stale = false
  events.on('refreshPatrolRecord', () => (page.shown ? load() : (stale = true)))
  onLoad(() => {
    load()
    void sendHeldPatrols()
  })
  onShow(() => {
    if (stale) load()
    stale = false
  })
}

export function backToRooms() {
  if (pages().at(-2)?.route === 'page_decoration/decorate_patrol') navigateBack()
  else redirectTo('/page_decoration/decorate_patrol')
}

/** Takes an item out, or puts it at the end: the order of ticking goes to the server. */
export const toggled = <Item>(list: Item[], item: Item) => (list.includes(item) ? list.filter(one => one !== item) : [...list, item])
