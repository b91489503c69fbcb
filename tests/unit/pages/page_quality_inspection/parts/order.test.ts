/*
 * Checks what an inspection order shows to its viewer: the buttons for its status and handlers,
 * the lines of each step in its history, and the source that a user type reports for.
 */
import { expect, test } from 'vitest'
import { defaultSource, getBottomBtn, stepLines } from '@/pages/page_quality_inspection/parts/order'

// Handler ids are compared whole: '5' and '1' are parts of '12,15' but get no buttons. A numeric
// 12 matches '12', a missing handler doesn't match an empty user id, and the FINISHED list offers
// nothing even to the handler.
test.each([
  ['1100', '12,15', '15', undefined, ['转单', '完成']],
  ['1100', '12,15', '5', undefined, []],
  ['1100', '12,15', '1', undefined, []],
  ['1000', 12, '12', 'ALL', ['直接处理', '派单']],
  ['1300', 12, '12', 'FINISHED', []],
  ['2100', 12, '12', undefined, []],
  ['1000', undefined, '', undefined, []],
])('status %s, handled by %s, seen by "%s" under %s', (status, handleUserId, userId, queryType, buttons) => {
  expect(getBottomBtn({ status, handleUserId }, userId, queryType)).toEqual(buttons)
})

// The note of 创建 is not shown. 派单 adds the next handler and the note without its markup, and a
// note that is empty once stripped gives no line. 项目经理待确认 shows 项目经理 in place of the position, but
// only if there is a position.
test.each([
  ['创建', '电工', '已阅', ['操作人：江伟|电工']],
  ['派单', '电工', '<p>尽快&nbsp;</p>', ['操作人：江伟|电工', '指派跟进人：石磊|', '补充说明：尽快|']],
  ['整改中', '电工', '<p></p>', ['当前处理人：江伟|电工']],
  ['项目经理待确认', '电工', undefined, ['当前处理人：江伟|项目经理']],
  ['项目经理待确认', undefined, undefined, ['当前处理人：江伟|']],
])('the step %s of a %s with the note %s', (currentNode, handleUserPositionName, description, lines) => {
  const step = { currentNode, handleUserPositionName, description, handleUserName: '江伟', nextHandleUserName: '石磊' }
  // A line without a tag ends in a bare bar.
  expect(stepLines(step).map(({ text, tag = '' }) => `${text}|${tag}`)).toEqual(lines)
})

// Types other than 10 and 40, even an empty one, fall back to CITY.
test.each([['10', 'HEAD'], ['40', 'PROJECT'], ['20', 'CITY'], ['', 'CITY']])('user type "%s" reports for %s', (userType, code) => {
  expect(defaultSource(userType).code).toBe(code)
})
