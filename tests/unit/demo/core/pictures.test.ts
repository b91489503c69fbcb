/*
 * Checks that motif names are verified on declaration, and which palette a picture ends up with.
 */
import { expect, test } from 'vitest'
import { drawing, drawings, picture } from '#demo/core/pictures.ts'

test('a mistyped motif is refused where it is declared, with the names that are like it', () => {
  expect(() => drawing('/images/x.png', { motif: ['dog', 'red-lantern'] })).toThrow(/"red-lantern".*red-paper-lantern/)
})

test('the pictures of a folder take its palette, unless they name their own', () => {
  drawings('/images/test', 'festive', { 'go_btn.png': { text: '抽奖' }, 'done_btn.png': { text: '已领取', palette: 'grey' } })
  // The festive red is found in "go", which names no palette, and not in "done", whose own grey
  // wins over the folder's.
  expect(['go', 'done'].map(name => String(picture(`/public/app/images/test/${name}_btn.png`)?.body).includes('#d5202a'))).toEqual([true, false])
})
