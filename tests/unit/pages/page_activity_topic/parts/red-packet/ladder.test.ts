/*
 * Checks what a red packet shows at each stage of its growth, from unopened at 0 to the top at 30.
 */
import { expect, test } from 'vitest'
import { packetView } from '@/pages/page_activity_topic/parts/red-packet/ladder'

// Claiming ends the growth at 8 already, and isLook leaves out the popup's title. Each row names
// just the fields that matter there; the rest are not compared.
test.each([
  { level: 0, claimed: false, shows: { opened: false, grows: true, mainButton: '领取红包' } },
  { level: 3, claimed: false, shows: { popupTitle: '领取成功', task: { browse: true } } },
  { level: 5, claimed: false, shows: { grows: true, popupTitle: '膨胀成功', task: { name: '', button: '去邀请' } } },
  { level: 30, claimed: false, shows: { grows: false, mainButton: '已膨胀至最高金额', claimButton: '领取使用' } },
  { level: 8, claimed: true, shows: { grows: false, mainButton: '红包已领取 无法膨胀', popupTitle: '恭喜获得现金红包' } },
  { level: 30, claimed: true, isLook: true, shows: { mainButton: '红包已领取 无法膨胀', popupTitle: '' } },
])('a packet of $level yuan, claimed: $claimed', ({ level, claimed, isLook, shows }) => {
  expect(packetView(level, claimed, isLook)).toMatchObject(shows)
})
