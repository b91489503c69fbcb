import {
  addResident, day, daysLater, houses, relations, slice, type House, type Relation, type RelType, type Resident, type World,
} from '../core/index.ts'

export const IN_FORCE = 1
export const WAITING = 2
export const REFUSED = 3

export function relate(world: World, { cust_id }: Resident, service_id: number, more: Partial<Relation>) {
  relations(world).push({ rel_id: world.newId(), cust_id, service_id, serv_id: null, rel_type: 4, state: IN_FORCE, default_serv: 0, ...more })
}

/** The family and the would-be tenants of the first owner. They join the world when somebody first looks at a house. */
const seeded = slice('households', world => {
  const [first, second] = houses(world).filter(one => one.cust_id === 20001)
  const seeds: [phone: string, name: string, sex: string, house: House, RelType, Relation['state'], leaseDays?: number][] = [
    ['13800000021', '周建国', '男', first, 3, IN_FORCE],
    ['13800000022', '李秀兰', '女', first, 3, IN_FORCE],
    ['13800000023', '方晓', '女', second, 2, IN_FORCE, 200],
    ['13800000024', '周子航', '男', first, 3, WAITING],
    ['13800000025', '郑远', '男', second, 2, WAITING, -1],
    ['13800000026', '吴桐', '女', second, 2, WAITING],
    ['13800000027', '孙浩', '男', second, 2, REFUSED, 90],
  ]
  for (const [phone, cust_name, sex_name, { service_id, serv_id }, rel_type, state, leaseDays] of seeds) {
    const person = Object.assign(addResident(world, phone), { cust_name, sex_name })
    relate(world, person, service_id, { serv_id, rel_type, state, lease_term_date: leaseDays ? day(daysLater(world.now, leaseDays)) : undefined })
  }
  relations(world).find(one => one.serv_id === first.serv_id && one.rel_type === 1)!.default_serv = 1
  return true
})

/** Relations to houses, applications included: one record that the applicant and the owner see from their sides. */
export function houseRelations(world: World) {
  seeded(world)
  return relations(world).filter(one => one.serv_id !== null)
}

/** A refused application is no obstacle to another. */
export const liveRelation = (world: World, person: Resident, house: House) =>
  houseRelations(world).find(one => one.cust_id === person.cust_id && one.serv_id === house.serv_id && one.state !== REFUSED)
