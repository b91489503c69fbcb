import type { SignUpItem } from '@/api/activity_api'

type Status = string | number | undefined

/** One without an action is only a label. */
export interface SignUpButton {
  label: string
  action?: 'join' | 'cancel'
}

/** Among the states of the estate's activities. Those of the community number theirs otherwise. */
export const isOpen = (status: Status) => String(status) === '1'

const isSignedUp = (item: SignUpItem) => Number(item.business_cust_stu) === 1
const isFull = (item: SignUpItem) => String(item.surplus) === '0'

function whileOpen(item: SignUpItem): SignUpButton | undefined {
  if (isSignedUp(item)) return { label: '取消报名', action: 'cancel' }
  return isFull(item) ? undefined : { label: '我要报名', action: 'join' }
}

/** The button beside one of several items; a full one has none. */
export function itemButton(status: Status, item: SignUpItem): SignUpButton | undefined {
  if (isOpen(status)) return whileOpen(item)
  const label = { 2: '已停止报名', 3: isSignedUp(item) ? '活动进行中' : '报名已结束', 4: '活动已结束', 5: '报名未开始' }[String(status)]
  return label ? { label } : undefined
}

const closedLabels: Record<string, string | undefined> = { 2: '报名已结束', 3: '活动进行中', 5: '敬请期待' }

/** The button of an activity with one item. Sign-up must be open both as the opener `listed` it and as the server has it now. */
export function barButton(listed: Status, status: Status, item: SignUpItem): SignUpButton {
  const deciding = isOpen(listed) ? status : listed
  if (isOpen(deciding)) return whileOpen(item) ?? { label: '名额已满' }
  return { label: closedLabels[String(deciding)] ?? '活动已结束' }
}

/** Nothing where there is no limit. */
export function placesLeft(item: SignUpItem) {
  if (isFull(item)) return '名额已满'
  return Number(item.surplus) > 0 ? `还差${item.surplus}人` : ''
}
