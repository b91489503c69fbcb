/*
 * Calls the passed and closed handlers of three hosts and compares the messages that reach the
 * native bridge or the mini program, both replaced by one spy.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { hosts } from '@/pages/page_verify/parts/report'

const heard = vi.fn()

beforeEach(() => {
  heard.mockReset()
  Object.assign(window, { _dsbridge: { call: heard } })
  // The added 'back' and 'message' let one spy record the order across both functions.
  window.wx = { miniProgram: { navigateBack: step => heard('back', step), postMessage: message => heard('message', message) } }
})

it.each([
  ['app_android', [['verify', '{"id":"7"}']], [['backToMain', '{"back":"1"}']]],
  ['app_ios', [['verify', '{"id":"7"}']], [['backToMain', '{"back":"1"}']]],
  ['wx_mp', [['back', { delta: 1 }], ['message', { data: { action: 'verify', data: '7' } }]], [['back', { delta: 1 }]]],
])('tells %s in its own way', (from, passed, closed) => {
  hosts[from]!.passed('7')
  expect(heard.mock.calls).toEqual(passed)
  heard.mockReset()
  hosts[from]!.closed()
  expect(heard.mock.calls).toEqual(closed)
})
