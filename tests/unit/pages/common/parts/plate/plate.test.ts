/*
 * Follows a plate entry through typing, deleting and a change of type; each step returns an entry
 * that the next one takes.
 */
import { describe, expect, test } from 'vitest'
import { chooseKey, deleteKey, entryOf, keysOf, NEW_ENERGY, switchType } from '@/pages/common/parts/plate/plate'

describe('the plate keyboard', () => {
  // The count is of distinct keys: 24 letters, then 34 with the digits, and 39 with five closing
  // words in the seventh cell. The eight-cell plate gets no such words.
  test.each([
    ['', 31, '京'], ['陕', 24, 'Z'], ['陕A', 34, '0'], ['陕A8888', 39, '挂'], ['陕AD88888', 34, '8'],
  ])('after "%s" it offers %i keys', (plate, count, key) => {
    const keys = keysOf(entryOf(plate))
    expect(new Set(keys).size).toBe(count)
    expect(keys).toContain(key)
  })

  test('a key in the last cell replaces it; deleting empties the cell, then the one before', () => {
    const full = chooseKey(entryOf('陕A88888'), '学')
    expect(full).toEqual(entryOf('陕A8888学'))
    expect(deleteKey(full)).toEqual(entryOf('陕A8888'))
    expect(deleteKey(deleteKey(full))).toEqual(entryOf('陕A888'))
    expect(deleteKey(entryOf(''))).toEqual(entryOf(''))
  })

  test('a new-energy plate takes no last word along', () => {
    // Six cells keep their text, 学 is dropped, and the cursor stands on the first of two empty
    // cells.
    const entry = switchType(entryOf('陕A8888学'), NEW_ENERGY)
    expect(entry).toEqual({ cells: [...'陕A8888', '', ''], at: 6 })
    expect(keysOf(entry)).not.toContain('学')
  })
})
