/*
 * Checks which origin a framed page names when it posts to its parent.
 */
import { expect, test, vi } from 'vitest'
import { settings } from '@/config/settings'

const own = new URL(settings.baseUrl).origin

test('our page tells the app its address also where a stranger\'s link led to it, and the browser names no ancestors', async () => {
  vi.resetModules()
  // Unlike `vi.mock`, `doMock` is not hoisted and works only on later imports, so the module under
  // test is loaded after it.
  vi.doMock('@/shell/start', () => ({ start: 'web', framed: true }))
  vi.spyOn(document, 'referrer', 'get').mockReturnValue('https://stranger.example/')
  const post = vi.spyOn(window.parent, 'postMessage').mockReturnValue()
  const { tellApp } = await import('@/shell/holder')
  tellApp({ type: 'depth' })
  expect(post).toHaveBeenCalledExactlyOnceWith({ data: { type: 'depth' } }, own)
})
