import { usePage } from '@/shell/page'

/** A burst of taps counts once: `step` runs `ms` after the last one, unless the page has ended by then. */
export function useDebounced<Values extends unknown[] = []>(ms: number, step: (...values: Values) => unknown) {
  const { later } = usePage()
  let forget = () => {}
  return (...values: Values) => {
    forget()
    forget = later(ms, () => step(...values))
  }
}
