/*
 * Compares md5 with Node's own digest for characters of one, three and four bytes.
 */
import { createHash } from 'node:crypto'
import { expect, it } from 'vitest'
import { md5 } from '@/utils/account/md5'

it('digests a password as UTF-8, into lower-case digits', () => {
  const password = '密码#2024 😀'
  expect(md5(password)).toBe(createHash('md5').update(password).digest('hex'))
})
