/*
 * Checks when a message counts as unread, and which icon its title gets.
 */
import { expect, test } from 'vitest'
import { getMsgIcon, isUnread } from '@/pages/page_msg/parts/message'

// With the receiver -1 the `read_status` has no say: the message is unread as long as it has no
// `message_receiver_id`.
test.each([
  [{ read_status: '10', receiver: 7 }, true],
  [{ read_status: '20', receiver: 7 }, false],
  [{ read_status: '10', receiver: -1, message_receiver_id: 3 }, false],
  [{ read_status: '20', receiver: '-1' }, true],
])('the message %o is unread: %s', (message, unread) => {
  expect(isUnread(message)).toBe(unread)
})

test('only a whole title has an icon of its own', () => {
  // The trailing space is enough to miss the title, and a missing title gets the default too.
  expect(['缴费成功', '缴费成功 ', undefined].map(getMsgIcon)).toEqual(['payment', 'property-tips-blue', 'property-tips-blue'])
})
