/*
 * Exercises sending and what surrounds it against a network of prepared replies. A send ends as
 * taken, refused or unheard, and that outcome decides the message, whether a later send asks
 * first, and whether the standings given to useSending are fetched again. What was sent is
 * remembered outside the page, so pages opened anew share it. Replies are used up in the order
 * they are prepared, so each test must prepare them in the order its requests go out.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest'
import type { ResultReply, StatusReply } from '@/api/replies'
import { post } from '@/config/request'
import { accepted } from '@/config/verdict'
import { asked, feedback } from '@/shell/feedback'
import { storage } from '@/shell/storage'
import { useStore } from '@/store'
import { UNHEARD, useBusy, useSending } from '@/utils/requests/busy'
import { NETWORK_FAILURE } from '@/utils/requests/failure'
import { tellSent } from '@/utils/requests/sent'
import { type Standing, useStanding } from '@/utils/requests/use-loaded'
import { inPage, onPage } from '#unit/in-page.ts'
import { GATEWAY_PAGE, network, newNetwork, reply, slowReply } from '#unit/network.ts'

beforeEach(newNetwork)

describe('sending', () => {
  const request = () => post<StatusReply>('/x')
  const terms = { success: { status: 's' }, failure: '失败', refusal: '被拒' }

  // The reply's own msg wins. A JSON reply without one gives the refusal text, while a reply that
  // isn't JSON gives the failure text. HTTP 500 is a failure even when the body says s.
  it.each<[unknown, string, number?]>([
    [{ status: 'f', msg: '已验收' }, '已验收'], [{ msg: '系统繁忙' }, '系统繁忙'], [{}, '被拒'], [{ code: 1000 }, '被拒'],
    ['<h1>系统维护中</h1>', '失败'], [GATEWAY_PAGE, '失败'], [{ status: 's' }, '失败', 500],
  ])('takes %j for no success, and says %s', async (body, said, status) => {
    reply(body, status)
    expect([await useSending([]).send(request, terms), feedback.toast]).toEqual([undefined, said])
  })

  it('blames no network for a refusal', async () => {
    reply({ status: 'f' })
    await useSending([]).send(request, { success: { status: 's' }, failure: NETWORK_FAILURE })
    // Without a refusal text of its own the caller gets a general one, as the server did answer.
    expect(feedback.toast).toBe('操作失败')
  })

  describe('a form', () => {
    // Each tap has a useSending of its own, as if the form had been opened anew, so nothing can be
    // remembered inside it.
    const tap = (form: { once?: unknown, askIfUnheard?: unknown }) => useSending([]).send(request, { ...terms, ...form })
    /** The question before the next one goes out; it is answered with no. */
    const questionBefore = async (once: unknown) => {
      const again = tap({ once })
      // The question must be up as soon as tap returns, since nothing is awaited before. Where
      // none was asked, the empty options make the result undefined.
      const { options } = { options: {}, ...asked.value } as { options: { content?: string } }
      asked.value?.answer(false as never)
      await again
      return options.content?.slice(0, 5)
    }
    // Only the token changes; the phone stays 1, so it remains the same person.
    const signIn = (accessToken: string) => useStore().$patch({ accessToken, userInfo: { phone: '1' } })

    it('asks before the same goes out again that was taken, for some minutes, and lets anything else pass', async () => {
      reply({ status: 's' })
      await tap({ once: 'Aa' })
      expect([await questionBefore('Aa'), await questionBefore('BB')]).toEqual(['这些内容已', undefined])
      // Eleven minutes later the same content goes out unasked.
      vi.useFakeTimers({ now: Date.now() + 11 * 60_000 })
      expect(await questionBefore('Aa')).toBeUndefined()
      vi.useRealTimers()
    })

    it('asks before anything leaves while nobody knows what became of the last, after a new sign-in and a retry that failed too', async () => {
      // The token is part of the content, so the same text differs after each sign-in and must
      // still be recognised as the same.
      const form = (text: string) => ({ text, token: useStore().accessToken })
      signIn('first')
      reply({}, 500)
      await tap({ once: form('a') })
      signIn('second')
      // The wording tells the two cases apart: the same content again, or other content while the
      // last is still open.
      expect([await questionBefore(form('a')), await questionBefore(form('b'))]).toEqual(['上次提交没', '上次提交的'])
      // Neither a refused retry nor one that met an ended sign-in says what became of the first
      // send, so the question has to stay.
      for (const again of [{ status: 'f' }, { result_code: 8888 }]) {
        reply(again)
        const retry = tap({ once: form('a') })
        asked.value?.answer(true as never)
        await retry
        signIn('third')
      }
      expect(await questionBefore(form('a'))).toBe('上次提交没')
    })

    it('is on the phone before its reply, and holds back another one until then, in a page opened anew too', async () => {
      const answer = slowReply()
      const first = tap({ once: 'yes' })
      // The record is written before the reply, so it would outlast a page that is closed
      // meanwhile.
      expect(storage.records('sent')).toHaveLength(1)
      await tap({ once: 'no' })
      // The second content is held back although it differs, and only one request has gone out.
      expect([feedback.toast, network.mock.calls.length]).toEqual(['上次提交还在处理中，请稍候', 1])
      answer({ status: 'f' })
      await first
      // A refusal settles the matter, so the record goes.
      expect(storage.records('sent')).toHaveLength(0)
    })

    it('may be repeated on purpose: then it asks only while nobody knows', async () => {
      reply({ status: 's' })
      await tap({ askIfUnheard: 'house A' })
      // This second send for house A went out unasked because the first was taken. Its own reply
      // is lost, so from here on even house B is asked about.
      reply({}, 500)
      await tap({ askIfUnheard: 'house A' })
      // Not awaited, because the question stays unanswered; the count of 2 shows that nothing
      // left.
      void tap({ askIfUnheard: 'house B' })
      expect([asked.value, network.mock.calls.length]).toEqual([expect.objectContaining({ options: expect.objectContaining({ confirmText: '提交' }) }), 2])
    })

    it('is asked about after a lost reply also when another one was taken since, which asks no more for the others', async () => {
      reply({}, 500)
      await tap({ askIfUnheard: 'house A' })
      reply({ status: 's' })
      const other = tap({ askIfUnheard: 'house B' })
      asked.value?.answer(true as never)
      await other
      // House B was taken after the yes, so house C goes out without a question. House A is still
      // unsettled and asks in the words for a repeat.
      await tap({ askIfUnheard: 'house C' })
      expect(asked.value).toBeUndefined()
      void tap({ askIfUnheard: 'house A' })
      expect(asked.value).toMatchObject({ options: { confirmText: '再次提交' } })
    })
  })

  // The pending send belongs to a person, told apart by phone. The same person is held back on a
  // new page, while another phone number sends at once and gets the prepared reply.
  it('isn\'t repeated from its page opened anew before the reply, and holds back nobody else there', async () => {
    const tap = () => onPage(() => useSending([])).send(request, terms)
    useStore().setUserInfo({ phone: '13800000001' })
    const answer = slowReply()
    const first = tap()
    expect([await tap(), feedback.toast]).toEqual([undefined, '上次提交还在处理中，请稍候'])
    useStore().setUserInfo({ phone: '13800000002' })
    reply({ status: 's' })
    expect(await tap()).toEqual({ status: 's' })
    answer({ status: 's' })
    await first
  })

  it('repeats without a question what was tried without a network', async () => {
    const tap = () => useSending([]).send(request, { ...terms, once: 'offline' })
    // Offline at the start means that nothing can have reached the server, so no doubt is left to
    // ask about.
    const onLine = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false)
    reply({}, 500)
    await tap()
    onLine.mockRestore()
    reply({ status: 's' })
    expect(await tap()).toEqual({ status: 's' })
  })

  // A caller's own unheard text replaces UNHEARD only when online. Offline the failure is certain,
  // and NETWORK_FAILURE is shown even if such a text was given.
  it.each([
    [true, UNHEARD], [false, NETWORK_FAILURE], [true, '可能已经生效', '可能已经生效'], [false, NETWORK_FAILURE, '可能已经生效'],
  ])('claims a failure only of what had no network to begin with (online: %s, %s)', async (online, said, unheard?: string) => {
    // Only the first read of onLine gets this value, so the state before the request decides and
    // not a later one.
    vi.spyOn(navigator, 'onLine', 'get').mockReturnValueOnce(online)
    reply({}, 500)
    await useSending([]).send(request, { success: { status: 's' }, unheard })
    expect(feedback.toast).toBe(said)
  })

  // The reply also counts as no success, but the refusal text must not overwrite the reason for
  // being signed out.
  it('leaves the message of an ended sign-in in sight', async () => {
    useStore().setAccessToken('token')
    reply({ result_code: 8888 })
    await useSending([]).send(request, terms)
    expect(feedback.toast).toContain('另一地点')
  })

  it('tells who has left of a refusal, but opens nothing', async () => {
    const { send, leave } = inPage(() => useSending([], { notice: '提交中...' }))
    const onRefused = vi.fn()
    const answer = slowReply()
    const sending = send(request, { ...terms, onRefused })
    leave()
    // Leaving takes the loading sign away at once, without waiting for the reply.
    expect(feedback.loading).toBe('')
    answer({ status: 'f' })
    await sending
    // The toast still appears after leaving, but onRefused stays uncalled, since it could open
    // something over another page.
    expect([feedback.toast, onRefused.mock.calls]).toEqual(['被拒', []])
  })

  it('keeps the loading sign of another request', async () => {
    const answer = slowReply()
    const slow = useSending([], { notice: '提交中...' }).send(request, terms)
    reply(GATEWAY_PAGE)
    // This shorter request ends first and may remove only its own sign.
    await useBusy('加载中...').run(request)
    expect(feedback.loading).toBe('提交中...')
    answer({})
    await slow
    expect(feedback.loading).toBe('')
  })
})

describe('a standing', () => {
  /** The server's balance; each answer costs a request. */
  const standing = () => useStanding(async () => accepted(await post<ResultReply<number>>('/balance'), { code: 1000 }).result ?? 0, '失败')
  const spend = () => post<ResultReply<number>>('/spend')
  // Reduces each address to its last part, so a test can compare the order of requests.
  const paths = () => network.mock.calls.map(([address]) => String(address).replace(/^.*\//, ''))

  // Starts with a balance of 100 already loaded, so the first path is always balance and a
  // question after spending is the third request.
  async function wallet() {
    const used = onPage(() => {
      const balance = standing()
      return { balance, ...useSending([balance], { notice: '兑换中...' }) }
    })
    reply({ code: 1000, result: 100 })
    await used.balance.load()
    return used
  }

  it.each([
    ['taken', { code: 1000 }, 200], ['refused', { code: 500, message: '已领完' }, 200], ['lost', {}, 504],
  ])('is asked again after a reply that was %s, and the button waits for it', async (_, body, status) => {
    const { balance, busy, send } = await wallet()
    // Prepared before the slow reply, so spending takes this one and the renewed balance waits for
    // the other.
    network.mockResolvedValueOnce(new Response(JSON.stringify(body), { status }))
    const answer = slowReply()
    void send(spend, { success: { code: 1000 } })
    await vi.waitUntil(() => paths().length === 3)
    // Until the renewal is answered the old 100 stays visible, and busy keeps the button from
    // spending against it.
    expect([balance.content.value, busy.value]).toEqual([100, true])
    answer({ code: 1000, result: 70 })
    await vi.waitUntil(() => !busy.value)
    expect([balance.content.value, paths()]).toEqual([70, ['balance', 'spend', 'balance']])
  })

  it('goes when nobody can tell how it stands', async () => {
    const { balance, busy, send } = await wallet()
    reply({}, 504)
    await send(spend, { success: { code: 1000 } })
    await vi.waitUntil(() => !busy.value)
    // Both requests failed, so 100 may be wrong and is removed rather than shown.
    expect([balance.content.value, balance.failed.value, feedback.toast]).toEqual([undefined, true, UNHEARD])
  })

  it('goes when it takes longer than the button waits, and a late answer brings it back', async () => {
    const { balance, busy, send } = await wallet()
    vi.useFakeTimers()
    reply({ code: 1000 })
    const answer = slowReply()
    await send(spend, { success: { code: 1000 } })
    // Sixteen seconds is longer than the button waits: it is free again, but the balance is gone
    // because the renewal is still open.
    await vi.advanceTimersByTimeAsync(16_000)
    expect([balance.content.value, busy.value]).toEqual([undefined, false])
    answer({ code: 1000, result: 70 })
    // Moving the clock by a millisecond also lets the waiting promises run.
    await vi.advanceTimersByTimeAsync(1)
    expect(balance.content.value).toBe(70)
    vi.useRealTimers()
  })

  it('shows after a lost reply what came of it: then no words warn', async () => {
    const { balance, busy, send } = await wallet()
    network.mockRejectedValueOnce(new TypeError('cut'))
    reply({ code: 1000, result: 70 })
    await send(spend, { success: { code: 1000 } })
    await vi.waitUntil(() => !busy.value)
    // The fresh 70 shows what happened, so the toast only mentions the new query instead of
    // UNHEARD.
    expect([balance.content.value, feedback.toast]).toEqual([70, '没有收到回复，已重新查询'])
  })

  it('stays without a network, and counts as before', async () => {
    const { balance, send } = await wallet()
    vi.spyOn(navigator, 'onLine', 'get').mockReturnValueOnce(false)
    reply({}, 500)
    await send(spend, { success: { code: 1000 } })
    // Nothing was sent, so 100 still holds and no second balance request follows.
    expect([balance.content.value, paths(), feedback.toast]).toEqual([100, ['balance', 'spend'], NETWORK_FAILURE])
  })

  it('isn\'t asked where an accepted reply tells it', async () => {
    const { balance, busy, send } = await wallet()
    reply({ code: 1000, result: 70 })
    // tells writes 70 from the reply itself, which spares the third request and frees the button
    // at once.
    await send(spend, { success: { code: 1000 }, tells: ({ result }) => (balance.content.value = result) })
    expect([balance.content.value, busy.value, paths()]).toEqual([70, false, ['balance', 'spend']])
  })

  it('is asked on every return to its page; a failure then takes only what something sent elsewhere may have changed', async () => {
    const { balance, page } = await wallet()
    const comeBack = async () => {
      page.turn(false)
      page.turn(true)
      await vi.waitUntil(() => balance.failed.value)
    }
    reply({}, 500)
    await comeBack()
    // A failed question on return alone leaves 100 in place and says nothing.
    expect([balance.content.value, feedback.toast]).toEqual([100, ''])
    // Now something was sent that may have changed the balance, so 100 no longer survives a failed
    // question.
    tellSent()
    await vi.waitUntil(() => balance.content.value === undefined)
  })

  // Without a first load there is no content to renew, so neither the return nor the news of a
  // send may cause a request.
  it('isn\'t asked on a return to a page that has never asked for it', async () => {
    const { page } = onPage(standing)
    page.turn(false)
    tellSent()
    page.turn(true)
    expect(network).not.toHaveBeenCalled()
  })

  it('is asked once more when the reply comes to somebody who has returned to its page before', async () => {
    const { balance, page } = await wallet()
    const form = onPage(() => useSending([]))
    const answer = slowReply()
    const sending = form.send(spend, { success: { code: 1000 } })
    // The form ends and the wallet is back in view before the reply, so asking on return alone
    // would come too early to see the spending.
    form.page.end()
    page.turn(true)
    // A Response body can be read only once, so each request gets a new one.
    network.mockImplementation(async () => new Response('{"code":1000,"result":70}'))
    answer({ code: 1000 })
    await sending
    await vi.waitUntil(() => balance.content.value === 70)
  })

  it('may be a list, by its template ref', async () => {
    const list: Standing = { renew: vi.fn(async () => {}) }
    // A template ref is null while its component isn't mounted, so useSending takes functions and
    // must pass over a null.
    const { busy, send } = useSending([() => list, () => null])
    reply({ code: 1000 })
    await send(spend, { success: { code: 1000 } })
    await vi.waitUntil(() => !busy.value)
    expect(list.renew).toHaveBeenCalledOnce()
  })
})
