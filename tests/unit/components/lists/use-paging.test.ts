/*
 * Feeds the paging helper prepared replies and follows its state, its rows and the pages it asks
 * for. Fetching moves on page by page until the list ends; a failure keeps the place, a reload
 * starts again at page 1, and a renewal asks for the loaded pages anew. Rows are plain numbers, so
 * a gap or a repeat shows at once.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { usePaging } from '@/components/lists/use-paging'
import { Refusal, RequestFailure } from '@/config/verdict'
import { feedback } from '@/shell/feedback'
import { tellSent } from '@/utils/requests/sent'
import { onPage } from '#unit/in-page.ts'
import { newNetwork } from '#unit/network.ts'

beforeEach(newNetwork)

const rows = (from: number, count = 10) => Array.from({ length: count }, (_, at) => from + at)

/**
 * Replies are used up in the order given, one for each request. An Error rejects; anything else
 * resolves, also a string or an object with a total.
 */
function paging(...replies: unknown[]) {
  const load = vi.fn<(page: number, size: number) => Promise<number[]>>()
  for (const reply of replies) {
    if (reply instanceof Error) load.mockRejectedValueOnce(reply)
    else load.mockResolvedValueOnce(reply as number[])
  }
  const list = usePaging(load, { failure: '加载失败', keyOf: row => row })
  return { ...list, load, shown: () => list.pages.value.flat() }
}

it('ends with the first page that is short', async () => {
  const { more, load, state, shown } = paging(rows(1), rows(11, 3))
  await more()
  await more()
  // Three rows out of ten ended the list, so this third call sends nothing.
  await more()
  expect(load.mock.calls.map(([page, size]) => [page, size])).toEqual([[1, 10], [2, 10]])
  expect(shown()).toEqual(rows(1, 13))
  expect(state.value).toBe('end')
})

// A failed request shows the caller's general text, a refusal its own. The third reply resolves
// with a string, which counts as a failure and is shown as the message.
it.each([
  ['a failed request', new RequestFailure('HTTP 500'), '加载失败'],
  ['a refusal', new Refusal('系统繁忙'), '系统繁忙'],
  ['words in the place of the list', '没有权限', '没有权限'],
])('asks for the same page again after %s', async (_, failure, said) => {
  const { more, load, state, shown } = paging(rows(1), failure, rows(11))
  await more()
  await more()
  expect([state.value, shown(), feedback.toast]).toEqual(['failed', rows(1), said])
  await more()
  expect(load.mock.calls.map(([page]) => page)).toEqual([1, 2, 2])
  expect([state.value, shown()]).toEqual(['ready', rows(1, 20)])
})

it('starts again on reload, and drops the reply to the older question', async () => {
  let answerLate!: (rows: number[]) => void
  const late = new Promise<number[]>(resolve => (answerLate = resolve))
  const { more, reload, load, state, shown } = paging(rows(1), late, rows(51))
  await more()
  // Page 2 stays unanswered while the reload asks for page 1 again. Its late reply has just two
  // rows and, if it were taken, would add 11 and 12 to the new list.
  const older = more()
  await reload()
  answerLate(rows(11, 2))
  await older
  expect(load.mock.calls.map(([page]) => page)).toEqual([1, 2, 1])
  expect([state.value, shown()]).toEqual(['ready', rows(51)])
})

it('takes the caller\'s size as a whole page', async () => {
  const load = vi.fn<(page: number, size: number) => Promise<number[]>>().mockResolvedValueOnce(rows(1, 5)).mockResolvedValueOnce([])
  // Five rows fill a page of five, so only the empty second page ends the list.
  const { more, state, rows: shown } = usePaging(load, { size: 5 })
  await more()
  await more()
  expect([load.mock.calls.map(([, size]) => size), state.value, shown.value]).toEqual([[5, 5], 'end', rows(1, 5)])
})

it('is renewed in place, all pages side by side; one that fails leaves the list as it was', async () => {
  // The first two replies load the list, the next two serve the renewal that fails on page 1, and
  // the last two the one that succeeds: 2 to 11 and 12, eleven rows.
  const { more, renew, load, state, shown } = paging(rows(1), rows(11), new RequestFailure(''), rows(12, 1), rows(2), rows(12, 1))
  await more()
  await more()
  expect([await renew(), state.value, shown(), feedback.toast]).toEqual([false, 'failed', rows(1, 20), ''])
  const renewing = renew()
  // Checked before the renewal is awaited: both pages have been asked for, which makes six
  // requests, and the old rows still stand.
  expect([shown(), load.mock.calls.length]).toEqual([rows(1, 20), 6])
  expect([await renewing, state.value, shown()]).toEqual([true, 'end', rows(2, 11)])
})

it('asks on a return only after a sending, and again after a renewal that failed', async () => {
  const load = vi.fn<(page: number) => Promise<number[]>>().mockResolvedValueOnce(rows(1)).mockRejectedValueOnce(new RequestFailure('')).mockResolvedValue(rows(2))
  const { more, rows: shown, page } = onPage(() => usePaging(load, { standing: true }))
  const comeBack = () => [page.turn(false), page.turn(true)]
  await more()
  comeBack()
  expect(load).toHaveBeenCalledTimes(1)
  tellSent()
  await vi.waitUntil(() => load.mock.settledResults.length === 2)
  // Lets the paging deal with the rejection before the page is left and entered again.
  await new Promise(resolve => setTimeout(resolve))
  // Nothing new has been sent since, so it is the failed renewal that makes this return ask again.
  comeBack()
  await vi.waitUntil(() => shown.value[0] === 2)
})

it('shows no "none" from before once a renewal has failed', async () => {
  const { more, renew, pages, state } = paging([], new RequestFailure(''), [])
  await more()
  expect([state.value, pages.value]).toEqual(['end', [[]]])
  await renew()
  // An empty page would read as "nothing there", so it is dropped after the failure, whereas rows
  // already loaded are kept.
  expect([state.value, pages.value]).toEqual(['failed', []])
  await more()
  expect(state.value).toBe('end')
})

it('ends with its total where that is known, not with a short page, and leaves out what an earlier page has brought', async () => {
  // Nine rows are fewer than ten, but the total of 12 keeps the list open; it may come as text or
  // as a number. Row 9 arrives twice and is shown once, so the list ends with 11 rows.
  const { more, load, state, rows: shown } = paging({ list: rows(1, 9), total: '12' }, { list: rows(9, 3), total: 12 })
  await more()
  expect(state.value).toBe('ready')
  await more()
  await more()
  expect([load.mock.calls.length, state.value, shown.value]).toEqual([2, 'end', rows(1, 11)])
})
