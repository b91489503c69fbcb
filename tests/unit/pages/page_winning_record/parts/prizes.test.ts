/*
 * Checks where a won prize leads, given its fields and a fixed clock: to the delivery form, to the
 * card page or to an object with a path and a title.
 */
import { expect, test } from 'vitest'
import { prizeTarget, type WonPrize } from '@/pages/page_winning_record/parts/prizes'

const form = (query: object) => ({ route: '/page_activity_topic/deliveryAddress', query: { source: '1', id: 7, ...query } })
const card = (query: object) => ({ route: '/page_activity_topic/virtualCardInfo', query: { prizeId: 7, ...query } })
/**
 * Ends one second before the table's noon, so it is over; an end at 12:00:00 sharp still leaves
 * the form open.
 */
const over = { virtually: '0', endTime: '2024-05-01 11:59:59' }

// Months count from zero, so the clock stands at 1 May. A filled address outranks the dates: the
// ended prize then carries it and no `isEffective`.
test.each<[WonPrize, unknown]>([
  [{ virtually: '0', address: {}, startTime: 'soon', endTime: '2024-05-01 12:00:00' }, form({ disabled: '0' })],
  [over, form({ disabled: '1', isEffective: '0' })],
  [{ virtually: '0', startTime: '2024-05-01 12:00:01' }, form({ disabled: '1', isEffective: '0' })],
  [{ ...over, address: { name: '周' } }, form({ disabled: '1', address: { name: '周' } })],
  [{ virtually: '1', exchangeType: '0', name: '腾讯视频月卡' }, card({})],
  [{ virtually: 1, exchangeType: 0, name: '月卡' }, card({ guideCard: 'true' })],
  [{ virtually: '1', exchangeType: '1', source: '2', redeemCode: '/a' }, { path: '/a', title: '旅游出行', code: 3 }],
  [{ virtually: '1', exchangeType: '1', source: '9', redeemCode: '/a' }, { path: '/a', title: '', code: 0 }],
  [{ virtually: '1' }, undefined],
])('the prize %j', (prize, target) => expect(prizeTarget({ prizeCode: 7, ...prize }, new Date(2024, 4, 1, 12))).toEqual(target))
