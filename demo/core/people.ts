import { createHash, randomBytes, randomInt, scryptSync, timingSafeEqual } from 'node:crypto'
import { stop } from './replies.ts'
import * as seeds from './seeds.ts'
import type { Estate, RelType, Resident, Staff } from './seeds.ts'
import { staffMenuOf } from './staff-menu.ts'
import { slice, type World } from './world.ts'

export type Person = Resident | Staff

export const isStaff = (person: Person): person is Staff => 'system_user_id' in person

// Every world owns copies: one test's renamed estate must not show in another's.
export const residents = slice('residents', () => structuredClone(seeds.residents))
export const staffMembers = slice('staff', () => structuredClone(seeds.staff))
export const estates = slice('estates', () => structuredClone(seeds.estates))
export const buildings = slice('buildings', () => structuredClone(seeds.buildings))
export const houses = slice('houses', () => structuredClone(seeds.houses))
export const relations = slice('relations', () => structuredClone(seeds.houseRelations))

const sameId = (a: unknown, b: unknown) => String(a) === String(b)

/** Ids may come as numbers or text. */
export const estateOf = (world: World, id: unknown) => estates(world).find(one => sameId(one.service_id, id))
export const houseOf = (world: World, servId: unknown) => houses(world).find(one => sameId(one.serv_id, servId))
export const residentOf = (world: World, phoneOrId: unknown) =>
  residents(world).find(one => sameId(one.contact, phoneOrId) || sameId(one.cust_id, phoneOrId))
export const staffOf = (world: World, codeOrId: unknown) =>
  staffMembers(world).find(one => sameId(one.system_user_code, codeOrId) || sameId(one.system_user_id, codeOrId))

/** A new account, as the first sign-in with a code makes it. */
export function addResident(world: World, phone: string) {
  const cust_id = world.newId()
  const person: Resident = {
    cust_id, contact: phone, cust_name: '', nick_name: '', sex_name: '', email: '', birthday: '', head_portrait: '',
    def_service: 0, push_sound: '1', newCust: '1', points: 0, growth: 0,
  }
  residents(world).push(person)
  return person
}

/** A `project` record: an estate as one person sees it. */
function projectRecord(person: Resident, estate: Estate, rel_type: RelType) {
  return {
    service_id: estate.service_id,
    service_name: estate.service_name,
    org_id: estate.org_id,
    area_id: estate.area_id,
    area_name: estate.area_name,
    rel_type,
    def_service: person.def_service === estate.service_id ? '1' : '0',
    is_visitor: rel_type === 4 ? '1' : '0',
    contact: person.contact,
    cust_id: person.cust_id,
    cust_name: person.cust_name,
    nick_name: person.nick_name,
    sex_name: person.sex_name,
  }
}

export type Project = ReturnType<typeof projectRecord>

/** The estates of a resident, each once, with the strongest of the person's relations to it. */
export function projectsOf(world: World, person: Resident): Project[] {
  return estates(world).flatMap(estate => {
    const own = relations(world).filter(one => one.state === 1 && one.cust_id === person.cust_id && one.service_id === estate.service_id)
    return own.length ? [projectRecord(person, estate, Math.min(...own.map(one => one.rel_type)) as RelType)] : []
  })
}

const noEstate: Estate = {
  service_id: 0, service_name: '', service_initials: '', org_id: 0, area_id: 0, area_name: '', address: '', longitude: 0, latitude: 0, phone: '',
}

const md5 = (text: string) => createHash('md5').update(text).digest('hex')

// Cheap parameters: worlds live in memory and all start with one known password, and each test makes a new world.
const digest = (text: string, salt: Buffer) => scryptSync(text, salt, 32, { N: 1024 })

/** Residents' apps send the MD5 digest of what was typed, the staff's sends it as typed. Only the first is ever kept. */
const secretOf = (person: Person, sent: string) => (isStaff(person) ? md5(sent) : sent.toLowerCase())

const salted = (text: string, salt = randomBytes(16)) => `${salt.toString('hex')}:${digest(text, salt).toString('hex')}`

const seedPassword = salted(md5(seeds.seedPassword))

const idOf = (person: Person) => (isStaff(person) ? person.system_user_id : person.cust_id)

// Apart from the people's records, so that a handler can answer with a whole record.
const passwords = slice('passwords', () => new Map([...seeds.residents, ...seeds.staff].map(person => [idOf(person), seedPassword])))

/** Takes the password as the person's app sends it. */
export const setPassword = (world: World, person: Person, sent: string) =>
  void passwords(world).set(idOf(person), salted(secretOf(person, sent)))

export const hasPassword = (world: World, person: Person) => passwords(world).has(idOf(person))

export const hasSeedPassword = (world: World, person: Person) => passwords(world).get(idOf(person)) === seedPassword

/** Whether the password, as the person's app sends it, is right. */
export function passwordFits(world: World, person: Person, sent: string) {
  const [salt, kept] = (passwords(world).get(idOf(person)) ?? '').split(':').map(part => Buffer.from(part, 'hex'))
  return kept !== undefined && timingSafeEqual(kept, digest(secretOf(person, sent), salt))
}

// Sign-ins by token. An ended one is kept without its person, so that the app can be told why it has to sign in again.
const sessions = slice('sessions', () => new Map<string, Person | 'ended'>())

/** A new sign-in. It ends the person's other one, on whatever phone that was. */
function signIn(world: World, person: Person) {
  const all = sessions(world)
  for (const [token, holder] of all) if (holder === person) all.set(token, 'ended')
  const token = randomBytes(16).toString('hex')
  all.set(token, person)
  return token
}

/** Ends the sign-in with this token, at the person's own wish. */
export const signOut = (world: World, token: string) => void sessions(world).delete(token)

/** Ends every sign-in of a person whose account is gone. */
export function removeResident(world: World, person: Resident) {
  for (const [token, holder] of sessions(world)) if (holder === person) signOut(world, token)
  residents(world).splice(residents(world).indexOf(person), 1)
}

export const holderOf = (world: World, token: string) => sessions(world).get(token)

export const signedInElsewhere = () => stop({ code: '8888', message: '您的帐号在另一地点登录，已被迫下线！' })
export const notSignedIn = () => stop({ code: '9900', message: '用户未登陆或登陆信息失效,请重新登陆！' })

/** What the resident sign-in endpoints answer, whatever way was taken. */
export function residentReply(world: World, person: Resident) {
  const projects = projectsOf(world, person)
  return {
    result_code: '1000',
    result_msg: '登录成功',
    token: signIn(world, person),
    hasPassword: hasPassword(world, person) ? '1' : '0',
    push_sound: person.push_sound,
    // Somebody without an estate gets one with the id 0.
    user: JSON.stringify(projects.length ? projects : [projectRecord(person, noEstate, 4)]),
    newCust: person.newCust,
    headPortraitUrl: person.head_portrait,
  }
}

/** What the staff sign-in answers. */
export function staffReply(world: World, person: Staff) {
  const services = estates(world).filter(one => person.services.includes(one.service_id))
  return {
    result_code: '1000',
    result_msg: '登录成功',
    services,
    user: { ...person, token: signIn(world, person), SERVICE: services },
    menus: staffMenuOf(services[0].service_id),
  }
}

export type CodePurpose = 'login' | 'bind' | 'phone' | 'password' | 'cancel' | 'prize'

interface SmsCode {
  phone: string
  purpose: string
  code: string
  sent: Date
  used: boolean
}

export const smsCodes = slice<SmsCode[]>('sms codes', () => [])
const codeLife = 5 * 60_000

/** "Sends" a code: the control page shows it. A newer one for the same purpose takes the place of an older. */
export function smsCode(world: World, phone: string, purpose: CodePurpose) {
  const code = String(randomInt(1000, 10_000))
  for (const old of smsCodes(world)) if (old.phone === phone && old.purpose === purpose) old.used = true
  smsCodes(world).unshift({ phone, purpose, code, sent: world.now, used: false })
  return code
}

/** True once for the code that was sent last, within five minutes. */
export function checkSmsCode(world: World, phone: string, purpose: CodePurpose, code: string) {
  const found = smsCodes(world).find(one => !one.used && one.phone === phone && one.purpose === purpose && one.code === code)
  if (!found || world.now.getTime() - found.sent.getTime() > codeLife) return false
  found.used = true
  return true
}
