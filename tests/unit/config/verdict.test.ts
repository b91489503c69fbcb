/*
 * Checks how a reply body is judged: succeeded compares one named field with the value expected,
 * and rowsOf takes the list out of a reply or throws when the reply is a refusal.
 */
import { expect, it } from 'vitest'
import type { ResultReply } from '@/api/replies'
import { Refusal, rowsOf, succeeded } from '@/config/verdict'

// The number 1000 and the string "1000" count as equal. The list [1000] does not, although it
// would turn into the same string.
it.each([
  [{ code: 1000 }, true], [{ code: '1000' }, true],
  [{ code: 0 }, false], [{ code: 200 }, false], [{ code: [1000] }, false], [{ result_code: 1000 }, false], [{}, false],
  ['1000', false], [undefined, false],
])('a verdict on %j is %s', (body, verdict) => {
  expect(succeeded(body as ResultReply, { code: 1000 })).toBe(verdict)
})

it('a verdict can name no other field than the reply\'s own', () => {
  // The expect-error marks make the type check part of the test: if the compiler came to accept
  // these fields, the marks themselves would be errors.
  const body: ResultReply<string> = { code: 1000, result: 'x' }
  // @ts-expect-error another family's field
  expect(succeeded(body, { status: 's' })).toBe(false)
  // @ts-expect-error the payload
  expect(succeeded(body, { result: 'success' })).toBe(false)
})

it('a look-up without a list is empty, unless it turns the request down', () => {
  expect([rowsOf({ data: { dataList: [1] } }), rowsOf({ dataList: [2] }), rowsOf({ data: {} }), rowsOf({})]).toEqual([[1], [2], [], []])
  for (const empty of [{ status: 'success' }, { result_code: '1000', result_msg: '成功' }, { msg: '暂无数据' }]) expect(rowsOf(empty as object)).toEqual([])
  for (const refused of [{ code: 500, message: '系统繁忙' }, { result_code: '9999' }, { status: 'f', data: {} }])
    expect(() => rowsOf(refused as object)).toThrow(Refusal)
  // A body that is no object is no empty list either; here any error will do.
  for (const unread of [undefined, '系统繁忙']) expect(() => rowsOf(unread as undefined)).toThrow()
})
