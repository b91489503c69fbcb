import { usePage } from '@/shell/page'

/** A burst of taps counts once: `step` runs `ms` after the last one, unless the page has ended by then. */
export function useDebounced(ms: number, step: () => unknown) {
  const { later } = usePage()
  let forget = () => {}
  return () => {
    forget()
    forget = later(ms, step)
  }
}
