import type { GrowthTask } from '@/api/member_api'
import type { WithNulls } from '@/api/replies'
import { toast } from '@/shell/feedback'
import { isAddress, navigateTo } from '@/shell/navigation'
import { UNSUPPORTED } from '@/utils/links/menu-entry'
import { openPartnerPage } from '@/utils/links/partner-page'
import { type Partner, partners } from '@/utils/links/partners'
import { linkedPage, openWebPage } from '@/utils/links/web-page'
import { openAddress } from '@/utils/start/tabs'

// The server says neither where an equity leads nor whose task it is: the words of their names do.

const equityPages = [
  ['兑换', '/page_integration/integral_paradise'],
  ['生日', '/pages/vaziv/birthday_gift_tickets'],
  ['禾穗', '/pages/vaziv/ticket_bag'],
] as const

export const equityPage = (name = '') => equityPages.find(([word]) => name.includes(word))?.[1] ?? '/pages/vaziv/member_rules'

/** The words by which a task names its partner, in the order in which they are looked for. */
const taskWords = {
  travel: { word: '旅游', partner: partners.travel },
  homeService: { word: '到家', partner: partners.homeService },
  shop: { word: '买买', partner: partners.shop },
} satisfies Record<Partner, object>

export const partnerOfTask = (name: string) => Object.values(taskWords).find(({ word }) => name.includes(word))?.partner

/** An order is placed at a partner's; every other task is done on a page of the app. */
export function openTask({ taskName, taskValue, url, privilegePath }: WithNulls<GrowthTask>) {
  const path = url ?? ''
  if (!taskName?.includes('下单')) {
    if (/^https?:/i.test(path)) return openWebPage(linkedPage(path, taskName ?? ''))
    return (isAddress(path) && navigateTo(path, { taskValue })) || openAddress(path) || toast(UNSUPPORTED)
  }
  const partner = partnerOfTask(taskName)
  return openPartnerPage({ path, title: partner?.title ?? '', code: partner?.codes.config ?? 0, fallback: privilegePath ?? '' })
}
