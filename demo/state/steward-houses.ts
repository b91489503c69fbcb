import { buildings, estateOf, houseOf, houses, residentOf, slice, type Call, type House, type World } from '../core/index.ts'
import { houseRelations, IN_FORCE } from './households.ts'

// The houses of an estate and who lives there, as its steward sees them.

function addBuilding(world: World, service_id: number, build_name: string, rooms: string[]) {
  const build_id = service_id * 10 + 9
  buildings(world).push({ build_id, build_name, service_id })
  const { service_name } = estateOf(world, service_id)!
  houses(world).push(...rooms.map((hourse_name, at) => ({
    serv_id: build_id * 10_000 + at, serv_name: service_name + build_name + hourse_name, service_id, build_id,
    hourse_id: build_id * 100_000 + at, hourse_name, area: 56, cust_id: 0, cust_name: '', contact: '',
  })))
}

const rooms = (floors: number, doors: number) => Array.from({ length: floors * doors }, (_, at) =>
  `${Math.floor(at / doors) + 1}${String(at % doors + 1).padStart(2, '0')}室`)

/** Two buildings that nobody has moved into yet. They join the world when a steward first looks. */
const unsold = slice('unsold buildings', world => {
  addBuilding(world, 561, '9幢', rooms(7, 1))
  addBuilding(world, 640, '青年公寓', rooms(40, 50))
  return true
})

/** The houses of the estate that a request names, if the member of staff works for it. */
export function servedHouses({ world, staff, number }: Call) {
  unsold(world)
  const service_id = number('service_id') || number('serviceId')
  return staff.services.includes(service_id) ? houses(world).filter(one => one.service_id === service_id) : []
}

export function servedBuildings(call: Call) {
  const served = servedHouses(call)
  return buildings(call.world)
    .filter(one => one.service_id === served[0]?.service_id)
    .map(building => ({ ...building, houses: served.filter(one => one.build_id === building.build_id) }))
}

export const houseCode = (house: House) => `H${house.hourse_id}`

/** Everybody who lives in one of these houses, owners first. */
export function dwellersOf(world: World, wanted: House[]) {
  const ids = new Set(wanted.map(one => one.serv_id))
  return houseRelations(world)
    .filter(one => one.state === IN_FORCE && ids.has(one.serv_id!))
    .sort((one, other) => one.rel_type - other.rel_type)
    .flatMap(relation => {
      const person = residentOf(world, relation.cust_id)
      return person ? [{ relation, person, house: houseOf(world, relation.serv_id)! }] : []
    })
}
