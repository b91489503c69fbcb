import { ability } from './ability'
import type { Door } from './contracts'
import { nativePlugin } from './plugins'

export type Vendor = 'Lope' | 'MS'

const SCAN_MS = 2000
const OPEN_MS = 2000

const lope = () => nativePlugin('ZADezoDodAdidiv-LopeOpenDoorModule')
const ms = () => nativePlugin('ZADezoDodAdidiv-MSOpenDoorModule')

/** Doors over Bluetooth. Without the vendor's plug-in, as in every browser, there is no answer. */
export const doors = ability('doors', {
  /** Which of the `known` doors are near. */
  async scan(vendor: Vendor, known: Door[]) {
    return (vendor === 'MS' ? ms() : lope())?.scanBluetoothDeviceCallBack({ scanTime: SCAN_MS, door_info: known })
  },
  /** `bleBean` is a door as the scan gave it. */
  async open(vendor: Vendor, bleBean: Door, certification: unknown) {
    return vendor === 'MS'
      ? ms()?.openDoorWithInfo({ bleBean, doors_certification_info_by_service: certification, openDoorTimeoutNew: OPEN_MS })
      : lope()?.openDoorWithInfo({ bleBean })
  },
})
