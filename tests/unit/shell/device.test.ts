/*
 * Checks what the user agent and the touch points tell about the device. Each row clears the
 * module cache and stubs `navigator` before it imports the module; otherwise the facts of the
 * first row would be reused.
 */
import { afterEach, expect, test, vi } from 'vitest'

afterEach(() => vi.unstubAllGlobals())

// The last two rows share one user agent: five touch points make it an iPad, none a computer.
test.each([
  ['Linux; Android 14; Pixel 8 Build/UD1A; wv', 5, { platform: 'android', model: 'Pixel 8', system: 'Android 14' }],
  ['iPhone; CPU iPhone OS 17_5 like Mac OS X', 5, { platform: 'ios', model: 'iPhone', system: 'iOS 17.5' }],
  ['iPad; CPU OS 17_5 like Mac OS X', 5, { platform: 'ios', model: 'iPad', system: 'iOS 17.5' }],
  ['Macintosh; Intel Mac OS X 10_15_7', 5, { platform: 'ios', model: 'iPad', system: 'iOS', deviceType: 'phone' }],
  ['Macintosh; Intel Mac OS X 10_15_7', 0, { platform: 'web', model: '', deviceType: 'pc' }],
])('"%s" with %i touch points is known', async (system, maxTouchPoints, facts) => {
  vi.resetModules()
  vi.stubGlobal('navigator', { userAgent: `Mozilla/5.0 (${system}) AppleWebKit/605.1.15`, maxTouchPoints, platform: 'MacIntel' })
  expect((await import('@/shell/device')).device).toMatchObject(facts)
})
