import { describe, expect, test } from 'vitest'
import { chooseKey, deleteKey, entryOf, keysOf, NEW_ENERGY, switchType } from '@/pages/common/parts/plate/plate'
import { outline, strokeOf } from '@/pages/common/parts/signature/pen'
import { breakLines } from '@/pages/page_visitorAppointment/parts/break-lines'

describe('the pen', () => {
  /** A level stroke from pairs of place and time, oldest first. */
  const stroke = (...touches: number[][]) => touches.map(([x, time]) => ({ x, y: 0, time })).reverse()

  test('the first move draws halfway, and its width goes over in fifths', () => {
    const { samples, width } = strokeOf(stroke([0, 0], [16, 1000]), 1)
    expect(width).toBe(6)
    expect(samples.map(one => [one.x, one.width])).toEqual([[0, 1], [2, 2], [4, 3], [6, 4], [8, 5]])
  })

  test.each([
    ['a flick', stroke([0, 0], [100, 0]), 0.75],
    ['a tap', stroke([5, 0], [5, 80]), 6],
    ['a tap without time', stroke([5, 0], [5, 0]), 0.75],
    ['a pause more than 60 px ago', stroke([0, 0], [10, 900], [50, 920], [90, 940]), 2.25],
  ])('the width after %s', (_, line, width) => expect(strokeOf(line, 1).width).toBe(width))

  test('a piece is a band with round ends', () => {
    expect(outline([{ x: 10, y: 10, width: 2 }, { x: 20, y: 10, width: 9 }, { x: 30, y: 10, width: 4 }]))
      .toBe('M10,9 C20,9 20,8 30,8 C32,8 32,12 30,12 C20,12 20,11 10,11 C9,11 9,9 10,9')
  })
})

describe('the plate keyboard', () => {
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
    const entry = switchType(entryOf('陕A8888学'), NEW_ENERGY)
    expect(entry).toEqual({ cells: [...'陕A8888', '', ''], at: 6 })
    expect(keysOf(entry)).not.toContain('学')
  })
})

test.each([
  ['', []],
  ['一二三四', ['一二三四']],
  ['一二三四五', ['一二三四', '五']],
  ['一二三四，', ['一二三四', '，']],
  ['一二三-+=', ['一二三-+', '=']],
  ['一二三abc', ['一二三', 'abc']],
  ['一二abc三', ['一二abc', '三']],
  ['一\n二\\n三\n', ['一', '二', '三']],
  ['abcdefghij', ['abcdefgh', 'ij']],
  ['abc def ghi', ['abc def ', 'ghi']],
])('the poster breaks %j into lines four characters wide', (text, lines) => expect(breakLines(text, 84)).toEqual(lines))
