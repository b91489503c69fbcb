import type { Standin } from '../../native/ability'
import type { doors } from '../../native/doors'
import { pretend } from '../state'

declare module '../state' {
  interface Pretended {
    /** The names of the doors that a scan finds, if the app has their keys. */
    doorsNear: string[]
    /** The vendor's error code for each door that doesn't open, by its name. */
    doorErrors: Record<string, number>
    /** The vendor's error code for a scan; 0 lets it work. */
    doorScanError: number
  }
}

export const doorNames = ['东大门', '南大门', '1栋单元门', '地下车库入口']

export const standins = pretend({ doorsNear: [...doorNames], doorErrors: { 南大门: 5 }, doorScanError: 0 })

const radio = () => new Promise(resolve => setTimeout(resolve, 600))

/** Plays the plug-ins of both vendors. */
export default (() => ({
  async scan(vendor, known) {
    standins.sent.push({ kind: 'doorScan', vendor, known: known.length })
    await radio()
    const { doorsNear, doorScanError: desString } = standins
    return desString ? { sucess: false, desString } : { sucess: true, devices: known.filter(door => doorsNear.includes(door.door_name ?? '')) }
  },
  async open(vendor, { door_name = '' }) {
    standins.sent.push({ kind: 'doorOpening', vendor, door_name })
    await radio()
    const desString = standins.doorErrors[door_name]
    return desString ? { sucess: false, desString } : { sucess: true }
  },
})) satisfies Standin<typeof doors>
