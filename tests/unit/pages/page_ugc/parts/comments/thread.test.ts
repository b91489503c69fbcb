import { expect, test } from 'vitest'
import { sheetOf } from '@/components/share-popup/entries'
import { addAnswer, addPage, expandText, threadOf } from '@/pages/page_ugc/parts/comments/thread'
import { swiperHeight } from '@/pages/page_ugc/parts/detail/swiper-height'
import { checkOption, mayVote } from '@/pages/page_ugc/parts/detail/vote-rules'
import { objectionTo } from '@/pages/page_ugc/parts/reward/reward'
import { readLaunchLink } from '@/utils/links/launch-links'
import { deepLink } from '@/utils/links/shared-page'

const answers = (...ids: number[]) => ids.map(id => ({ id }))

test('a new answer to the comment comes first, and hides none of those that are still to be loaded', () => {
  const thread = threadOf({ id: 1, childCommentCount: 3, replies: answers(2) })
  addAnswer(thread, { id: 9 }, thread.root)
  addPage(thread, answers(9, 2, 3))
  expect(expandText(thread)).toBe('展开更多')
  addPage(thread, answers(4))
  expect(thread.answers).toEqual(answers(9, 2, 3, 4))
  expect(expandText(thread)).toBe('收起所有回复')
})

test('a thread whose answers were deleted meanwhile does not offer more for ever', () => {
  const thread = threadOf({ id: 1, childCommentCount: 5, replies: answers(2) })
  addPage(thread, answers(2, 3))
  expect(expandText(thread)).toBe('收起所有回复')
})

test.each([[750, 1000, 500], [1000, 400, 200], [300, 1200, 580]])('a first picture of %i × %i makes the swiper %i px high', (width, height, px) => {
  expect(swiperHeight(375, { width, height })).toBe(px)
})

test.each([[0, true, true], [1, false, true], [2, true, false], [3, false, false]])('vote for group %i: owner %s, visitor %s', (takePartUserType, ...may) => {
  expect([1, '4'].map(relType => mayVote({ takePartUserType }, relType))).toEqual(may)
})

test('a vote with several choices toggles each', () => {
  expect([2, 3].map(id => checkOption({ votingType: 1 }, [1, 2], id))).toEqual([[1], [1, 2, 3]])
})

test.each([
  [0, '', 50, '请选择'], [0, '0', 50, '范围'], [0, '10000', 20_000, '范围'], [0, '10000', 50, '不足'], [5, '1', 3, '不足'], [0, '50', 50, undefined],
])('a reward of preset %i and "%s" out of %i', (preset, typed, balance, words) => {
  expect(objectionTo({ preset, typed }, balance)).toEqual(words && expect.stringContaining(words))
})

test.each([
  [{ isAuthor: true }, '分享至', 5], [{ isAuthor: true, statusCode: '3' }, '操作', 1], [{}, '分享至', 4], [{ statusCode: '4' }, '分享至', 0],
  [{ isFromActivity: true, statusCode: '4' }, '分享至', 3],
])('the share sheet for %o', (reader, title, entries) => {
  expect([sheetOf(reader).title, sheetOf(reader).entries.length]).toEqual([title, entries])
})

test('the app reads what a preview writes, whatever its values hold', () => {
  const link = deepLink({ shareActivity: '1', id: 'a&b=c?', activityPath: '/page_ugc/ugc_information_detail' })
  expect(readLaunchLink(link)?.target).toMatchObject({ query: { id: 'a&b=c?' } })
})
