/*
 * Checks that a limit of 0 forbids posting while its status is 1, whether the values come as text
 * or numbers.
 */
import { expect, test } from 'vitest'
import { allowsPosting, permissionConfigOf } from '@/utils/community/switches'

test.each([[1, '0', false], ['1', 0, false], [1, '5', true], [0, '0', true]])('post limit %s of %s: posting is %s', (status, dataValue, allowed) => {
  expect(allowsPosting(permissionConfigOf([{ code: 'ugc_user_post_limit_count', status, dataValue }]))).toBe(allowed)
})
