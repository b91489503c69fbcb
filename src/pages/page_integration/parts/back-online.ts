import { onNetworkChange } from '@/shell/device'
import { onUnload } from '@/shell/page'

/** Runs when a lost connection has returned: the server may have booked a draw whose reply never came. */
export function onBackOnline(step: () => unknown) {
  let lost = false
  onUnload(onNetworkChange(type => {
    if (lost && type !== 'none') step()
    lost = type === 'none'
  }))
}
