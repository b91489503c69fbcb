import { ref, shallowRef } from 'vue'
import { device } from '@/shell/device'
import { native } from '@/shell/native'
import type { Door } from '@/shell/native/contracts'
import { doors } from '@/shell/native/doors'
import { onLoad, usePage } from '@/shell/page'
import { doorKeys, haveDoorKeys } from '@/utils/estate/door-keys'
import { permissionExplain } from '@/utils/permission-explain'
import { openNote } from './reports'
import { NO_DOOR_NEAR, NO_KEYS, openFailure, scanFailure, vendorOf } from './vendors'

export type Status = 'scanning' | 'found' | 'notFound' | 'opened' | 'openFailed'

/** The answers don't matter here: a plug-in that lacks a permission fails with a code of its own. */
async function getPermission() {
  if (device.platform !== 'android') return
  await permissionExplain('android.permission.ACCESS_FINE_LOCATION')
  for (const use of ['SCAN', 'ADVERTISE', 'CONNECT']) await native.requestPermission(`android.permission.BLUETOOTH_${use}`)
}

/** A plug-in that breaks down has failed without a code. */
function brokeDown(error: unknown) {
  console.warn('doors', error)
  return { sucess: false as const, desString: undefined }
}

/** Looks for the estate's doors as soon as its page loads, and opens them. */
export function useDoors(onOpened: () => unknown) {
  const page = usePage()
  let keys = doorKeys()
  const status = ref<Status>('scanning')
  const scanning = ref(false)
  const near = shallowRef<Door[]>([])
  /** Why no door is near. */
  const reason = ref(NO_DOOR_NEAR)
  /** How many doors are being opened: nobody has to wait for one to try the next. */
  const opening = ref(0)

  async function scan() {
    if (scanning.value || page.ended) return
    scanning.value = true
    status.value = 'scanning'
    if (!haveDoorKeys()) keys = doorKeys()
    const { doors: known } = await keys
    const vendor = vendorOf(known)
    const answer = await doors.scan(vendor, known).catch(brokeDown)
    scanning.value = false
    // No door opens by itself for somebody who has left the page.
    if (!answer || page.ended) return
    near.value = answer.sucess ? answer.devices : []
    reason.value = haveDoorKeys() ? scanFailure(vendor, answer.sucess ? undefined : answer.desString) : NO_KEYS
    status.value = near.value.length ? 'found' : 'notFound'
    if (near.value.length === 1) await openDoor(near.value[0])
  }

  async function openDoor(door: Door) {
    opening.value++
    const { doors: known, certification } = await keys
    const vendor = vendorOf(known)
    const answer = await doors.open(vendor, door, certification).catch(brokeDown)
    opening.value--
    if (!answer) return
    status.value = answer.sucess ? 'opened' : 'openFailed'
    openNote(door, answer.sucess ? undefined : openFailure(vendor, answer.desString))
    if (answer.sucess) onOpened()
    else keys = doorKeys() // an authorisation that didn't load is asked for again
  }

  onLoad(() => getPermission().then(scan))

  return { status, scanning, near, reason, opening, scan, openDoor }
}
