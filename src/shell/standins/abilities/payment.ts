/*
 * Logs the order, shows a payment sheet in a separate Vue app, and answers with what the sheet
 * reports on closing.
 */
import { createApp } from 'vue'
import type { Standin } from '../../native/ability'
import type { payment } from '../../native/payment'
import PaymentSheet from '../payment-sheet.vue'
import { standins } from '../state'

export default (() => ({
  async pay(method, order) {
    standins.sent.push({ kind: 'payment', method, order })
    const holder = document.body.appendChild(document.createElement('div'))
    // Stays pending until the sheet closes, as there is no time limit. Sheet and holder are gone
    // before the caller goes on, so a further payment starts with fresh ones.
    return new Promise<boolean>(resolve => {
      const sheet = createApp(PaymentSheet, {
        src: order,
        onClose(paid: boolean) {
          sheet.unmount()
          holder.remove()
          resolve(paid)
        },
      })
      sheet.mount(holder)
    })
  },
})) satisfies Standin<typeof payment>
