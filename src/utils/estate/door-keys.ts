import { type DoorRecord, postBlueToothKeyApi, postDoorAuthorizationApi } from '@/api/door_key_api'
import { answered } from '@/config/verdict'
import { storage } from '@/shell/storage'
import { type Project, useStore } from '@/store'

// What opens the doors of the current estate lies in storage, so that a door opens in a cellar without a network.

const DOORS = 'doors_info_by_service'
const CERTIFICATION = 'doors_certification_info_by_service'

/** The vendors whose plug-ins the app has. */
const vendors: unknown[] = ['1', '2']

async function doorsOf({ cust_id, service_id }: Project) {
  const doors = answered(await postBlueToothKeyApi({ cust_id, service_id }))[String(service_id)]
  return doors?.filter(door => vendors.includes(door.manufacturer_cd)) ?? null
}

async function certificationOf({ contact, service_id }: Project) {
  const reply = answered(await postDoorAuthorizationApi({ projectId: service_id, phone: contact }))
  return reply.resultCode === '1000' ? reply[String(service_id)] : ''
}

let underWay: Promise<unknown> | undefined

/** Fetches the current estate's keys. A failure leaves what is stored, and so does a reply for an earlier estate or person. */
export function loadDoorKeys() {
  const store = useStore()
  const { project, accessToken } = store
  const keep = (key: string) => (value: unknown) => {
    if (store.accessToken === accessToken && store.project.service_id === project.service_id) storage.set(key, value)
  }
  const asked = underWay = Promise.allSettled([
    doorsOf(project).then(keep(DOORS)),
    certificationOf(project).then(keep(CERTIFICATION)),
  ]).finally(() => {
    if (underWay === asked) underWay = undefined
  })
  return asked
}

/** Those of the estate before open no door of the next one. */
export const dropDoorKeys = () => [DOORS, CERTIFICATION].forEach(storage.remove)

/** Whether the server has told which doors there are, be it none. */
export const haveDoorKeys = () => storage.get(DOORS) !== ''

/** For the door page. Stored keys are there at once, however slow the network; without any, they are waited for. */
export async function doorKeys() {
  if (!storage.get(DOORS)) await (underWay ?? loadDoorKeys())
  const doors = storage.records<DoorRecord>(DOORS)
  // MS opens nothing without it. Nobody waits for it: it is read at the opening.
  if (doors[0]?.manufacturer_cd === '2' && !storage.get(CERTIFICATION)) void (underWay ?? loadDoorKeys())
  return {
    doors,
    get certification() {
      return storage.get(CERTIFICATION)
    },
  }
}
