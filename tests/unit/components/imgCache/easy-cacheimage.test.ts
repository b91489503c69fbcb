/*
 * Shows a cached image over an in-memory cache and a mocked network, and checks which answers are
 * kept and what happens to a copy that is no picture. The map of kept answers is shared by all
 * tests and emptied before each.
 */
import { createApp, h } from 'vue'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import CachedImage from '@/components/imgCache/easy-cacheimage.vue'
import { network, newNetwork } from '#unit/network.ts'

const address = 'https://img.example/banner.png?v=1'
/**
 * Copies are kept under the address without its query.
 */
const key = 'https://img.example/banner.png'
const kept = new Map<string, Response>()

beforeEach(() => {
  vi.useFakeTimers()
  newNetwork()
  kept.clear()
  const store = {
    // The body of a Response can be read only once, so a clone is handed out and the kept one
    // stays readable.
    match: async (name: string) => kept.get(name)?.clone(),
    put: async (name: string, copy: Response) => void kept.set(name, copy),
    delete: async (name: string) => kept.delete(name),
  }
  vi.stubGlobal('caches', { open: async () => store })
})

afterEach(() => vi.useRealTimers())

async function show() {
  document.body.innerHTML = '<div id="app"></div>'
  createApp({ render: () => h(CachedImage, { imageSrc: address }) }).mount('#app')
  await vi.advanceTimersByTimeAsync(1000)
  return document.querySelector('img')!
}

test.each([[200, [key]], [404, []]])('an answer %i keeps %j', async (status, keys) => {
  network.mockResolvedValueOnce(new Response('…', { status }))
  expect((await show()).src).toBe(address)
  expect([...kept.keys()]).toEqual(keys)
})

test('a copy that can\'t be shown gives way to the picture itself', async () => {
  kept.set(key, new Response('<p>维护中</p>'))
  const picture = await show()
  expect(picture.src).toMatch(/^blob:/)
  picture.dispatchEvent(new Event('error'))
  await vi.advanceTimersByTimeAsync(0)
  // The bad copy is deleted too, otherwise it would fail again at the next showing.
  expect([picture.src, kept.size]).toEqual([address, 0])
})
