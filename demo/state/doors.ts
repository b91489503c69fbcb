/*
 * Derives an estate's doors from its `service_id` alone and stores nothing, so repeated calls give
 * the same ids.
 */
import type { Estate } from '../core/index.ts'

const vendors = { 1: 'Lope', 2: 'MS', 3: '道闸' }

/** Four doors of the estate's vendor, and a car barrier that no phone opens. */
export function doorsOf({ service_id }: Estate) {
  return ['东大门', '南大门', '1栋单元门', '地下车库入口', '车辆道闸'].map((door_name, at) => {
    const vendor = at === 4 ? 3 : service_id === 562 ? 2 : 1
    // Estate 561 gets 5611 to 5615, and door 5611 the address 02:00:00:00:56:11; the pattern
    // splits after two digits, which suits ids of four.
    const door_id = service_id * 10 + at + 1
    return {
      door_id, door_name,
      door_type: at === 2 ? '2' : '1', door_type_name: at === 2 ? '单元门' : '小区门',
      equipment_id: `EQ${door_id}`, equipment_mac: `02:00:00:00:${String(door_id).replace(/^(..)/, '$1:')}`,
      equipment_type: '1', equipment_type_name: '蓝牙门禁', equipment_ver: '2.1',
      manufacturer: vendors[vendor], manufacturer_cd: String(vendor),
      physics_add: null, secret_key: `demo-${door_id}`,
    }
  })
}
