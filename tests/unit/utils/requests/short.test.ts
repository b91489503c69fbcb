import { expect, test, vi } from 'vitest'
import { ref } from 'vue'
import { feedback } from '@/shell/feedback'
import { navigateBack, navigateTo, reLaunch, useRoutes } from '@/shell/navigation'
import { isShort } from '@/utils/requests/short'

// With a price of 2 and 1 known, a renewal to 2 is enough. An unknown amount, or a renewal without
// an answer, doesn't count as short.
test.each<{ when: string, known?: number, now?: number, short: boolean, asks: number }>([
  { when: 'there is enough', known: 2, short: false, asks: 0 },
  { when: 'nobody knows', short: false, asks: 0 },
  { when: 'there is still too little', known: 1, now: 1, short: true, asks: 1 },
  { when: 'an order has brought more', known: 1, now: 2, short: false, asks: 1 },
  { when: 'nobody can be asked', known: 1, short: false, asks: 1 },
])('a price of 2 where $when', async ({ known, now, short, asks }) => {
  const content = ref(known)
  const renew = vi.fn(async () => {
    // An undefined now leaves the content alone and is returned as no answer.
    content.value = now ?? content.value
    return now
  })
  expect(await isShort({ content, renew }, '2')).toBe(short)
  expect(renew).toHaveBeenCalledTimes(asks)
})

test('whoever leaves meanwhile is free, and draws nothing', async () => {
  useRoutes(new Map(['hall', 'game'].map(route => [route, { title: '' }])))
  reLaunch('/hall' as never)
  navigateTo('/game' as never)
  let tell!: (came: boolean) => void
  const asked = isShort({ content: ref(0), renew: () => new Promise(resolve => (tell = resolve)) })
  expect(feedback.loading).toBe('加载中')
  navigateBack()
  expect(feedback.loading).toBe('')
  tell(false)
  // After leaving, the promise never settles, so code awaiting it can't go on; the race against a
  // timer makes that visible.
  expect(await Promise.race([asked, new Promise(resolve => setTimeout(resolve, 0, 'no answer'))])).toBe('no answer')
})
