/*
 * Counts the calls of a question to show which answers come from asking ahead.
 */
import { expect, test, vi } from 'vitest'
import { events } from '@/shell/events'
import { askAhead, earlyQuestion } from '@/utils/start/early-question'

test('an early answer counts once, and not beyond the end of a sign-in', async () => {
  const ask = vi.fn(async () => ask.mock.calls.length)
  const menu = earlyQuestion(ask)
  askAhead()
  expect([await menu(), await menu()]).toEqual([1, 2])

  askAhead()
  events.emit('signOut')
  // Call 3 was made ahead and dropped at sign-out, so this is call 4.
  expect(await menu()).toBe(4)
})
