/*
 * Checks that a request whose path is only assumed is refused with a toast, without touching the
 * network, until settings give it a path.
 */
import { beforeEach, expect, test } from 'vitest'
import { assumed } from '@/api/assumed_api'
import { settings } from '@/config/settings'
import { feedback } from '@/shell/feedback'
import { sendStep } from '@/utils/requests/busy'
import { network, newNetwork, reply } from '#unit/network.ts'

beforeEach(newNetwork)

test('an assumed request is sent only once its path is set', async () => {
  const request = assumed<{ code?: number }>('example' as never)
  const send = () => sendStep(() => request({ id: 7 }), { success: { code: 1000 }, failure: '提交失败' })

  expect(await send()).toBeUndefined()
  expect(feedback.toast).toBe('暂不支持此功能')
  expect(network).not.toHaveBeenCalled()

  // The request function made earlier is used again, so the path must be looked up at each call,
  // not when the function is made.
  settings.assumedPaths.example = '/example/decide'
  reply({ code: 1000 })
  expect(await send()).toEqual({ code: 1000 })
  expect(network.mock.calls).toMatchObject([[`${settings.baseUrl}/example/decide`, { method: 'POST', body: '{"id":7}' }]])
})
