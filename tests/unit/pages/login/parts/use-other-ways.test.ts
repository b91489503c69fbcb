/*
 * Lets the carrier answer after the page has changed, once with a newer sign-in and once with the
 * page merely covered.
 */
import { expect, test, vi } from 'vitest'
import { useOtherWays } from '@/pages/login/parts/use-other-ways'
import { signInProviders } from '@/shell/native/sign-in-providers'
import { useStore } from '@/store'
import { useBusy } from '@/utils/requests/busy'
import { network, newNetwork } from '#unit/network.ts'
import { onPage } from '#unit/in-page.ts'

test('a carrier that answers late signs in whoever reads the agreement meanwhile, and nobody over a newer sign-in', async () => {
  newNetwork()
  vi.spyOn(signInProviders, 'carrier').mockResolvedValue({ success: true, userId: '1', token: 'late' })
  const open = () => onPage(() => useOtherWays({ run: useBusy().run, agreed: () => true, complete: async () => {} })).page
  open()
  useStore().setAccessToken('newer')
  // A turn of the timer queue lets the carrier's answer arrive first; without it the missing
  // request would prove nothing.
  await new Promise(resolve => setTimeout(resolve))
  expect(network).not.toHaveBeenCalled()
  // This page opened with "newer" already in the store, so nothing has changed since, and being
  // covered does not stop it.
  open().onTop.value = false
  await vi.waitFor(() => expect(network).toHaveBeenCalled())
})
