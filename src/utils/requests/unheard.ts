import { leavePage, pages } from '@/shell/navigation'
import type { LivePage } from '@/shell/page'

/**
 * For `send`, where the page below shows what came of a lost reply: the form leads back to it. One that a host app has opened by its address
 * has none below: it stays as it was, and asks before it sends again. It needs its `content` for that, unless it is sent with `once`.
 */
export const unheardIn = (page: LivePage, content?: unknown) =>
  (pages().length > 1 ? { onUnheard: () => leavePage(page) } : { askIfUnheard: [page.address, content] })
