import { dateTime, daysLater, residents, slice, type Resident, type World } from '../core/index.ts'

// A resident's 禾豆. The balance is `person.points`; it changes only here, so that the ledger always adds up to it.

export interface LedgerEntry {
  /** What the points were gained or spent for. */
  taskName: string
  createTime: string
  isAdd: boolean
  /** Never negative. */
  value: number
}

const entry = (taskName: string, change: number, time: Date): LedgerEntry =>
  ({ taskName, createTime: dateTime(time), isAdd: change > 0, value: Math.abs(change) })

const ledgers = slice('points ledgers', world => new Map(residents(world).map(({ cust_id, points }) =>
  [cust_id, points ? [entry('往期禾豆结转', points, daysLater(world.now, -30))] : []])))

/** The newest entry first. */
export function ledgerOf(world: World, person: Resident) {
  const ledger = ledgers(world).get(person.cust_id) ?? []
  ledgers(world).set(person.cust_id, ledger)
  return ledger
}

function book(world: World, person: Resident, change: number, reason: string) {
  if (change === 0) return
  ledgerOf(world, person).unshift(entry(reason, change, world.now))
  person.points += change
}

const isAmount = (value: number) => Number.isInteger(value) && value >= 0

export function earnPoints(world: World, person: Resident, value: number, reason: string) {
  if (!isAmount(value)) throw new Error(`Nobody earns ${value} points`)
  book(world, person, value, reason)
}

/** Takes nothing and returns false where the person has too few, or the amount is none that can be paid. */
export function spendPoints(world: World, person: Resident, value: number, reason: string) {
  if (!isAmount(value) || value > person.points) return false
  book(world, person, -value, reason)
  return true
}
