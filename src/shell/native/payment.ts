import { ability } from './ability'
import { events } from '../events'
import { underWay } from '../renewal'
import { nativePlugin } from './plugins'

/** How long the provider's page may take to load. */
const PROVIDER_MS = 30_000

export const payment = ability('payment', {
  /** Hands an order to the payment app, and resolves with whether the person has paid there. Rejects where nothing takes it. */
  async pay(method: string, order: string) {
    const plugin = nativePlugin('RARURarora-PayModule')
    if (plugin) {
      const paying = Symbol()
      underWay.add(paying)
      const { outcome } = await plugin.pay({ method, order }).finally(() => underWay.delete(paying))
      return outcome === 'paid'
    }
    if (!/^https?:\/\//i.test(order)) throw new Error('The order is no web address')
    // The provider's page takes the browser over, and tells only the server how it went.
    location.assign(order)
    // Until it has come nobody is told of a missing result, or orders a second time.
    await new Promise<void>(resolve => {
      setTimeout(resolve, PROVIDER_MS)
      const stop = events.on('appShow', () => { // back from there
        stop()
        resolve()
      })
    })
    return false
  },
})
