import type { StatusReply } from '@/api/replies'
import { toast } from '@/shell/feedback'
import { leavePage } from '@/shell/navigation'
import { usePage } from '@/shell/page'
import { useSending } from './busy'

/**
 * Sends a handling step once. After its success the form closes and answers `changed`: by then its opener is on top, and may
 * leave too. `notice` is for a form whose button stands in the title bar and can't show that it is busy.
 */
export function useSubmit(notice = '') {
  const page = usePage()
  const { busy, send } = useSending([], notice)

  async function submit(request: () => Promise<StatusReply | undefined>, done: string) {
    if (!await send(request, { success: { status: 's' } })) return
    toast(done)
    leavePage(page)
    page.answer('changed')
  }

  return { busy, submit }
}
