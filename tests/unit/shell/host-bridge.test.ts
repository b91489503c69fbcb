/*
 * Checks how calls reach `_dsbridge`: arguments go as JSON text, and a callback hangs on `window`
 * under the name sent as `_dscbstub`.
 */
import { expect, test, vi } from 'vitest'
import { createHostBridge } from '@/shell/host-bridge'

test('the host app is called as it expects, and calls back by name', () => {
  const host = vi.fn(() => 'secret#30')
  Object.assign(window, { _dsbridge: { call: host } })
  const callback = vi.fn()
  expect(createHostBridge().call('getToken')).toBe('secret#30')
  createHostBridge().call('startVoice', { msg: '开启语音' }, callback)
  expect(host.mock.calls).toEqual([['getToken', '{}'], ['startVoice', '{"msg":"开启语音","_dscbstub":"dscb0"}']])
  expect(window).toHaveProperty('dscb0', callback)
  // The callback may stand second. Its number counts on across bridges: dscb0, then dscb1.
  createHostBridge().call('getCust', callback)
  expect(host).toHaveBeenLastCalledWith('getCust', '{"_dscbstub":"dscb1"}')
})
