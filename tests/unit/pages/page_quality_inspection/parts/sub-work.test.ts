/*
 * Checks the link to the page of a work order, which depends on its status.
 */
import { expect, test } from 'vitest'
import { subWorkLink } from '@/pages/page_quality_inspection/parts/sub-work'

// The part of the token behind '#' becomes `deviceType`. Without encoding, the '&' and '+' would
// change the meaning of the query.
test.each([
  ['1300', 'a+b#30', 'ysxx.html?work_id=7%268&tokenObj=a%2Bb&deviceType=30&isBackToLast=1'],
  ['2100', 'ab', 'dcl.html?work_id=7%268&tokenObj=ab&isBackToLast=1'],
])('the page of a work order at %s, for the token %s', (status, token, end) => {
  expect(subWorkLink({ workId: '7&8', status }, token).split('/web-cust/mobile/staff/repair/repairAll_')[1]).toBe(end)
})
