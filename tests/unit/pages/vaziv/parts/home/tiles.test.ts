/*
 * An estate of 0 leaves the company alone as owner. Hot areas shrink by 0.92 here: 100 becomes 92
 * and 50 becomes 46.
 */
import { expect, test } from 'vitest'
import { hotBox, tileOwner } from '@/pages/vaziv/parts/home/tiles'

test('tiles are asked for by company and estate, and their hot areas shrink with the picture', () => {
  expect([{ org_id: 31, service_id: 561 }, { org_id: 31, service_id: 0 }, {}].map(tileOwner)).toEqual(['31,561', 31, 0])
  expect(hotBox({ hotLeft: '10', hotTop: 0, hotWidth: 100, hotHeight: 50, initHotWidth: 750 })).toEqual({ left: 9, top: 0, width: 92, height: 46 })
})
