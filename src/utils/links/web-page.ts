import { settings } from '@/config/settings'
import { type Address, navigateTo, type redirectTo } from '@/shell/navigation'
import { decode, formatAddress, type QueryValues, toQuery } from '@/shell/query'
import { useStore } from '@/store'
import { stringWithMap } from '@/utils/tool'

export interface WebPage {
  url: string
  /** The same page without the sign-in, where `url` is a partner's login link. */
  plain?: string
  title?: string
  /** Draws the title bar; true unless said otherwise. */
  isNav?: boolean
  /** The partner or campaign kind of the page. */
  webviewType?: string
  /** The close button closes this page only. */
  back?: boolean
  /** Set by a hand-back after signing in: the close button leads to the tabs. */
  goback?: string
  /** The page that opened the captcha. */
  pageName?: string
  sourcePage?: string
}

export const WEB_VIEW = '/pages/common/pv_webview'

/** Opens a web link inside the app, above the current page or in its place. */
export function openWebPage({ isNav = true, back, ...page }: WebPage, open: typeof navigateTo | typeof redirectTo = navigateTo) {
  return open(WEB_VIEW, { ...page, isNav, back: back ? '1' : undefined })
}

/** The same for a page whose route comes from outside: the server may have a newer build, with pages that this one doesn't know. */
export const webLinkTo = (route: string, query?: QueryValues) => settings.h5Url + formatAddress(route, toQuery(query))

/** The web address of one of our own pages: for a frame, a share card or a QR code. */
export const webLink = (page: Address, query?: QueryValues) => webLinkTo(page.slice(1), query)

/** Whether an address is one of those that `webLink` writes. The server's other pages have the same origin. */
export const isWebLink = (url: string) => url.startsWith(settings.h5Url)

function parsed(url: string) {
  try {
    return new URL(url)
  } catch {
    return undefined
  }
}

export const originOf = (url: string) => parsed(url)?.origin.replace(/\.(?=:|$)/, '') ?? '' // "example.com." is the same host

/** The operator's own servers. */
export const isOwnHost = (url: string) => [settings.h5Url, settings.baseUrl].map(originOf).includes(originOf(url))

/** The hosts that may learn who is signed in, and whose pages the app obeys: the operator's and the configured partners'. */
export const isKnownHost = (url: string) =>
  isOwnHost(url) || settings.partnerHosts.map(host => `https://${host}`).includes(originOf(url))

/**
 * Adds who is signed in, and where, to a link: the only place that does. A link to strangers stays as it is, whatever it
 * contains. Without `signIn` it is what campaign pages read, at the end of their link; older pages have other names for it.
 */
export function withSignIn(url: string, signIn?: Record<string, unknown>) {
  if (!isKnownHost(url)) return url
  const { accessToken, project } = useStore()
  return `${url}${url.includes('?') ? '&' : '?'}${stringWithMap(signIn ?? { accessToken, serviceId: project.service_id })}`
}

/** The address without the pairs of these names, but for the one with this value. */
function withoutPairs(url: string, names: string[], but: string) {
  // A browser drops line breaks and tabs from an address: they must not hide a name.
  return url.replace(/[\t\r\n]/g, '').replace(/([?&#])([^?&#=]+)=([^?&#]*)/g, (pair, mark, name, value) =>
    names.includes(decode(name)) && decode(value).split('#')[0] !== but ? mark : pair)
}

/** The address without the sign-ins in it, but for the one with this token. Our pages and the operator's older ones have these names for it. */
export const withoutSignIn = (url: string, but = '') => withoutPairs(url, ['accessToken', 'token', 'tokenObj'], but)

/**
 * Anybody can write a link to one of the operator's pages that signs its reader in as somebody else, who then gets what the reader
 * types there. What the app shows keeps only the person's own sign-in.
 */
export function withOwnSignInOnly(url: string) {
  // A server with a further name has our web pages too.
  if (!isOwnHost(url) && !parsed(url)?.pathname.includes('/tq-vaziv/')) return url
  const { accessToken, userInfo } = useStore()
  const link = withoutSignIn(url, accessToken)
  // An evaluation needs no sign-in: it goes, with the reader's phone number, to the customer whom the link names.
  return link.includes('evaluate/evaluate?') ? withoutPairs(link, ['cust_id'], String(userInfo.cust_id)) : link
}

export const isCampaignLink = (url: string) => url.includes('tovi_type=activity')

/** The page behind a link of a menu, an advertisement or a push. Campaign pages are marked in their link and open signed in. */
export const linkedPage = (url: string, title = ''): WebPage =>
  isCampaignLink(url) ? { title, webviewType: 'activity', url: withSignIn(url) } : { title, url }
