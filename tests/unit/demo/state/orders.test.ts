// @vitest-environment node
import { expect, test } from 'vitest'
import { newOrdersOf, ordersOf, placeOrder } from '#demo/state/orders.ts'
import { partners } from '#demo/state/partners.ts'
import { newWorld } from '#unit/demo/new-world.ts'

test('campaigns count only new orders', () => {
  const { world, owner } = newWorld()
  const order = placeOrder(world, owner, 'shop', partners.shop.goods[0])
  expect(newOrdersOf(world, owner)).toEqual([order])
  // More than the one order placed here, so the world holds earlier ones, which newOrdersOf leaves
  // out.
  expect(ordersOf(world, owner).length).toBeGreaterThan(1)
})
