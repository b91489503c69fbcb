/*
 * Feeds empty, mismatched and broken texts to the readers of packed values, which have to answer
 * with something empty instead of throwing.
 */
import { expect, test } from 'vitest'
import { commaList, jsonList, jsonRecord } from '@/utils/text/packed'

test.each([undefined, '', 'null', '[]', '{}', 'a.png'])('%s holds no entries and no fields', text => {
  expect(jsonList(text)).toEqual([])
  expect({ ...jsonRecord(text) }).toEqual({})
})

test.each([[undefined, []], ['', []], ['a.png,,b.png,', ['a.png', 'b.png']]])('the entries of %s', (text, entries) => {
  expect(commaList(text)).toEqual(entries)
})
