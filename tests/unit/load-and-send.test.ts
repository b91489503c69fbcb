/*
 * Follows a request from post through the verdict functions up to useBusy, which sends, and
 * useLoaded, which loads. A test sets the network's reply, runs the action, and then reads the
 * returned value, the toast and the loading sign. Replies can be held back, so that leaving the
 * page or asking again happens while an answer is still due.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import type { ResultReply, StatusReply } from '@/api/replies'
import { post } from '@/config/request'
import { accepted, Refusal, rowsOf, succeeded } from '@/config/verdict'
import { feedback } from '@/shell/feedback'
import { useStore } from '@/store'
import { useBusy } from '@/utils/requests/busy'
import { useLoaded } from '@/utils/requests/use-loaded'
import { network, newNetwork, reply } from './network'

beforeEach(newNetwork)

const GATEWAY_PAGE = '<!DOCTYPE html PUBLIC "-//W3C//DTD XHTML 1.0 Transitional//EN">'

/** Holds the next request back; the returned function answers it. */
function slowReply() {
  // A promise runs its callback at once, so answer is set before the function returns. Only the
  // next request is held; later ones get their reply as usual.
  let answer!: (response: Response) => void
  network.mockReturnValueOnce(new Promise(resolve => (answer = resolve)))
  return (body: unknown) => answer(new Response(JSON.stringify(body)))
}

/**
 * The effect scope plays the page: leave stops it, which runs the clean-up registered inside.
 */
function inPage<Used>(use: () => Used) {
  const scope = effectScope()
  return { ...scope.run(use)!, leave: () => scope.stop() }
}

describe('a verdict', () => {
  // The value may be a number or its string, but not a list around it, and the field must be the
  // one asked for.
  it.each([
    [{ code: 1000 }, true], [{ code: '1000' }, true],
    [{ code: 0 }, false], [{ code: 200 }, false], [{ code: [1000] }, false], [{ result_code: 1000 }, false], [{}, false],
    ['1000', false], [undefined, false],
  ])('on %j is %s', (body, verdict) => {
    expect(succeeded(body as ResultReply, { code: 1000 })).toBe(verdict)
  })

  it('can name no other field than the reply\'s own', () => {
    const body: ResultReply<string> = { code: 1000, result: 'x' }
    // @ts-expect-error another family's field
    expect(succeeded(body, { status: 's' })).toBe(false)
    // @ts-expect-error the payload
    expect(succeeded(body, { result: 'success' })).toBe(false)
  })

  it('takes a look-up without a list as empty, unless it turns the request down', () => {
    expect([rowsOf({ data: { dataList: [1] } }), rowsOf({ dataList: [2] }), rowsOf({ data: {} }), rowsOf({})]).toEqual([[1], [2], [], []])
    for (const empty of [{ status: 'success' }, { result_code: '1000', result_msg: '成功' }]) expect(rowsOf(empty as object)).toEqual([])
    // A reply with nothing but a message such as "系统繁忙" is a refusal, not an empty list.
    for (const refused of [{ msg: '系统繁忙' }, { code: 500, message: '系统繁忙' }, { result_code: '9999' }, { status: 'f', data: {} }])
      expect(() => rowsOf(refused as object)).toThrow(Refusal)
    for (const unread of [undefined, '系统繁忙']) expect(() => rowsOf(unread as undefined)).toThrow()
  })
})

describe('sending', () => {
  const request = () => post<StatusReply>('/x')
  // "failure" is said when no usable reply came, "refusal" when a reply declines without a message
  // of its own.
  const terms = { success: { status: 's' }, failure: '失败', refusal: '被拒' }

  // The columns are the reply, the toast and the HTTP status. A code of 1000 does not help here,
  // as the terms ask for status "s"; and that very body still fails when it comes with a 500.
  it.each<[unknown, string, number?]>([
    [{ status: 'f', msg: '已验收' }, '已验收'], [{ msg: '系统繁忙' }, '系统繁忙'], [{}, '被拒'], [{ code: 1000 }, '被拒'],
    ['<h1>系统维护中</h1>', '失败'], [GATEWAY_PAGE, '失败'], [{ status: 's' }, '失败', 500],
  ])('takes %j for no success, and says %s', async (body, said, status) => {
    reply(body, status)
    expect([await useBusy().send(request, terms), feedback.toast]).toEqual([undefined, said])
  })

  it('sends one at a time, and with `once` never after a success', async () => {
    const { send } = useBusy()
    const tap = () => send(request, { ...terms, once: true })
    // This tap gets no success, so "once" does not lock and the next tap may still send.
    await tap()
    reply({ status: 's' })
    // Of two taps at the same time the second is dropped, and the last one is stopped by the
    // success before it. With the first tap that makes two requests.
    expect([...await Promise.all([tap(), tap()]), await tap()]).toEqual([{ status: 's' }, undefined, undefined])
    expect(network).toHaveBeenCalledTimes(2)
  })

  it('leaves the message of an ended sign-in in sight', async () => {
    useStore().setAccessToken('token')
    reply({ result_code: 8888 })
    await useBusy().send(request, terms)
    // The general "被拒" must not replace the message that tells why the sign-in ended.
    expect(feedback.toast).toContain('另一地点')
  })

  it('tells who has left of a refusal, but opens nothing', async () => {
    const { send, leave } = inPage(() => useBusy('提交中...'))
    const onRefused = vi.fn()
    const answer = slowReply()
    const sending = send(request, { ...terms, onRefused })
    // Leaves before the answer comes. The loading sign goes at once; the refusal is still told,
    // but onRefused is not called.
    leave()
    expect(feedback.loading).toBe('')
    answer({ status: 'f' })
    await sending
    expect([feedback.toast, onRefused.mock.calls]).toEqual(['被拒', []])
  })

  it('keeps the loading sign of another request', async () => {
    const answer = slowReply()
    const slow = useBusy('提交中...').send(request, terms)
    reply(GATEWAY_PAGE)
    // Starts and ends while the slow request is waiting. Its end must not take away the sign that
    // belongs to the other.
    await useBusy('加载中...').send(request, terms)
    expect(feedback.loading).toBe('提交中...')
    answer({})
    await slow
    expect(feedback.loading).toBe('')
  })
})

describe('loading', () => {
  // accepted throws when the code is not 1000, which is how a refusal reaches useLoaded as a
  // failure.
  const loaded = () => inPage(() => useLoaded(async () => accepted(await post<ResultReply>('/x'), { code: 1000 }).result, '失败'))

  // An accepted reply whose result is null counts as failed too, but without a toast. A refusal
  // shows its own message, and an unreadable reply the general one.
  it.each([
    [{ code: 1000, result: null }, ''], [{ code: 1001, message: '已下架' }, '已下架'], ['维护中', '失败'], [GATEWAY_PAGE, '失败'],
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
    const answer = slowReply()
    // The older question is still open when reload asks again. load leaves "first" in place
    // meanwhile, whereas reload empties the content at once.
    const older = load()
    expect(content.value).toBe('first')
    reply({ code: 1000, result: 'newest' })
    const newer = reload()
    expect(content.value).toBeUndefined()
    await newer
    // The older answer arrives last and must be dropped, or it would overwrite "newest".
    answer({ code: 1000, result: 'older' })
    await older
    expect(content.value).toBe('newest')
  })

  it('says nothing after its page has ended', async () => {
    const { load, leave } = loaded()
    reply('维护中')
    const loading = load()
    // The page ends while the request is under way, so the failure that follows has nobody to
    // tell.
    leave()
    await loading
    expect(feedback.toast).toBe('')
  })
})
