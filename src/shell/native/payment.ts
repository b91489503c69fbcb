import { ability } from './ability'
import { underWay } from '../renewal'
import { nativePlugin } from './plugins'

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
    // The provider's page takes the browser over, and tells only the server how it went. Until it has come nobody orders a second time.
    location.assign(order)
    return new Promise<boolean>(resolve => {
      setTimeout(resolve, 30_000, false)
      window.addEventListener('pageshow', () => resolve(false), { once: true }) // back from there
    })
  },
})
