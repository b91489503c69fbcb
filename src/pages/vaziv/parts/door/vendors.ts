import type { Door } from '@/shell/native/contracts'
import type { Vendor } from '@/shell/native/doors'

/** One vendor serves the whole estate: that of its first door. */
export const vendorOf = (doors: Door[]): Vendor => (doors[0]?.manufacturer_cd === '2' ? 'MS' : 'Lope')

export const NO_DOOR_NEAR = '附近未发现门设备'
export const NO_KEYS = '门禁信息加载失败，请重新扫描'

// Maps, since only a number is a code: "2" is none.
type Reasons = Map<unknown, string>

const ms: Reasons = new Map([
  [9001, '请打开手机蓝牙'],
  [9502, '操作过于频繁，请稍后重试'],
  ...[10027, 10028, 10029, 10030].map(code => [code, '离门太远啦，请靠近试试'] as const),
  [10031, '需要定位权限'],
  [10032, '请打开手机的位置服务'],
])
const lopeOpen: Reasons = new Map([[1, '失败'], [2, '密钥错误'], [3, '无授权'], [4, '获取门禁信息失败'], [5, '超时']])
const lopeScan: Reasons = new Map([[2, '蓝牙未开启'], [3, NO_DOOR_NEAR]])

const msReason = (code: unknown) => ms.get(code) ?? `错误码:${code}`

/** For the person who waits at the door. */
export function scanFailure(vendor: Vendor, code: unknown) {
  if (code === undefined) return NO_DOOR_NEAR
  return vendor === 'MS' ? msReason(code) : lopeScan.get(code) ?? '扫描失败'
}

/** For the opening's record. */
export const openFailure = (vendor: Vendor, code: unknown) =>
  (vendor === 'MS' && code !== undefined ? `开门失败:${msReason(code)}` : lopeOpen.get(code) ?? '开门失败')
