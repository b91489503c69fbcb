/*
 * Draws all layouts of both modules, once with nothing and once with three lines of text and five
 * motifs.
 */
import { expect, test } from 'vitest'
import * as cutouts from '#demo/core/drawing/cutouts.ts'
import * as grounds from '#demo/core/drawing/grounds.ts'
import { illustrate, type LayoutName } from '#demo/core/drawing/index.ts'

test.each(Object.keys({ ...grounds, ...cutouts }) as LayoutName[])('a %s can be drawn bare and full, and its words stay words', layout => {
  for (const content of [{}, { text: '<b>满&减\n第二行\n第三行', motif: ['dog', 'cat', 'tulip', 'coin', 'egg'] }]) {
    // NaN or undefined would betray a sum done on a missing value; "<b>" or "&减" would be text
    // that was not escaped.
    expect(illustrate('x', { layout, palette: 'festive', ...content })).not.toMatch(/NaN|Infinity|undefined|<b>|&减/)
  }
})
