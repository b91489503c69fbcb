/*
 * Checks which entries the share sheet offers, depending on who reads the post and its state.
 */
import { expect, test } from 'vitest'
import { type Entry, sheetOf } from '@/components/share-popup/entries'

const offers = (reader: Parameters<typeof sheetOf>[0], entry: Entry) => sheetOf(reader).entries.includes(entry)

test('only the author deletes a post, also a locked one, which nobody shares any more', () => {
  expect([{ isAuthor: true }, { isAuthor: true, statusCode: '3' }, {}].map(reader => offers(reader, 'remove'))).toEqual([true, true, false])
  // Status 3 takes sharing away even from the author, and 4 from another reader, while removing
  // stays possible for the author under 3.
  expect([{ isAuthor: true }, { isAuthor: true, statusCode: '3' }, { statusCode: '4' }].map(reader => offers(reader, 'wechat'))).toEqual([true, false, false])
})

test('an activity is shared and never reported', () => {
  expect([offers({ isFromActivity: true }, 'copy'), offers({ isFromActivity: true }, 'report'), offers({}, 'report')]).toEqual([true, false, true])
})
