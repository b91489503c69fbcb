import type { DueMonth } from '@/api/bill_pay_api'

/**
 * Which months of one payer are chosen after a tap on the one at `position`. They stand newest first, and old debts are paid
 * first: a month that goes off takes the newer ones along, one that comes on the older ones.
 */
export const chosenAfterTap = (chosen: readonly boolean[], position: number) =>
  chosen.map((on, at) => (chosen[position] ? on && at > position : on || at >= position))

/** "202603" as "2026年03月". */
export const monthName = (cycle: string | number = '') => String(cycle).replace(/^(.{4})(.{2}).*/, '$1年$2月')

/** How a payment names its months. */
export const monthFields = (months: readonly DueMonth[]) => ({
  pay_cust_ids: months.map(month => month.pay_cust_id).join(','),
  acct_item_ids: months.map(month => month.acct_item_id).join('-'),
  map_pay_bills: months.map(({ pay_cust_id = '', billing_cycle_id = '' }) => `${pay_cust_id}_${billing_cycle_id}`).join(','),
})
