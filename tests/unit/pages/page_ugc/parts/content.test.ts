import { expect, test } from 'vitest'
import { deadlineOf, stateOf } from '@/components/activity-card/activity'
import { emojiDecode, formatCount, identityOf, topicLabel } from '@/pages/page_ugc/parts/content'
import { mixedEntries } from '@/pages/page_ugc/parts/feeds/feed-entry'
import { allowsPosting, permissionConfigOf } from '@/utils/community/switches'

test.each([[0, '0'], [10_000, '10000'], [10_001, '1.0万'], [11_500, '1.2万'], ['12500', '1.3万']])('the count %s reads %s', (count, shown) => {
  expect(formatCount(count)).toBe(shown)
})

test('only references of nine characters beyond the basic plane become emoji', () => {
  expect(emojiDecode('a&#128054;b&#x1F436;')).toBe('a🐶b🐶')
  for (const typed of ['&#20320;', '&#020320;', '&#0128054;', '&#x4F60;']) expect(emojiDecode(typed)).toBe(typed)
})

test('topics get one "#", and an identity needs a badge', () => {
  expect(['春天', '赏花#春天', ''].map(name => topicLabel(name))).toEqual(['#春天', '赏花#春天', ''])
  expect(['v.png', 'null', ''].map(signImgV => identityOf({ signImgV, identityDescription: '达人' }))).toEqual(['达人', '', ''])
})

test('the mixed feed takes the like from the entry, finds video articles and skips other kinds', () => {
  expect([
    { type: 1, isLike: 1, appPostPageVo: { id: 1, isLike: 0 } },
    { type: 3, appPostPageVo: { id: 2 } },
    { type: 2, isLike: 0, appArticlePageVo: { id: 1, postTypeCode: '3' } },
  ].flatMap(mixedEntries)).toEqual([
    { kind: 'post', record: { id: 1, isLike: 1 } },
    { kind: 'article', record: { id: 1, isLike: 0, postTypeCode: '3', articleTypeCode: '3' } },
  ])
})

test.each([[1, '0', false], ['1', 0, false], [1, '5', true], [0, '0', true]])('post limit %s of %s: posting is %s', (status, dataValue, allowed) => {
  expect(allowsPosting(permissionConfigOf([{ code: 'ugc_user_post_limit_count', status, dataValue }]))).toBe(allowed)
})

test.each([
  [1, '2025-03-11', '报名中', '还剩1天'],
  ['1', '2025.03.10 08:00', '报名中', '还剩5小时'],
  ['1', '2025-03-09', '报名中', '报名已截止'],
  ['3', '2025-03-11', '活动进行中', '报名已截止'],
  ['5', '2025-03-11', '敬请期待', ''],
  ['7', '2025-03-11', '已结束', ''],
])('an activity in state %s until %s', (isEnd, apply_end_date, label, deadline) => {
  expect(stateOf({ isEnd }).label).toBe(label)
  expect(deadlineOf({ isEnd, apply_end_date }, new Date(2025, 2, 10, 18, 30))).toBe(deadline)
})
