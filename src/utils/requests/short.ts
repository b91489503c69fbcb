import type { Ref } from 'vue'
import { showLoading } from '@/shell/feedback'
import { onStackChange, topPage } from '@/shell/navigation'

/** A count of what somebody has left. `renew` resolves with nothing where it couldn't be asked for. */
interface Purse {
  content: Readonly<Ref<number | undefined>>
  renew: () => Promise<unknown>
}

/**
 * Whether somebody has less than the `price`. Nobody is turned away by an old count, for a task, an order or midnight may have brought more:
 * it is asked for first. While nobody knows it, the server decides. Whoever leaves before the answer gets none: nothing is drawn or paid.
 */
export async function isShort({ content, renew }: Purse, price: unknown = 1) {
  const lacks = () => content.value !== undefined && content.value < Number(price)
  if (!lacks()) return false
  const page = topPage()
  const uncover = showLoading('加载中')
  const unwatch = onStackChange(() => page?.ended && uncover())
  const told = await renew().finally(() => [uncover(), unwatch()])
  if (page?.ended) return new Promise<never>(() => {})
  return Boolean(told) && lacks()
}
