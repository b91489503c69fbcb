import { expect, test } from 'vitest'
import { sheetOf } from '@/components/share-popup/entries'

test.each([
  [{ isAuthor: true }, '分享至', 5], [{ isAuthor: true, statusCode: '3' }, '操作', 1], [{}, '分享至', 4], [{ statusCode: '4' }, '分享至', 0],
  [{ isFromActivity: true, statusCode: '4' }, '分享至', 3],
])('the share sheet for %o', (reader, title, entries) => {
  expect([sheetOf(reader).title, sheetOf(reader).entries.length]).toEqual([title, entries])
})
