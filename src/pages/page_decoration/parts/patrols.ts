import { networkType } from '@/shell/device'
import { navigateBack, pages, redirectTo } from '@/shell/navigation'
import { onLoad } from '@/shell/page'
import { useStanding } from '@/utils/requests/use-loaded'
import { type HeldPatrol, sendHeldPatrols } from '@/utils/staff/held-patrols'
import { staffFields } from '@/utils/staff/staff-context'

/** Why a patrol is still on this phone. */
export function remarkOn({ refusal, failure, record }: HeldPatrol) {
  const waiting = record.status_cd === '-1' ? '网络已断开，恢复后自动保存草稿' : '网络已断开，恢复后自动提交'
  return refusal ?? failure ?? (networkType() === 'none' ? waiting : '正在提交...')
}

/** The first two arguments of every look-up. */
export function asker() {
  const { service_id, tokenObj } = staffFields()
  return [service_id, tokenObj] as const
}

/** The server has two names for the worst result. */
export const isGrave = (result?: string) => result === '严重违规' || result === '严重违约'

/** What patrols and reviews change. Those that wait on this phone go out when it is opened. */
export function usePatrols<Content>(question: () => Promise<Content & {}>) {
  const standing = useStanding(question)
  onLoad(() => {
    void standing.load()
    void sendHeldPatrols()
  })
  return standing
}

export function backToRooms() {
  if (pages().at(-2)?.route === 'page_decoration/decorate_patrol') navigateBack()
  else redirectTo('/page_decoration/decorate_patrol')
}

/** Takes an item out, or puts it at the end: the order of ticking goes to the server. */
export const toggled = <Item>(list: Item[], item: Item) => (list.includes(item) ? list.filter(one => one !== item) : [...list, item])
