import { beforeEach, describe, expect, it, vi } from 'vitest'
import type { ResultReply, StatusReply } from '@/api/replies'
import { post } from '@/config/request'
import { accepted } from '@/config/verdict'
import { asked, feedback } from '@/shell/feedback'
import { useStore } from '@/store'
import { UNHEARD, useBusy, useSending } from '@/utils/requests/busy'
import { NETWORK_FAILURE } from '@/utils/requests/failure'
import { type Standing, useStanding } from '@/utils/requests/use-loaded'
import { inPage, onPage } from '#unit/in-page.ts'
import { GATEWAY_PAGE, network, newNetwork, reply, slowReply } from '#unit/network.ts'

beforeEach(newNetwork)

describe('sending', () => {
  const request = () => post<StatusReply>('/x')
  const terms = { success: { status: 's' }, failure: '失败', refusal: '被拒' }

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
    expect(feedback.toast).toBe('操作失败')
  })

  it('sends one at a time, and with `once` asks before the same fields go out again', async () => {
    const { send } = useSending([])
    const tap = (text: string) => send(request, { ...terms, once: { text } })
    await tap('a')
    reply({ status: 's' })
    expect(await Promise.all([tap('a'), tap('a')])).toEqual([{ status: 's' }, undefined])
    const again = tap('a')
    asked.value?.answer(false as never)
    expect([await again, network.mock.calls.length]).toEqual([undefined, 2])
    await tap('b')
    expect(network).toHaveBeenCalledTimes(3)
  })

  it('with `once` also asks before it repeats what may have been taken, in the form opened again after a new sign-in too', async () => {
    const tap = () => useSending([]).send(request, { ...terms, once: { text: 'a', token: useStore().accessToken } })
    useStore().$patch({ accessToken: 'first', userInfo: { phone: '1' } })
    reply({}, 500)
    await tap()
    useStore().setAccessToken('second')
    reply({ status: 's' })
    const again = tap()
    asked.value?.answer(true as never)
    expect([await again, network.mock.calls.length]).toEqual([{ status: 's' }, 2])
  })

  it('asks before a comment is repeated only where the reply to the first was lost', async () => {
    const { send } = useSending([])
    const comment = () => send(request, { ...terms, once: '写得真好', mayRepeat: true })
    for (const accepted of [{ status: 's' }, { status: 's' }]) {
      reply(accepted)
      expect(await comment()).toEqual(accepted)
    }
    reply({}, 500)
    await comment()
    void comment()
    expect([asked.value?.kind, network.mock.calls.length]).toEqual(['modal', 3])
  })

  it('repeats without a question what was tried without a network', async () => {
    const tap = () => useSending([]).send(request, { ...terms, once: 'offline' })
    const onLine = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false)
    reply({}, 500)
    await tap()
    onLine.mockRestore()
    reply({ status: 's' })
    expect(await tap()).toEqual({ status: 's' })
  })

  it.each([[true, UNHEARD], [false, NETWORK_FAILURE]])('claims a failure only of what had no network to begin with (online: %s)', async (online, said) => {
    vi.spyOn(navigator, 'onLine', 'get').mockReturnValueOnce(online)
    reply({}, 500)
    await useSending([]).send(request, { success: { status: 's' } })
    expect(feedback.toast).toBe(said)
  })

  it('leaves the message of an ended sign-in in sight', async () => {
    useStore().setAccessToken('token')
    reply({ result_code: 8888 })
    await useSending([]).send(request, terms)
    expect(feedback.toast).toContain('另一地点')
  })

  it('tells who has left of a refusal, but opens nothing', async () => {
    const { send, leave } = inPage(() => useSending([], '提交中...'))
    const onRefused = vi.fn()
    const answer = slowReply()
    const sending = send(request, { ...terms, onRefused })
    leave()
    expect(feedback.loading).toBe('')
    answer({ status: 'f' })
    await sending
    expect([feedback.toast, onRefused.mock.calls]).toEqual(['被拒', []])
  })

  it('keeps the loading sign of another request', async () => {
    const answer = slowReply()
    const slow = useSending([], '提交中...').send(request, terms)
    reply(GATEWAY_PAGE)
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
  const paths = () => network.mock.calls.map(([address]) => String(address).replace(/^.*\//, ''))

  async function wallet() {
    const used = onPage(() => {
      const balance = standing()
      return { balance, ...useSending([balance], '兑换中...') }
    })
    reply({ code: 1000, result: 100 })
    await used.balance.load()
    return used
  }

  it.each([
    ['taken', { code: 1000 }, 200], ['refused', { code: 500, message: '已领完' }, 200], ['lost', {}, 504],
  ])('is asked again after a reply that was %s, and the button waits for it', async (_, body, status) => {
    const { balance, busy, send } = await wallet()
    network.mockResolvedValueOnce(new Response(JSON.stringify(body), { status }))
    const answer = slowReply()
    await send(spend, { success: { code: 1000 } })
    expect([balance.content.value, busy.value, feedback.loading]).toEqual([100, true, ''])
    answer({ code: 1000, result: 70 })
    await vi.waitUntil(() => !busy.value)
    expect([balance.content.value, paths()]).toEqual([70, ['balance', 'spend', 'balance']])
  })

  it('goes when nobody can tell how it stands, and nothing is sent until that is known', async () => {
    const { balance, busy, send } = await wallet()
    const tap = () => send(spend, { success: { code: 1000 } })
    reply({}, 504)
    await tap()
    await vi.waitUntil(() => !busy.value)
    expect([balance.content.value, balance.failed.value]).toEqual([undefined, true])
    reply({ code: 1000, result: 70 })
    await tap()
    expect([balance.content.value, feedback.toast]).toEqual([70, '数据已更新，请核对后再操作'])
    expect(paths().filter(path => path === 'spend')).toHaveLength(1)
  })

  it('isn\'t asked where an accepted reply tells it', async () => {
    const { balance, busy, send } = await wallet()
    reply({ code: 1000, result: 70 })
    await send(spend, { success: { code: 1000 }, tells: ({ result }) => (balance.content.value = result) })
    expect([balance.content.value, busy.value, paths()]).toEqual([70, false, ['balance', 'spend']])
  })

  it('is asked on every return to its page; a failure then leaves what nothing can have changed', async () => {
    const { balance, page } = await wallet()
    reply({}, 500)
    page.turn(false)
    page.turn(true)
    await vi.waitUntil(() => balance.failed.value)
    expect([balance.content.value, balance.known.value, feedback.toast]).toEqual([100, false, ''])
  })

  it('isn\'t asked on a return to a page that has never asked for it', async () => {
    const { page } = onPage(standing)
    page.turn(false)
    page.turn(true)
    expect(network).not.toHaveBeenCalled()
  })

  it('is asked once more when the reply comes to somebody who has returned to its page before', async () => {
    const { balance } = await wallet()
    const form = onPage(() => useSending([]))
    const answer = slowReply()
    const sending = form.send(spend, { success: { code: 1000 } })
    form.page.end()
    network.mockImplementation(async () => new Response('{"code":1000,"result":70}'))
    answer({ code: 1000 })
    await sending
    await vi.waitUntil(() => balance.content.value === 70)
  })

  it('takes one decision at a time, also from whoever leaves its page before the reply and opens it again', async () => {
    const [first, other] = [await wallet(), await wallet()]
    const tap = ({ send }: typeof first) => send(spend, { success: { code: 1000 } })
    const answer = slowReply()
    const earlier = tap(first)
    await vi.waitUntil(() => paths().includes('spend'))
    first.page.end()
    const later = tap(other)
    network.mockImplementation(async () => new Response('{"code":1000,"result":70}'))
    answer({ code: 1000 })
    expect([await earlier, await later]).toEqual([{ code: 1000 }, undefined])
    expect([other.balance.content.value, other.busy.value, feedback.toast]).toEqual([70, false, '数据已更新，请核对后再操作'])
    expect(await tap(other)).toBeTruthy()
    expect(paths().filter(path => path === 'spend')).toHaveLength(2)
  })

  it('holds the back key until the reply, for ten seconds at most', async () => {
    const { send, page } = await wallet()
    vi.useFakeTimers()
    const answer = slowReply()
    const sending = send(spend, { success: { code: 1000 } })
    await vi.advanceTimersByTimeAsync(9000)
    expect([page.run('backPress', { from: 'backbutton' }), page.run('backPress', { from: 'navigateBack' })]).toEqual([true, false])
    await vi.advanceTimersByTimeAsync(2000)
    expect(page.run('backPress', { from: 'backbutton' })).toBe(false)
    answer({ code: 1000 })
    await sending
    vi.useRealTimers()
  })

  it('may be a list, by its template ref', async () => {
    const list: Standing = { known: true, loading: false, renew: vi.fn(async () => {}) }
    const { busy, send } = useSending([() => list, () => null])
    reply({ code: 1000 })
    await send(spend, { success: { code: 1000 } })
    await vi.waitUntil(() => !busy.value)
    expect(list.renew).toHaveBeenCalledOnce()
  })

  it('is asked on the return to a page that was covered before its code had come', () => {
    onPage(() => {
      const balance = standing()
      void balance.load()
      return balance
    })
    expect(network).toHaveBeenCalledTimes(2)
  })
})
