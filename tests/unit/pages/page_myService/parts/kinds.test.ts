/*
 * Checks for each kind of demand that a page with a null row still counts as full.
 */
import { beforeEach, expect, it } from 'vitest'
import { sentLength } from '@/config/request'
import { kinds } from '@/pages/page_myService/parts/kinds'
import { newNetwork, reply } from '#unit/network.ts'

beforeEach(newNetwork)

it.each(kinds)('a null row doesn\'t end the list of $name before its last page', async ({ list }) => {
  const rows = [null, {}]
  // The rows stand under both names, so a list finds them whichever of the two it reads.
  reply({ data: { dataList: rows }, result_msg: rows })
  expect(sentLength(await list({ startNum: 0, pageSize: 2 }))).toBe(2)
})
