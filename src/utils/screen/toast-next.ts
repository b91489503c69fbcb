import { watch } from 'vue'
import { feedback, toast } from '@/shell/feedback'

/** A message that can wait, such as an award: it shows once the one on the screen has been read. */
export function toastNext(text?: string) {
  if (!feedback.toast) return toast(text)
  const stop = watch(() => feedback.toast, shown => {
    if (shown) return
    stop()
    toast(text)
  }, { flush: 'sync' })
}
