import { onShow } from '@/shell/page'

/** The shop may be slow to tell of them. The page then shows how things stood before. */
const PATIENCE = 5000

/**
 * The server counts new orders only when it is asked to. What they earn is read after that: `await counted()` asks once for
 * each visit, also of somebody who comes back from the shop, and `counted(true)` once more. Call it before the standings
 * that wait for it.
 */
export function useOrderCount(count: () => Promise<unknown>) {
  let counted: Promise<unknown> | undefined
  onShow(() => (counted = undefined))
  return (anew = false) => {
    if (anew) counted = undefined
    return (counted ??= Promise.race([count().catch(() => {}), new Promise(resolve => setTimeout(resolve, PATIENCE))]))
  }
}
