/*
 * Checks that status tabs are sorted by number, not as text, behind an empty tab that is left out
 * when the map brings its own '-1'.
 */
import { expect, test } from 'vitest'
import { statusTabs } from '@/pages/page_orderForm/parts/orders'

test.each<[Record<string, string>, string[]]>([
  [{ 3: 'c', 1: 'a', 10: 'z' }, ['', '1', '3', '10']],
  [{ 0: 'a', '-1': 'all' }, ['-1', '0']],
  [{}, ['']],
])('the status tabs of %j', (statusMap, types) => expect(statusTabs(statusMap).map(({ type }) => type)).toEqual(types))
