import { feedback, hideToast, toast } from '@/shell/feedback'
import { usePage } from '@/shell/page'

const OPENING = '正在打开...'

type IfStillHere = (open: () => unknown) => unknown

/**
 * For taps whose page opens only after the phone or the server has answered. Only the newest tap counts, and nothing opens over
 * another page: the work gets the function that sees to both.
 */
export function useOpening() {
  const page = usePage()
  let newest = 0

  return async function opening(work: (ifStillHere: IfStillHere) => unknown) {
    const tap = ++newest
    const isWanted = () => tap === newest && page.onTop.value && !page.ended
    let stopTelling = page.later(800, function tell() {
      if (!isWanted()) return
      toast(OPENING, 2500)
      stopTelling = page.later(2000, tell)
    })
    try {
      await work(open => isWanted() && open())
    } finally {
      stopTelling()
      if (tap === newest && feedback.toast === OPENING) hideToast()
    }
  }
}
