/*
 * Pins down the texts and checks of the account pages with values on both sides of each limit.
 */
import { expect, test } from 'vitest'
import {
  cacheSizeText, emailCompletions, emailProblem, maskStaffId, newPasswordProblem, nicknameProblem,
} from '@/pages/base_info/parts/account-rules'

// The unit changes at exactly 1024, and 1536 / 1024 gives 1.50KB. GB is the last unit, so 2 ** 40
// stays 1024.00GB.
test.each([[0, '0B'], [1023, '1023B'], [1024, '1.00KB'], [1536, '1.50KB'], [2 ** 20, '1.00MB'], [2 ** 30, '1.00GB'], [2 ** 40, '1024.00GB']])(
  'a cache of %i bytes reads %s', (bytes, text) => expect(cacheSizeText(bytes)).toBe(text))

// The last four characters become stars, but the first one stays readable: "1234" keeps its 1.
test.each([['', ''], ['A', 'A'], ['1234', '1***'], ['12345', '1****'], ['12345678', '1234****']])(
  'the employee number "%s" reads "%s"', (id, text) => expect(maskStaffId(id)).toBe(text))

// What follows the "@" filters the endings; a second "@" brings the whole list back.
test.each([
  ['ab', []],
  ['ab@', ['ab@qq.com', 'ab@163.com']],
  ['ab@q', ['ab@qq.com']],
  ['ab@x', []],
  ['ab@x@y', ['ab@qq.com', 'ab@163.com']],
])('the completions of %s', (typed, addresses) => expect(emailCompletions(typed, ['@qq.com', '@163.com'])).toEqual(addresses))

test('the lengths of nickname and e-mail address', () => {
  expect([0, 1, 2, 8, 9].map(length => nicknameProblem('禾'.repeat(length)))).toEqual(['请输入昵称', '请输入2~8位昵称', undefined, undefined, '请输入2~8位昵称'])
  expect([0, 50, 51].map(length => emailProblem('a'.repeat(length)))).toEqual(['请输入有效邮箱', undefined, '最多输入50个字符'])
})

// Empty fields come first, in form order, so "short" is not yet blamed for its length. "abcd12345"
// has nine characters and fails for want of a sign like "#".
test.each([
  ['', '', '', /^验证码不能为空/],
  ['1234', '', '', /^新密码不能为空/],
  ['1234', 'short', '', /^确认密码不能为空/],
  ['1234', 'abcd12345', 'other', /8-18位/],
  ['1234', 'abcd#1234', 'abcd#1235', /不一致/],
])('a new password: the first problem of %s, %s, %s', (code, password, repeated, words) =>
  expect(newPasswordProblem(code, password, repeated)).toMatch(words))
