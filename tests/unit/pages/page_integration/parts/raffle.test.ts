/*
 * Checks the strip of cards that a raffle runs through.
 */
import { expect, test } from 'vitest'
import { stripOf } from '@/pages/page_integration/parts/raffle'

// Prizes of type 6 drop out, a short pool is repeated up to three cards, and the first three
// follow again at the end: AB becomes ABA, then ABAABA.
test.each([['-', ''], ['A-', 'AAAAAA'], ['AB', 'ABAABA'], ['AB-CDE', 'ABCDEABC']])('the pool %s runs as "%s"', (pool, strip) => {
  const prizes = [...pool].map(prizeName => ({ prizeName, prizeType: prizeName === '-' ? 6 : 1 }))
  expect(stripOf(prizes).map(card => card.prizeName).join('')).toBe(strip)
})
