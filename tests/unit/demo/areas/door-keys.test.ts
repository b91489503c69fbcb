// @vitest-environment node
import { expect, test } from 'vitest'
import keys from '#demo/areas/door-keys.ts'
import { type Call, relations, residentOf } from '#demo/core/index.ts'
import { newWorld } from '#unit/demo/new-world.ts'

test('keys belong to those who have a house in the estate', () => {
  const { world, owner, tenant } = newWorld()
  const visitor = residentOf(world, 20003)
  // Puts each person through all answers of the area and counts those who get a reply with the key
  // 561. Object() wraps the reply because "in" throws on undefined and on plain values.
  const holders = () => [owner, tenant, visitor, undefined].filter(guest => {
    const replies = Object.values(keys).map(answer => answer({ world, guest, number: () => 561 } as unknown as Call))
    return replies.some(reply => 561 in Object(reply))
  })
  expect(holders()).toEqual([owner, tenant])
  // Takes the tenant's tie to the house away in the same world; the keys must go with it, without
  // a new sign-in.
  relations(world).splice(relations(world).findIndex(one => one.cust_id === tenant.cust_id), 1)
  expect(holders()).toEqual([owner])
})
