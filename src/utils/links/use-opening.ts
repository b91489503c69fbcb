import { usePage } from '@/shell/page'
import { useBusy } from '@/utils/requests/busy'

/** For taps whose page opens only after the phone or the server has answered: one at a time, and not over another page. */
export function useOpening() {
  const page = usePage()
  return { opening: useBusy().run, ifStillHere: (open: () => unknown) => page.onTop.value && !page.ended && open() }
}
