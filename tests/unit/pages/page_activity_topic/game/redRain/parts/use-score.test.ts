/*
 * Loses a score to a dead network and leaves the page, then brings the network back for different
 * people. The score may go out only for the phone number that earned it.
 */
import { setTimeout as pause } from 'node:timers/promises'
import { beforeEach, expect, it } from 'vitest'
import { useScore } from '@/pages/page_activity_topic/game/redRain/parts/use-score'
import { useStore } from '@/store'
import { inPage } from '#unit/in-page.ts'
import { network, newNetwork } from '#unit/network.ts'

beforeEach(newNetwork)

it.each([
  { back: 'the player', phone: '13800000001', saved: true },
  { back: 'somebody else', phone: '13800000002', saved: false },
])('a score that was left behind offline, with $back signed in once the network is back: saved $saved', async ({ phone, saved }) => {
  const store = useStore()
  const signIn = (token: string, phone: string) => store.$patch({ accessToken: token, userInfo: { phone } })
  signIn('first', '13800000001')
  const score = inPage(() => useScore({ activationCode: '', raffleGameCode: '', serviceId: 1 }))
  // Every request fails from here on, so further attempts cannot save the score either.
  network.mockRejectedValue(new TypeError('offline'))
  score.saveScore(3)
  score.leave()
  await score.finishSaving()

  network.mockReset().mockImplementation(async () => new Response('{"code":1000}'))
  // With nobody signed in, the return of the network must not send anything.
  store.$patch({ accessToken: '' })
  window.dispatchEvent(new Event('online'))
  await pause(20)
  expect(network).not.toHaveBeenCalled()

  // Even the player comes back with another token, so the phone number has to be what is compared.
  signIn('second', phone)
  window.dispatchEvent(new Event('online'))
  await pause(20)
  expect(network.mock.calls.length > 0).toBe(saved)
})
