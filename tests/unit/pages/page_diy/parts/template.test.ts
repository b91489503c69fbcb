/*
 * Checks how a page template becomes something to draw: the order of its blocks, the test that a
 * block has all its settings, and the style of the page background.
 */
import { expect, test } from 'vitest'
import { isDrawable, objToArr, pageStyle } from '@/pages/page_diy/parts/template'

test('blocks stand in the order of their numbers', () => {
  const numbers = ['10', '2', '0', '09']
  // An object lists the keys '0', '2' and '10' first and '09' last, since '09' is no integer key.
  // Only sorting by number puts it before '10'.
  expect(objToArr(Object.fromEntries(numbers.map(name => [name, { name }]))).map(({ name }) => name)).toEqual(['0', '2', '09', '10'])
})

const [size, white] = [{ val: 0 }, { item: '#fff' }]
/**
 * A complete block; each row below spoils one setting of it.
 */
const spacer = {
  name: 'blankPage', bgColor: { color: [white, white] },
  bgStyle: {}, mbConfig: size, lrConfig: size, upConfig: size, downConfig: size, heightConfig: size,
}

// Each plain object inherits `constructor`, so a lookup by name that accepted inherited keys would
// take it for a known block.
test.each([
  [{}, true],
  [{ heightConfig: undefined }, false],
  [{ bgColor: { color: [white] } }, false],
  [{ name: 'constructor' }, false],
])('a spacer with %j is drawn: %s', (change, drawn) => {
  expect(isDrawable({ ...spacer, ...change })).toBe(drawn)
})

// The flag must be the number 1: the string '1' gives no colour. `bgTabVal` chooses between one
// fitted picture, a column of repeats and a covering picture. The address is quoted because it
// holds a space and brackets.
test.each([
  [{ isBgColor: '1', isBgPic: 0, bgTabVal: 0 }, { backgroundRepeat: 'no-repeat', backgroundSize: 'contain' }],
  [{ isBgColor: 1, bgTabVal: 1 }, { backgroundColor: 'red', backgroundRepeat: 'repeat-y', backgroundSize: 'contain' }],
  [{ isBgPic: 1, bgTabVal: 2 }, { backgroundImage: 'url("/ground (1).png")', backgroundRepeat: 'no-repeat', backgroundSize: 'cover' }],
])('the background of %j', (template, style) => {
  expect(pageStyle({ colorPicker: 'red', bgPic: '/ground (1).png', ...template })).toEqual(style)
})
