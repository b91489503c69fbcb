/*
 * A single record fills both the tab and the shop title; everything else comes out empty or false,
 * not undefined.
 */
import { expect, test } from 'vitest'
import { homeMenuOf } from '@/pages/vaziv/parts/home/menu'

test('a menu without buttons and areas still gives its tabs', () => {
  const menu = homeMenuOf([{ privilegeId: 1, privilegeCode: 'home_purchase', privilegeName: '好物' }])
  expect(menu).toEqual({ tabs: ['好物'], shopTitle: '好物', travelTitle: '', pictures: {}, icons: [], hasTiles: false, hasGoods: false })
})
