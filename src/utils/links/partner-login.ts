import type { PartnerLoginReply } from '@/api/replies'
import { succeeded } from '@/config/verdict'
import { useStore } from '@/store'
import type { Place } from '@/utils/phone/position'
import type { WebPage } from './web-page'

// What the partners' login links have in common. Whatever gives no link gives `undefined`, and says nothing.

type Found = WebPage | undefined

/** The ways into a partner's web app, signed in. */
export interface PartnerWays {
  /** The page behind an advertisement. */
  fromBanner(link: string, title: string, place?: Place): Promise<Found>
  /**
   * Where a person goes on who has signed in because a page of the partner's, of the kind `webviewType`, had asked for it. `path` is
   * what it wants to come back to, an address or the partner's own route.
   */
  afterSignIn(path: string, webviewType: string): Promise<Found>
  /** What the partner's home button opens: its own route `path`, with the sign-in that `address`, now on show, carries. */
  reenter(address: string, path: string, pane?: string): Found | Promise<Found>
}

/** The place in the app from which most of the partners' pages open. */
export const sourcePage = '推荐页'

export const pageAt = (url: string | undefined, rest: Omit<WebPage, 'url'>): Found => (url ? { ...rest, url } : undefined)

export function person() {
  const { accessToken, userInfo, project } = useStore()
  return { phone: userInfo.phone, token: accessToken, service_id: project.service_id, is_login: accessToken ? 1 : 0 }
}

/** What a partner wants to know of the person, in the order in which its server sent it. */
type Values = Record<string, string | null>

export async function loginData(login: Promise<PartnerLoginReply | undefined>): Promise<Values | undefined> {
  const reply = await login.catch(() => undefined)
  return succeeded(reply, { resultCode: 1000 }) ? reply.rivarIdaPostData : undefined
}

export type Encode = (text: string) => string
export const asItIs: Encode = text => text

export function pairs(values: Values, encode: Encode) {
  const write = (key: string, value: string | null) => {
    if (value === null || value === 'null') return ''
    // A nickname may come encoded already. Only what would end its pair is rewritten: people choose it themselves.
    return key === 'nickname' && encode !== escape ? String(value).replace(/[&#]/g, encodeURIComponent) : encode(String(value))
  }
  return Object.entries(values).map(([key, value]) => `${key}=${write(key, value)}`).join('&')
}

/** The address up to its referer, and what the referer starts. */
export function splitAtReferer(address: string) {
  const at = address.indexOf('referer')
  return at < 0 ? undefined : { before: address.slice(0, at), after: address.slice(at + 'referer='.length) }
}
