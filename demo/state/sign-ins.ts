import { day, daysLater, slice, type Resident, type World } from '../core/index.ts'
import { earnPoints } from './points.ts'

// The daily sign-in for 禾豆: one record for the points paradise and for the campaigns that count it.

export const SIGN_IN_POINTS = 5

const signIns = slice('daily sign-ins', ({ now }) => [-2, -1].map(days => ({ cust_id: 20001, day: day(daysLater(now, days)) })))

/** The days on which the person has signed in, as "2023-11-18". */
export const signedDaysOf = (world: World, person: Resident) => signIns(world).filter(one => one.cust_id === person.cust_id).map(one => one.day)

/** Returns false where the person has signed in on that day already. */
export function signIn(world: World, person: Resident, on = day(world.now)) {
  if (signedDaysOf(world, person).includes(on)) return false
  signIns(world).push({ cust_id: person.cust_id, day: on })
  earnPoints(world, person, SIGN_IN_POINTS, '每日签到')
  return true
}
