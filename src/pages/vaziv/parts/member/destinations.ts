import type { GrowthTask } from '@/api/member_api'
import type { WithNulls } from '@/api/replies'
import { toast } from '@/shell/feedback'
import { isAddress, navigateTo } from '@/shell/navigation'
import { UNSUPPORTED } from '@/utils/links/menu-entry'
import { configCode, getWebviewUrl } from '@/utils/links/partner-links'
import { linkedPage, openWebPage } from '@/utils/links/web-page'
import { openAddress } from '@/utils/start/tabs'

// The server says neither where an equity leads nor whose task it is: the words of their names do.

const equityPages = [
  ['兑换', '/page_integration/integral_paradise'],
  ['生日', '/pages/vaziv/birthday_gift_tickets'],
  ['禾穗', '/pages/vaziv/ticket_bag'],
] as const

export const equityPage = (name = '') => equityPages.find(([word]) => name.includes(word))?.[1] ?? '/pages/vaziv/member_rules'

const partners = [
  { word: '旅游', code: configCode.travel, title: '旅游出行' },
  { word: '到家', code: configCode.homeService, title: '到家服务' },
  { word: '买买', code: configCode.shop, title: '禾品买买' },
]

export const partnerOfTask = (name: string) => partners.find(({ word }) => name.includes(word)) ?? { code: 0, title: '' }

/** An order is placed at a partner's; every other task is done on a page of the app. */
export async function openTask({ taskName, taskValue, url, privilegePath }: WithNulls<GrowthTask>, stillWanted: () => boolean) {
  const path = url ?? ''
  if (!taskName?.includes('下单')) {
    if (/^https?:/i.test(path)) return openWebPage(linkedPage(path, taskName ?? ''))
    return (isAddress(path) && navigateTo(path, { taskValue })) || openAddress(path) || toast(UNSUPPORTED)
  }
  const { code, title } = partnerOfTask(taskName)
  const page = await getWebviewUrl({ path, title, code, fallback: privilegePath ?? '' })
  return stillWanted() && openWebPage(page)
}
