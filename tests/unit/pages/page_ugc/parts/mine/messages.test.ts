/*
 * Checks where a comment message leads and which source it reports, both chosen by the message
 * type and the kind of content.
 */
import { expect, test, vi } from 'vitest'
import { commentSourceOf, openCommentMessage } from '@/pages/page_ugc/parts/mine/messages'
import { navigateTo } from '@/shell/navigation'

// The mock keeps pages from opening and records each call instead.
vi.mock('@/shell/navigation')

// Content of kind 3 opens the video page for posts and articles alike, told apart by `source` 1 or
// 0. Type 5 has neither page nor source, so nothing may open.
test.each([
  { type: 1, postTypeCode: '4', source: 3, route: 'ugc_dynamic_detail', keys: { type: '4' } },
  { type: '1', postTypeCode: '3', source: 2, route: 'ugc_video_detail/video', keys: { type: '3', source: 1 } },
  { type: 2, postTypeCode: '3', source: 1, route: 'ugc_video_detail/video', keys: { source: 0 } },
  { type: 2, postTypeCode: '2', source: 1, route: 'ugc_information_detail', keys: {} },
  { type: 5, postTypeCode: '2' },
])('a message of type $type about a content of kind $postTypeCode', ({ source, route, keys, ...kind }) => {
  const message = { id: 7, articleId: 3, commentContent: '好', ...kind }
  // The rows share one mock, so calls of the row before would be counted again.
  vi.mocked(navigateTo).mockClear()
  openCommentMessage(message)
  // The message id is sent twice, as `operateId` and `commentId`, while `id` is that of the
  // content.
  const query = { id: 3, ...keys, operateTarget: '1', operateId: 7, viewSource: 1, commentId: 7 }
  expect(vi.mocked(navigateTo).mock.calls).toEqual(route ? [[`/page_ugc/${route}`, query]] : [])
  expect(commentSourceOf(message)).toBe(source)
})
