import { postPatrolDraftListApi } from '@/api/decoration_api'
import { answered } from '@/config/verdict'
import { events } from '@/shell/events'
import { navigateBack, pages, redirectTo } from '@/shell/navigation'
import { staffFields } from '@/utils/staff/staff-context'
import { sameId } from '@/utils/text/same-id'

/** The first two arguments of every look-up. */
export function asker() {
  const { service_id, tokenObj } = staffFields()
  return [service_id, tokenObj] as const
}

/** The asker's own draft of a room, "" for none. */
export async function draftIn(declare_id: string) {
  const { patrolList } = answered(await postPatrolDraftListApi(...asker())) // refused, too, there is none
  return String(patrolList?.findLast(one => sameId(one.declare_id, declare_id))?.patrol_id ?? '')
}

/** The server has two names for the worst result. */
export const isGrave = (result?: string) => result === '严重违规' || result === '严重违约'

/** Tells the room's records, which drop their filter, that there is a new patrol or review. */
export const patrolsChanged = () => events.emit('refreshPatrolRecord')

export function backToRooms() {
  if (pages().at(-2)?.route === 'page_decoration/decorate_patrol') navigateBack()
  else redirectTo('/page_decoration/decorate_patrol')
}

/** Takes an item out, or puts it at the end: the order of ticking goes to the server. */
export const toggled = <Item>(list: Item[], item: Item) => (list.includes(item) ? list.filter(one => one !== item) : [...list, item])
