import { postCustInfoApi, type ProfileReply } from '@/api/account_api'
import type { LoginReply } from '@/api/login_api'
import { succeeded } from '@/config/verdict'
import { events } from '@/shell/events'
import { toast } from '@/shell/feedback'
import { native } from '@/shell/native'
import type { LivePage } from '@/shell/page'
import { storage } from '@/shell/storage'
import { type Project, type UserInfo, useStore } from '@/store'
import { estatesOf, tokenObj, updateVazivUserStorage, vazivProjectStorage, vazivUser2Storage } from '@/utils/common'
import { dropDoorKeys } from '@/utils/estate/door-keys'
import { unlessOffline } from '@/utils/requests/failure'
import { askAhead } from '@/utils/start/early-question'

// What follows once the server has accepted a resident, whatever way of signing in was taken.

export const CROWDED = '当前登录用户过多排队中，请稍后再试'

/** Takes over the sign-in and returns the person's estates. From here on the person is signed in. */
export function keepSignIn({ token, hasPassword = '', push_sound = '', user }: LoginReply): Project[] {
  const store = useStore()
  const { menuList } = store
  store.logoutClear({ forNewSignIn: true }) // nothing of whoever was signed in before
  store.setMenuList(menuList) // the tabs below the login page live on it until the router has a new one
  store.setAccessToken(token)
  store.setIsPassword(hasPassword)
  store.setPushSound(push_sound)
  vazivProjectStorage(user)
  const { cust_id, cust_name, contact: phone } = store.project
  store.setUserInfo({ cust_id, cust_name, phone }) // the profile may come later
  return estatesOf(user)
}

/**
 * A code serves only once. Where the profile didn't come, another tap with the same proof goes on from the reply that has
 * accepted it.
 */
export function keepAccepted() {
  let accepted: { proof: string, login: LoginReply } | undefined

  return async (proof: unknown, offer: () => Promise<LoginReply | undefined>) => {
    const offered = JSON.stringify(proof)
    if (accepted?.proof === offered && accepted.login.token === useStore().accessToken) return accepted.login
    const login = await offer()
    accepted = login && { proof: offered, login }
    return login
  }
}

const whoIsHere = () => [useStore().accessToken, useStore().project.service_id].join()

/** The person's profile in the current estate. Nothing where somebody else, or another estate, has taken their place meanwhile. */
export async function queryProfile() {
  const asked = whoIsHere()
  const { service_id = 0, rel_type } = useStore().project // a new customer may have no estate, not even the one with the id 0
  const reply = await postCustInfoApi({ token: tokenObj(), reqType: 'queryDatum', service_id: String(service_id), rel_type })
  return asked === whoIsHere() ? reply : undefined
}

/** Makes the person's profile the signed-in user. Returns whether the reply had one. */
export function keepProfile({ datumList, cust_id }: ProfileReply) {
  const profile = datumList?.[0]
  if (!profile) return false
  const { project, userInfo: { newCust, areaCode } } = useStore()
  vazivUser2Storage({ ...profile, cust_id: cust_id ?? profile.cust_id ?? '', newCust }, areaCode, project)
  return true
}

/**
 * Takes over another number of the same person. The estate's record carries it too, if not another one, and the points service goes
 * by that. Returns whether it is another number.
 */
export function keepPhone(contact: string | number = '') {
  const { project, userInfo } = useStore()
  const phone = String(contact)
  if (!phone || phone === userInfo.phone) return false
  updateVazivUserStorage({ phone, project: project.contact === userInfo.phone ? { contact: phone } : undefined })
  return true
}

/** Nobody waits for this one, and its failure is silent: the estate's own record has all that requests need. */
async function refreshProfile() {
  const reply = await queryProfile().catch(() => undefined)
  if (succeeded(reply, { statu: 'success' })) keepProfile(reply)
}

/** Another estate becomes the current one. The person is another customer there. */
export function moveToEstate(project: Project) {
  dropDoorKeys()
  useStore().switchProject(project)
  const { cust_id, cust_name, contact } = project
  updateVazivUserStorage({ cust_id, cust_name, phone: useStore().userInfo.phone || contact, project })
  void refreshProfile()
}

// The usage statistics of signing in.

export const reportSignIn = (way: string, phone = '') => native.statistics('Um_Event_LoginSuc', { Um_Key_UserID: phone, Um_Key_LoginType: way })

export const reportRefusal = (reason: string) => native.statistics('Um_Event_LoginFailed', { Um_Key_Reasons: reason })

/** Where the ways of signing in differ. */
interface Completion {
  /** The form's. Once it has been left, a late reply neither replaces a newer sign-in nor leads anywhere. */
  page?: LivePage
  /** The way's name for the statistics, unless its form reports it. */
  way?: string
  /** Said when the request for the profile fails. */
  failure?: string
  /** Whether the open tabs hear of the sign-in. */
  announce?: boolean
  /** Stands for somebody of whom the server has no record yet (`exist` "N"): no profile is asked for then. */
  blank?: UserInfo
}

/** Keeps the accepted sign-in and fetches the person's profile. Returns the person's estates; nothing where nobody is to be led on. */
export async function takeResidentIn(login: LoginReply, areaCode: string, { page, way, failure = CROWDED, announce = true, blank }: Completion = {}) {
  if (page?.ended) return
  const unknown = blank && login.exist === 'N'
  const estates = keepSignIn(unknown ? { ...login, push_sound: '1', user: undefined } : login)
  const newCust = login.newCust || '2'
  if (unknown) updateVazivUserStorage({ ...blank, areaCode, newCust })
  else useStore().setUserInfo({ areaCode, newCust }) // the profile has neither
  if (way) reportSignIn(way, useStore().project.contact)
  if (!estates.length) {
    if (!unknown) void refreshProfile()
    return estates
  }

  const profile = queryProfile()
  askAhead() // the estate's menu among others: also for whoever goes back from here
  const reply = await profile.catch(() => void toast(unlessOffline(failure)))
  if (!succeeded(reply, { statu: 'success' })) return
  const known = keepProfile(reply)
  if (announce) events.emit('login_and_exit')
  if (!known) return
  if (announce) storage.set('userListLength', estates.length)
  return page?.ended ? undefined : estates
}
