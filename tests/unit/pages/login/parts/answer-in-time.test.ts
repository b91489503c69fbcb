/*
 * Measures the patience for a sign-in answer on a fake clock: ten seconds, counted only while our
 * app is on show.
 */
import { expect, test, vi } from 'vitest'
import { answerInTime } from '@/pages/login/parts/answer-in-time'
import { turnApp } from '@/shell/navigation'

test('another app may take its time, but owes its answer once ours is on show again', async () => {
  vi.useFakeTimers()
  const outcome = vi.fn()
  answerInTime(new Promise(() => {})).catch(() => outcome('given up'))
  turnApp(false)
  // Two minutes away use up nothing; after the return the wait ends at 10,000 ms, not at 9,999.
  await vi.advanceTimersByTimeAsync(120_000)
  turnApp(true)
  await vi.advanceTimersByTimeAsync(9_999)
  expect(outcome).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(1)
  expect(outcome).toHaveBeenCalledOnce()
  await expect(answerInTime(Promise.resolve('code'))).resolves.toBe('code')
  vi.useRealTimers()
})
