import { usePage } from '@/shell/page'

/** For a game's show of several steps: `await pause(700)`. When the page ends, the show goes no further. */
export function usePause() {
  const { later } = usePage()
  return (ms: number) => new Promise<void>(resolve => later(ms, resolve))
}
