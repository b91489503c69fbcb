/*
 * Checks when a payment made through a web page counts as over.
 */
import { expect, test, vi } from 'vitest'

test('without a payment plug-in nothing is over while the provider\'s page is still loading', async () => {
  vi.stubGlobal('Capacitor', { isNativePlatform: () => true, Plugins: {} }) // nor does the demo play one
  vi.spyOn(location, 'assign').mockImplementation(() => {})
  const { payment } = await import('@/shell/native/payment')
  const over = vi.fn()
  const paying = payment.pay('1', 'https://pay.example.com/1').then(over)
  // A timer runs after all pending promise steps, so a payment that ended early would show here.
  await new Promise(resolve => setTimeout(resolve))
  expect(over).not.toHaveBeenCalled()
  // The return to the page ends the wait, with `false` as the answer.
  window.dispatchEvent(new Event('pageshow'))
  await paying
  expect(over).toHaveBeenCalledWith(false)
})
