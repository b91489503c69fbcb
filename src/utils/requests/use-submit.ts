import type { StatusReply } from '@/api/replies'
import { toast } from '@/shell/feedback'
import { leavePage } from '@/shell/navigation'
import { usePage } from '@/shell/page'
import { useSending } from './busy'

/**
 * Sends a handling step. After its success the form closes, and with `steps` 2 also the order below, where nothing is left to do.
 * Without a standing nothing tells whether a step was taken: after a lost reply a further one is asked about.
 */
export function useSubmit(...changes: Parameters<typeof useSending>[0]) {
  const page = usePage()
  const { busy, send } = useSending(changes)

  async function submit(request: () => Promise<StatusReply | undefined>, done: string, steps = 1) {
    const taken = await send(request, { success: { status: 's' }, askIfUnheard: true, subject: page.query.work_id })
    if (taken) {
      toast(done)
      leavePage(page, steps)
    }
    return Boolean(taken)
  }

  return { busy, submit }
}
