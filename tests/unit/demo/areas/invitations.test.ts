// @vitest-environment node
import { expect, test } from 'vitest'
import invitations from '#demo/areas/invitations.ts'
import { type Call, type Resident, residents } from '#demo/core/index.ts'
import { newWorld } from '#unit/demo/new-world.ts'

test('everybody has a code of their own, and a friend who enters it brings them 禾豆', () => {
  const { world, owner, tenant } = newWorld()
  // The ids 20001 and 120001 share their last four digits. A code built from those alone would be
  // HL0001 for both, and entering it could credit the wrong person.
  const newcomer: Resident = { ...tenant, cust_id: 120_001, newCust: '1' } // ends like the owner's id
  residents(world).push(newcomer)
  // Calls an answer directly with the few parts of a Call given here; the code entered is returned
  // for whatever field is asked.
  const call = (path: keyof typeof invitations, person: Resident, invationCode = '') =>
    invitations[path]({ world, person, text: () => invationCode } as unknown as Call) as unknown as { result: { invationCode: string } }
  const codes = [owner, newcomer].map(one => call('POST /riru-dare/invationCode/queryInvationCodeInfo', one).result.invationCode)
  expect(codes).toEqual(['HL0001', expect.not.stringMatching('HL0001')])
  // Read before the code is entered, as the points change on the same owner object.
  const before = owner.points
  call('POST /riru-dare/invationCodeCust/newCustFillInInvationCode', newcomer, codes[0])
  expect(owner.points).toBeGreaterThan(before)
})
