import { ability } from './ability'
import { nativePlugin } from './plugins'

export const payment = ability('payment', {
  /** Hands an order to the payment app, and resolves with whether the person has paid there. Rejects where nothing takes it. */
  async pay(method: string, order: string) {
    const plugin = nativePlugin('RARURarora-PayModule')
    if (plugin) return (await plugin.pay({ method, order })).outcome === 'paid'
    if (!/^https?:\/\//i.test(order)) throw new Error('The order is no web address')
    // The provider's page takes the browser over, and tells only the server how it went.
    location.assign(order)
    return false
  },
})
