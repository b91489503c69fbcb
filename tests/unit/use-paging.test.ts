/*
 * Drives the pager with a loader whose replies are queued beforehand, so that each test can
 * compare the pages asked for, the rows shown and the state. The calls of more() are awaited one
 * after another, except where a reply has to be overtaken.
 */
import { expect, it, vi } from 'vitest'
import { usePaging } from '@/components/use-paging'

const rows = (from: number, count = 10) => Array.from({ length: count }, (_, at) => from + at)

/**
 * Each reply serves one call, in order: an Error rejects, anything else resolves, even undefined.
 * A promise given as a reply keeps its call waiting until it settles.
 */
function paging(...replies: unknown[]) {
  const load = vi.fn<(page: number, size: number) => Promise<number[]>>()
  for (const reply of replies) {
    if (reply instanceof Error) load.mockRejectedValueOnce(reply)
    else load.mockResolvedValueOnce(reply as number[])
  }
  const list = usePaging(load)
  return { ...list, load, shown: () => list.pages.value.flat() }
}

it('ends with the first page that is short', async () => {
  const { more, load, state, shown } = paging(rows(1), rows(11, 3))
  await more()
  await more()
  await more()
  // Three rows of ten make page 2 short, so the third more() asks for nothing.
  expect(load.mock.calls).toEqual([[1, 10], [2, 10]])
  expect(shown()).toEqual(rows(1, 13))
  expect(state.value).toBe('end')
})

it.each([
  ['an error', new Error('HTTP 500')],
  ['a reply without a list', undefined],
])('asks for the same page again after %s', async (_, failure) => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  const { more, load, state, shown } = paging(rows(1), failure, rows(11))
  await more()
  await more()
  expect([state.value, shown()]).toEqual(['failed', rows(1)])
  await more()
  expect(load.mock.calls.map(([page]) => page)).toEqual([1, 2, 2])
  expect([state.value, shown()]).toEqual(['ready', rows(1, 20)])
})

it('starts again on reload, and drops the reply to the older question', async () => {
  let answerLate!: (rows: number[]) => void
  const late = new Promise<number[]>(resolve => (answerLate = resolve))
  const { more, reload, load, state, shown } = paging(rows(1), late, rows(51))
  await more()
  const older = more()
  await reload()
  // If this reply were still taken, its two rows would show and, being short, would turn the state
  // to 'end'.
  answerLate(rows(11, 2))
  await older
  expect(load.mock.calls.map(([page]) => page)).toEqual([1, 2, 1])
  expect([state.value, shown()]).toEqual(['ready', rows(51)])
})
