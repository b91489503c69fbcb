/*
 * Compares our MD5 with Node's own digest over a text of mixed scripts and 130 plain lengths.
 */
import { createHash } from 'node:crypto'
import { expect, it } from 'vitest'
import { md5 } from '@/utils/md5'

it('digests texts of every length up to two blocks, and any sign', () => {
  // Lengths 0 to 129 cross the padding edges at 55/56, 63/64 and 119/120 bytes.
  const texts = ['密码#2024 😀', ...Array.from({ length: 130 }, (_, length) => 'x'.repeat(length))]
  expect(texts.map(md5)).toEqual(texts.map(text => createHash('md5').update(text).digest('hex')))
})
