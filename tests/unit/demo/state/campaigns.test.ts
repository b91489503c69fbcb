// @vitest-environment node
import { expect, test } from 'vitest'
import { residents } from '#demo/core/index.ts'
import { World } from '#demo/core/world.ts'
import { type CampaignRecord, countOrders, helpFriend, playerOf, shareCodeOf } from '#demo/state/campaigns.ts'
import { placeOrder } from '#demo/state/orders.ts'
import { partners } from '#demo/state/partners.ts'

/**
 * At most two rewards for each of the two tasks below.
 */
const task = { taskName: '', description: '', most: 2 }
const record: CampaignRecord = {
  code: 'TEST',
  name: '',
  chances: 1,
  tasks: [{ ...task, taskCode: 'HD0001', by: 'help', reward: 10 }, { ...task, taskCode: 'HD0002', by: 'order', reward: 100 }],
}

test('a friend counts once, oneself never, and a task no more often than it may', () => {
  const world = new World('')
  const [inviter, ...friends] = residents(world)
  // In turn: the inviter, the first friend twice, then the second and the third friend. A returned
  // value means refusal, so only oneself and the repeat are refused.
  const refused = [inviter, friends[0], ...friends.slice(0, 3)].map(one => Boolean(helpFriend(world, one, record, shareCodeOf(inviter))))
  expect(refused).toEqual([true, false, true, false, false])
  // One chance to begin with and two rewards of 10. The third friend is not refused but adds
  // nothing.
  expect(playerOf(world, inviter, record).chances).toBe(21)
})

test('an order pays once, however often the page asks', () => {
  const world = new World('')
  const [person] = residents(world)
  placeOrder(world, person, 'shop', partners.shop.goods[0])
  countOrders(world, person, record)
  // Asking again must find the order already counted: 1 + 100 stays 101 and does not become 201.
  countOrders(world, person, record)
  expect(playerOf(world, person, record).chances).toBe(101)
})
