/*
 * Gives a staff menu entry its icon and opens it: a route known by its code wins over the entry's
 * own path.
 */
import { toast } from '@/shell/feedback'
import type { StaffMenuItem } from '@/store'
import { getBaseUrl } from '@/utils/common'
import { openWebPage } from '@/utils/links/web-page'
import { openAddress } from '@/utils/start/tabs'
import { staffMenuCodeTable } from './menu-routes'

export function iconOf({ iconPath }: StaffMenuItem) {
  if (!iconPath) return 'static/images/manager/home_my_colleague.svg'
  return iconPath.includes('https://') ? iconPath : getBaseUrl() + iconPath
}

export const addressOf = ({ code, path }: StaffMenuItem) => staffMenuCodeTable.get(String(code)) ?? path

/** Neither estate nor token travel along: every staff page knows the current ones. */
export function openEntry(entry: StaffMenuItem) {
  const address = addressOf(entry)
  // The separator keeps an existing query intact: "list?id=1" gets "&sourcePage=首页", plain "list"
  // gets "?sourcePage=首页".
  if (/^https?:\/\//i.test(address)) openWebPage({ title: entry.text, url: `${address}${address.includes('?') ? '&' : '?'}sourcePage=首页` })
  else if (!openAddress(address)) toast('暂不支持此功能')
}
