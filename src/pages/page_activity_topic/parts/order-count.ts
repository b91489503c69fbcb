import { onShow } from '@/shell/page'

/**
 * The server counts new orders only when it is asked to. Call the returned function once it has told what the person has `earned`: that is
 * asked for again afterwards, here and on every return, for somebody may come back from the shop. It resolves with whether all has come.
 */
export function useOrderCount(count: () => Promise<unknown>, earned: () => { load: () => Promise<unknown> }[]) {
  let visited = false

  function countOrders() {
    visited = true
    return count().then(() => Promise.all(earned().map(one => one.load()))).then(told => !told.includes(undefined), () => false)
  }
  onShow(() => visited && countOrders())
  return countOrders
}
