/*
 * Checks how the result of a verification reaches the host that opened the page, and how the
 * operator's captcha reacts to failure and success. Both hosts and widget are replaced by stubs,
 * and one mock collects what they are told.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { createApp } from 'vue'
import OperatorCaptcha from '@/pages/page_verify/parts/operator-captcha.vue'
import { hosts } from '@/pages/page_verify/parts/report'

/**
 * One mock for bridge and mini program keeps their calls in a single order.
 */
const heard = vi.fn()

// The hosts look for their bridge on `window`, so it is put there before they are used.
beforeEach(() => {
  heard.mockReset()
  Object.assign(window, { _dsbridge: { call: heard } })
  window.wx = { miniProgram: { navigateBack: step => heard('back', step), postMessage: message => heard('message', message) } }
})

// The apps get JSON text over the bridge. The mini program gets an object, and the step back is
// called before the message is posted.
it.each([
  ['app_android', [['verify', '{"id":"7"}']], [['backToMain', '{"back":"1"}']]],
  ['app_ios', [['verify', '{"id":"7"}']], [['backToMain', '{"back":"1"}']]],
  ['wx_mp', [['back', { delta: 1 }], ['message', { data: { action: 'verify', data: '7' } }]], [['back', { delta: 1 }]]],
])('tells %s in its own way', (from, passed, closed) => {
  hosts[from]!.passed('7')
  expect(heard.mock.calls).toEqual(passed)
  // Without this, the calls of `passed` would be counted for `closed` too.
  heard.mockReset()
  hosts[from]!.closed()
  expect(heard.mock.calls).toEqual(closed)
})

it('shows another puzzle of the operator\'s captcha after a failure, and closes it with the id of a passed one', () => {
  const widget = { reload: vi.fn(), close: vi.fn() }
  // The stub takes the place of the operator's script and hands back a widget whose calls can be
  // counted.
  const create = window.createCaptcha = vi.fn<NonNullable<typeof window.createCaptcha>>(() => widget)
  createApp(OperatorCaptcha, { logo: 'logo.png', onPassed: heard }).mount(document.createElement('div'))
  // Mounting creates the captcha at once, so its options, with the callbacks used below, can be
  // read here.
  const [options] = create.mock.calls[0]
  expect(options).toMatchObject({ logo: 'logo.png', checkUrl: expect.stringMatching(/captchaCheck$/), element: expect.any(HTMLElement) })

  // A failure only loads a new puzzle; the widget has to stay open for the next try.
  options.failed()
  expect([widget.reload.mock.calls.length, widget.close.mock.calls.length]).toEqual([1, 0])
  // The component passes on the bare id, not the object it got from the widget.
  options.passed({ id: '7' })
  expect([widget.close.mock.calls.length, heard.mock.calls]).toEqual([1, [['7']]])
})
