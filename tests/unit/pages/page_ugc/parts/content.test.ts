/*
 * Checks how user content is made readable: counts, emoji references, topics and identities.
 */
import { expect, test } from 'vitest'
import { emojiDecode, formatCount, identityOf, topicLabel } from '@/pages/page_ugc/parts/content'

// Counts above 10,000 get one decimal, with halves rounded up. Plain `toFixed` would turn 11,500
// into 1.1, as 1.15 is stored slightly too low.
test.each([[0, '0'], [10_000, '10000'], [10_001, '1.0万'], [11_500, '1.2万'], ['12500', '1.3万']])('the count %s reads %s', (count, shown) => {
  expect(formatCount(count)).toBe(shown)
})

test('only references of nine characters beyond the basic plane become emoji', () => {
  expect(emojiDecode('a&#128054;b&#x1F436;')).toBe('a🐶b🐶')
  // These fail by length or by plane: `&#020320;` has nine characters but lies in the basic plane,
  // `&#0128054;` has ten.
  for (const typed of ['&#20320;', '&#020320;', '&#0128054;', '&#x4F60;']) expect(emojiDecode(typed)).toBe(typed)
})

test('topics get one "#", and an identity needs a badge', () => {
  expect(['春天', '赏花#春天', ''].map(name => topicLabel(name))).toEqual(['#春天', '赏花#春天', ''])
  // The text 'null' counts as no badge, just like an empty one.
  expect(['v.png', 'null', ''].map(signImgV => identityOf({ signImgV, identityDescription: '达人' }))).toEqual(['达人', '', ''])
})
