/*
 * Checks a comment thread while answers are added, loaded in pages and deleted by others, and what
 * its expand button says.
 */
import { expect, test } from 'vitest'
import { addAnswer, addPage, expandText, threadOf } from '@/pages/page_ugc/parts/comments/thread'

const answers = (...ids: number[]) => ids.map(id => ({ id }))

test('a new answer to the comment comes first, and hides none of those that are still to be loaded', () => {
  const thread = threadOf({ id: 1, childCommentCount: 3, replies: answers(2) })
  // The answer raises the expected count from 3 to 4.
  addAnswer(thread, { id: 9 }, thread.root)
  // The page repeats 9 and 2, which must not appear twice. That leaves 3 of 4 answers, so there is
  // still more to load.
  addPage(thread, answers(9, 2, 3))
  expect(expandText(thread)).toBe('展开更多')
  addPage(thread, answers(4))
  expect(thread.answers).toEqual(answers(9, 2, 3, 4))
  expect(expandText(thread)).toBe('收起所有回复')
})

test('a thread whose answers were deleted meanwhile does not offer more for ever', () => {
  const thread = threadOf({ id: 1, childCommentCount: 5, replies: answers(2) })
  // Only 2 of the 5 counted answers are there, but this page is shorter than the three above, and
  // that ends the loading.
  addPage(thread, answers(2, 3))
  expect(expandText(thread)).toBe('收起所有回复')
})
