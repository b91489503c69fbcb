import { slice, type Resident, type World } from '../core/index.ts'

/** The numbers of the residents who have proved to be employees too, by `cust_id`. */
const certified = slice('certified employees', () => new Map<number, string>())

/** Empty for everybody else. */
export const employeeNumberOf = (world: World, person: Resident) => certified(world).get(person.cust_id) ?? ''

export const certifyEmployee = (world: World, person: Resident, number: string) => void certified(world).set(person.cust_id, number)
