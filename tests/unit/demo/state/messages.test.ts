// @vitest-environment node
import { expect, test } from 'vitest'
import { hasUnread, markRead, messagesOf, sendMessage } from '#demo/state/messages.ts'
import { newWorld } from '#unit/demo/new-world.ts'

test('a message is unread in its own estate until it is read', () => {
  const { world, owner } = newWorld()
  // Clears whatever the world starts with, so that only the new message for 562 can count as
  // unread.
  markRead(...messagesOf(world, owner))
  sendMessage(world, owner, { title: '缴费成功', text: '已收到', serviceId: 562 })
  expect([561, 562].map(estate => hasUnread(world, owner, estate))).toEqual([false, true])
})
