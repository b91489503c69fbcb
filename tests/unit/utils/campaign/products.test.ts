/*
 * Checks that modules are sorted into lists by name: of the two called 禾品买买 the price 4 replaces
 * 1, and 其他 is left out.
 */
import { expect, test } from 'vitest'
import { screening } from '@/utils/campaign/products'

test('the waterfall takes modules by name, the later of two', () => {
  const module = (name: string, price: number) => ({ activitySubjectModuleConfigName: name, subjectProductConfigList: [{ price }] })
  expect(screening([module('禾品买买', 1), module('其他', 2), module('禾邻旅行', 3), module('禾品买买', 4)]))
    .toEqual({ hpmmList: [{ price: 4 }], hllxList: [{ price: 3 }] })
})
