/*
 * Checks how entries of the mixed feed become posts and articles.
 */
import { expect, test } from 'vitest'
import { mixedEntries } from '@/pages/page_ugc/parts/feeds/feed-entry'

test('the mixed feed takes the like from the entry, finds video articles and skips other kinds', () => {
  // The first record says 0 but its entry says 1, and the entry wins. Type 3 yields an empty list,
  // which `flatMap` drops. The article's `postTypeCode` is copied to `articleTypeCode`.
  expect([
    { type: 1, isLike: 1, appPostPageVo: { id: 1, isLike: 0 } },
    { type: 3, appPostPageVo: { id: 2 } },
    { type: 2, isLike: 0, appArticlePageVo: { id: 1, postTypeCode: '3' } },
  ].flatMap(mixedEntries)).toEqual([
    { kind: 'post', record: { id: 1, isLike: 1 } },
    { kind: 'article', record: { id: 1, isLike: 0, postTypeCode: '3', articleTypeCode: '3' } },
  ])
})
