import { expect, test, vi } from 'vitest'
import { ref } from 'vue'
import { isShort } from '@/utils/requests/short'

test.each<{ when: string, known?: number, now?: number, short: boolean, asks: number }>([
  { when: 'there is enough', known: 2, short: false, asks: 0 },
  { when: 'nobody knows', short: false, asks: 0 },
  { when: 'there is still too little', known: 1, now: 1, short: true, asks: 1 },
  { when: 'an order has brought more', known: 1, now: 2, short: false, asks: 1 },
  { when: 'nobody can be asked', known: 1, short: false, asks: 1 },
])('a price of 2 where $when', async ({ known, now, short, asks }) => {
  const content = ref(known)
  const renew = vi.fn(async () => {
    content.value = now ?? content.value
    return now
  })
  expect(await isShort({ content, renew }, '2')).toBe(short)
  expect(renew).toHaveBeenCalledTimes(asks)
})
