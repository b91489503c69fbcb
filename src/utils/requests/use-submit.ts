import { type Ref, toValue } from 'vue'
import type { StatusReply } from '@/api/replies'
import { toast } from '@/shell/feedback'
import { leavePage } from '@/shell/navigation'
import { usePage } from '@/shell/page'
import { useDraft } from '@/utils/screen/draft'
import { useSending } from './busy'
import { unheardIn } from './unheard'

/**
 * The form of a handling step, with the fields that somebody fills in. After its success it closes, and with `steps` 2 also the order
 * below, where nothing is left to do. After a lost reply it closes too, and keeps its text, if the order is below: that tells whether the
 * step was taken.
 * `once` is for a step that can be there twice.
 *
 *   const submit = useSubmit({ note, photos })
 *   const submitAction = () => submit(() => postCloseApi({ ...ids, note: note.value }), '提交成功', 2)
 */
export function useSubmit(fields: Record<string, Ref>) {
  const page = usePage()
  useDraft(fields)
  const { send } = useSending([], { notice: '提交中...' })

  /** Resolves with whether the form was still there to close. */
  return async function submit(request: () => Promise<StatusReply | undefined>, done: string, steps = 1, once?: object) {
    const content = Object.values(fields).map(toValue)
    if (!await send(request, { success: { status: 's' }, subject: page.query.work_id, once, ...unheardIn(page, content) })) return false
    toast(done)
    return leavePage(page, steps)
  }
}
