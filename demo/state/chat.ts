import { houseOf, refuse, relations, residentOf, slice, stop, type Call, type Resident, type World } from '../core/index.ts'

// The stewards' contacts in the enterprise chat. A resident's id there is "wm-" and their phone; any other is a stranger's.

export interface Contact {
  id: number
  externalUserId: string
  unionId: string
  /** The resident whom the contact is tied to. */
  person?: Resident
  /** The steward's own note. */
  remarkName: string
  phone: string | null
  description: string | null
}

const contacts = slice<Contact[]>('chat contacts', () => [])

/** The contact that a request names, by its own id or by its union id. */
export function contactOf({ world, text }: Pick<Call, 'world' | 'text'>) {
  const externalUserId = text('externalUserId') || text('unionId').replace('union-', '')
  if (!externalUserId) throw stop(refuse('缺少客户标识'))
  const known = contacts(world).find(one => one.externalUserId === externalUserId)
  if (known) return known
  const person = residentOf(world, externalUserId.replace('wm-', ''))
  const contact: Contact = {
    id: world.newId(), externalUserId, unionId: `union-${externalUserId}`, person,
    remarkName: person ? person.nick_name || person.cust_name : '山间晚风', phone: person?.contact ?? null, description: null,
  }
  contacts(world).push(contact)
  return contact
}

/** A resident's houses in the estate that the request names; `serviceId` 0 means all estates of the steward. */
export function housesOf({ world, staff, number }: Call, person?: Resident) {
  const served = staff.services.filter(id => !number('serviceId') || id === number('serviceId'))
  return relations(world)
    .filter(one => one.cust_id === person?.cust_id && one.state === 1 && served.includes(one.service_id))
    .flatMap(relation => {
      const house = houseOf(world, relation.serv_id)
      return house ? [{ house, relation }] : []
    })
}

/** Somebody who lives in a house, as the chat knows them. */
export interface Dweller {
  externalUserid: string
  relType: number
}

export const dwellerOf = ({ contact }: Resident, relType: number): Dweller => ({ externalUserid: `wm-${contact}`, relType })

/** What the steward has chosen, on the customer's card or in the reminders' settings. */
const reminded = slice('reminder recipients', () => new Map<string, boolean>())

/** Until the steward chooses, owners and tenants get a house's fee reminders. */
export const isReminded = (world: World, servId: number, { externalUserid, relType }: Dweller) =>
  reminded(world).get(`${servId} ${externalUserid}`) ?? relType <= 2

export const setReminded = (world: World, servId: number, { externalUserid }: Dweller, on: boolean) =>
  reminded(world).set(`${servId} ${externalUserid}`, on)
