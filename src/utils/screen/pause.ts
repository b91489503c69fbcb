import { usePage } from '@/shell/page'

/** For work of several steps, such as a game's show: `await pause(700)`. When the page ends, the work goes no further. */
export function usePause() {
  const { later } = usePage()
  return (ms: number) => new Promise<void>(resolve => later(ms, resolve))
}
