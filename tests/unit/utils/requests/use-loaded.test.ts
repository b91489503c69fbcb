/*
 * Loads content through useLoaded inside a mounted page and plays with the order of replies.
 * Several questions may be open at once, and content may also be set from outside, so the newest
 * knowledge has to win over whichever reply happens to arrive last.
 */
import { beforeEach, expect, it } from 'vitest'
import type { ResultReply } from '@/api/replies'
import { post } from '@/config/request'
import { accepted } from '@/config/verdict'
import { feedback } from '@/shell/feedback'
import { useLoaded } from '@/utils/requests/use-loaded'
import { inPage } from '#unit/in-page.ts'
import { GATEWAY_PAGE, newNetwork, reply, slowReply } from '#unit/network.ts'

beforeEach(newNetwork)

const loaded = () => inPage(() => useLoaded(async () => accepted(await post<ResultReply>('/x'), { code: 1000 }).result ?? {}, '失败'))

it.each([
  [{ code: 1001, message: '已下架' }, '已下架'], ['维护中', '失败'], [GATEWAY_PAGE, '失败'],
])('fails on %j, and says %j', async (body, said) => {
  const { load, failed, loading } = loaded()
  reply(body)
  await load()
  expect([failed.value, loading.value, feedback.toast]).toEqual([true, false, said])
})

it('keeps the old content while new loads, and drops the reply to an older question', async () => {
  const { load, reload, content } = loaded()
  reply({ code: 1000, result: 'first' })
  await load()
  // Goes to the older question; the reply prepared next answers the newer one first.
  const answer = slowReply()
  const older = load()
  expect(content.value).toBe('first')
  reply({ code: 1000, result: 'newest' })
  const newer = reload()
  // reload empties the content at once, whereas load left it in sight.
  expect(content.value).toBeUndefined()
  await newer
  answer({ code: 1000, result: 'older' })
  await older
  expect(content.value).toBe('newest')
})

it('keeps what a reply has told since the question', async () => {
  const { load, content } = loaded()
  reply({ code: 1000, result: 'three draws' })
  await load()
  const answer = slowReply()
  const asked = load()
  // Set after the question went out, so the reply describes an earlier state. It is dropped, and
  // load itself resolves to what is shown.
  content.value = 'two draws'
  answer({ code: 1000, result: 'three draws' })
  expect([await asked, content.value]).toEqual(['two draws', 'two draws'])
})

// Rows already shown outlive a failed question. An empty list is removed, as it would read as a
// proven absence.
it.each([[['row'], ['row']], [[], undefined]])('shows %j from before as %j once a new question has failed', async (result, shown) => {
  const { load, content } = loaded()
  reply({ code: 1000, result })
  await load()
  reply('维护中')
  await load()
  expect(content.value).toEqual(shown)
})

it('says nothing after its page has ended', async () => {
  const { load, leave } = loaded()
  reply('维护中')
  const loading = load()
  // Left before the reply is handled, so the failure finds nobody to tell.
  leave()
  await loading
  expect(feedback.toast).toBe('')
})
