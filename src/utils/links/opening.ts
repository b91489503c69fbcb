import { asked, feedback, hideToast, toast } from '@/shell/feedback'
import { topPage } from '@/shell/navigation'

const OPENING = '正在打开...'

type IfStillHere = (open: () => unknown) => unknown

let newest = 0

/**
 * For taps whose page opens only after the phone or the server has answered. Only the newest tap counts, and nothing opens over
 * another page: the work gets the function that sees to both.
 */
export async function opening(work: (ifStillHere: IfStillHere) => unknown) {
  const tap = ++newest
  const page = topPage()
  const isWanted = () => tap === newest && topPage() === page
  let telling = setTimeout(function tell() {
    if (!isWanted()) return
    if (!asked.value) toast(OPENING, 2500) // it would lie on the question
    telling = setTimeout(tell, 2000)
  }, 800)
  try {
    await work(open => isWanted() && open())
  } finally {
    clearTimeout(telling)
    if (tap === newest && feedback.toast === OPENING) hideToast()
  }
}
