import { postHepinLogin } from '@/api/mall_login_api'
import { decode } from '@/shell/query'
import type { Place } from '@/utils/phone/position'
import { asItIs, type Encode, loginData, pageAt, pairs, type PartnerWays, person, sourcePage, splitAtReferer } from './partner-login'
import { partners } from './partners'
import { getWebviewUrl } from './plain-link'

interface ShopLink {
  /** The page to land on, a whole address; without one the shop opens on its front page. */
  referer?: string
  /** The same as one of the shop's own routes. */
  route?: string
  /** Where the person is, with empty values while that isn't known. */
  place?: Place
  /** The shop reads the links of advertisements with `unescape`. */
  encode?: Encode
}

export async function shopLink({ referer, route, place, encode = asItIs }: ShopLink = {}) {
  const login = await loginData(postHepinLogin({ functionId: referer === undefined ? '3' : '2', ...person() }))
  if (!login?.login_url) return undefined
  const { login_url: base, ...values } = login
  if (referer !== undefined) values.referer = referer
  if (route !== undefined) delete values.referer
  const app = /^.*?\/#(?=\/)/.exec(base)?.[0] ?? ''
  return [
    `${base}&${pairs(values, encode)}`,
    place && `longitude=${place.longitude}&latitude=${place.latitude}`,
    `sourcePage=${encode(encodeURI('禾邻专区'))}&toviType=home`,
    route !== undefined && `referer=${encodeURIComponent(app + route)}`,
  ].filter(Boolean).join('&')
}

/** The login link on show has an empty referer, which gets the route as a whole address. */
export function shopAt(address: string, path: string) {
  const parts = splitAtReferer(address)
  if (!parts || /\/#\/[^?]/.test(parts.after)) return undefined
  const { before, after } = parts
  const [app] = before.includes('/#/') ? before.split('/#/') : [before.slice(0, -1)]
  return `${before}referer=${encodeURIComponent(`${app}/#${path}`)}${after}`
}

const { kind: webviewType, title: ownTitle, codes } = partners.shop

export const shop: PartnerWays = {
  async fromBanner(link, title, place) {
    return pageAt(await shopLink({ referer: link, place, encode: escape }), { title, plain: link, webviewType, sourcePage })
  },
  async afterSignIn(path) {
    // The shop encodes those of its routes that have several query keys.
    const route = path.includes('%26') ? decode(path) : path
    const url = await shopLink({ route, place: { longitude: '', latitude: '' } })
    return pageAt(url, { title: ownTitle, goback: webviewType, webviewType, sourcePage })
  },
  reenter(address, path, pane) {
    if (pane === undefined) return getWebviewUrl({ path, title: ownTitle, code: String(codes.config) })
    return pageAt(shopAt(address, path), { title: pane, webviewType, sourcePage })
  },
}
