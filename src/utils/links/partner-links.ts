import { postThirdPageLoginByCrmebApi } from '@/api/activity_topic_api'
import { postThirdPageConfigApi } from '@/api/ad_api'
import { postHepinLogin, postRivarIdaConfig, postRivarIdaLogin, postTourismLogin } from '@/api/mall_login_api'
import type { PartnerLoginReply } from '@/api/replies'
import type { Fields } from '@/config/request'
import { answered, succeeded } from '@/config/verdict'
import { showModal } from '@/shell/feedback'
import { native } from '@/shell/native'
import { decode } from '@/shell/query'
import { useStore } from '@/store'
import { within } from '@/utils/requests/failure'
import { type WebPage, withSignIn } from './web-page'

// The partners' web apps: links that open them signed in. Whatever gives no link gives `undefined`, and says nothing.

export type Partner = 'shop' | 'travel' | 'homeService'

/** `webviewType`: tells the web-view page whose page it shows. */
export const partnerKind = { shop: 'hpmm', travel: 'lycx', homeService: 'djfw' }

/** Whether a page is a partner's: whatever stands in the query of its login link may open the person's account there. */
export const isPartnerKind = (webviewType: string) => [...Object.values(partnerKind), 'jdqx'].includes(webviewType)

/** The services in the order in which pages list them: the brand, the tab of its orders, the title of its web page. */
export const partnerServices = [
  { partner: 'shop', brand: '禾品买买', orderTab: '零售', title: '禾品买买' },
  { partner: 'travel', brand: '禾邻旅行', orderTab: '文旅', title: '旅游出行' },
  { partner: 'homeService', brand: '禾客到家', orderTab: '到家', title: '到家服务' },
] as const

// One set of partners, three numberings. Each belongs to the field and the service that it names.

/** `thirdPathTypeCode` where a configured link is looked up, and `productLinkSourceType` of campaign goods. */
export const configCode = { homeService: 1, shop: 2, travel: 3 }
/** `thirdPathTypeCode` of the points mall, and `source` of its prizes, coupons and orders. */
export const mallCode = { shop: 1, travel: 2, homeService: 3 }
/** `bannerJumpPositionCd` of an advertisement. */
export const bannerCode = { shop: 10, travel: 20, homeService: 30 }

/** Codes arrive as numbers and as text. */
export const partnerOf = (codes: Record<Partner, number>, code: unknown) =>
  (Object.keys(codes) as Partner[]).find(partner => String(codes[partner]) === String(code))

/** The service that a coupon or a prize names as its source. */
export const serviceOf = (source: unknown) => partnerServices.find(({ partner }) => partner === partnerOf(mallCode, source))

export interface PlainLink {
  path: string
  title: string
  /** The partner's number, in the numbering of `codes`. */
  code: unknown
  codes?: typeof configCode | typeof mallCode
  /** A campaign page knows its estate from its own link. */
  serviceId?: unknown
  /** What opens without the server's help, where `path` is only the partner's own route. */
  fallback?: string
  /** What opens in its place where the server doesn't answer at all. */
  unanswered?: WebPage
  /** Nothing may open where the server doesn't answer: the look-up rejects. */
  needsAnswer?: boolean
  /** The plain link is marked as the partner's page too. */
  alwaysPartner?: boolean
}

/** In ms: a tapped link opens then without the sign-in, and not only once the request has given up. */
const PATIENCE = 5000

/** Has the server turn a partner's plain link into one that is signed in. Without its help the plain link opens. */
export async function getWebviewUrl(link: PlainLink): Promise<WebPage> {
  const { path, title, code, codes = configCode, serviceId, fallback = path, unanswered } = link
  const ask = codes === mallCode ? postThirdPageLoginByCrmebApi : postThirdPageConfigApi
  const body = { path, thirdPathTypeCode: code, serviceId: serviceId ?? (useStore().project.service_id || '') }
  const reply = await (link.needsAnswer ? ask(body) : within(ask(body), PATIENCE)).catch(() => undefined)
  if (!reply && unanswered) return unanswered
  if (link.needsAnswer) answered(reply)
  const partner = partnerOf(codes, code)
  const webviewType = partner && partnerKind[partner]
  if (succeeded(reply, { code: 1000 }) && reply.result) return { title, url: reply.result, plain: fallback, webviewType }
  return link.alwaysPartner ? { title, url: fallback, webviewType } : { title, url: fallback }
}

function person() {
  const { accessToken, userInfo, project } = useStore()
  return { phone: userInfo.phone, token: accessToken, service_id: project.service_id, is_login: accessToken ? 1 : 0 }
}

/** What a partner wants to know of the person, in the order in which its server sent it. */
type Values = Record<string, string | null>

async function loginData(login: Promise<PartnerLoginReply | undefined>): Promise<Values | undefined> {
  const reply = await login.catch(() => undefined)
  return succeeded(reply, { resultCode: 1000 }) ? reply.rivarIdaPostData : undefined
}

type Encode = (text: string) => string
const asItIs: Encode = text => text

function pairs(values: Values, encode: Encode) {
  const write = (key: string, value: string | null) => {
    if (value === null || value === 'null') return ''
    // A nickname may come encoded already. Only what would end its pair is rewritten: people choose it themselves.
    return key === 'nickname' && encode !== escape ? String(value).replace(/[&#]/g, encodeURIComponent) : encode(String(value))
  }
  return Object.entries(values).map(([key, value]) => `${key}=${write(key, value)}`).join('&')
}

export interface Place {
  longitude: string | number
  latitude: string | number
}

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

/**
 * `referer` is the page to land on as it stands in the link; it may build on the one that the server proposes. `differing`
 * are the fields that this way in sends otherwise than the home tab's pane.
 */
export async function travelLink(referer: string | ((proposed: string) => string), differing: Fields = {}) {
  const login = await loginData(postTourismLogin({ functionId: '1', ...person(), cust_id: useStore().userInfo.cust_id, ...differing }))
  if (!login?.login_url) return undefined
  const { login_url: base, ...values } = login
  values.referer = typeof referer === 'string' ? referer : referer(values.referer ?? '')
  return `${base}?${pairs(values, asItIs)}`
}

interface HomeServiceLink {
  /** The page to land on, where an advertisement leads there. Others add theirs with `getDjfwRefererUrl`. */
  referer?: string
  /** The place in the app that the person comes from. */
  sourcePage?: string
}

export async function homeServiceLink({ referer, sourcePage = '到家服务' }: HomeServiceLink = {}) {
  const { accessToken: token, project: { service_id } } = useStore()
  const [config, login] = await Promise.all([
    postRivarIdaConfig({ spList: ['login_type', 'login_url'], token, service_id }).catch(() => undefined),
    loginData(postRivarIdaLogin({ functionId: '2', ...person() })),
  ])
  if (!config?.login_url || !login) return undefined
  const { login_url: base } = config
  delete login.money
  if (referer !== undefined) return `${base}&${pairs({ ...login, referer }, encodeURI)}`
  delete login.referer
  return `${base}&${pairs(login, encodeURI)}&sourcePage=${encodeURI(sourcePage)}`
}

/** Lands the person on one of the home service's own pages; a later referer counts before an earlier one. */
export const getDjfwRefererUrl = (link: string, path: string) => `${link}&referer=${encodeURIComponent(path)}`

const page = (url: string | undefined, rest: Omit<WebPage, 'url'>): WebPage | undefined => (url ? { ...rest, url } : undefined)

/** The web page behind an advertisement that leads into a partner's app. */
export async function bannerPage(partner: Partner, link: string, title = '', place?: Place) {
  if (partner === 'homeService') return page(await homeServiceLink({ referer: link }), { title, webviewType: 'jdqx' })
  const url = partner === 'shop'
    ? shopLink({ referer: link, place, encode: escape })
    : travelLink(encodeURIComponent(link), { token: undefined })
  return page(await url, { title, webviewType: partnerKind[partner], sourcePage: '推荐页' })
}

/**
 * Where a person goes on who has signed in because a web page had asked for it: `kind` is that page's `webviewType`,
 * `path` what it wants to come back to, an address or a partner's own route.
 */
export async function pageAfterSignIn(kind: string, path: string) {
  const sourcePage = '推荐页'
  switch (kind) {
    case 'lycx': {
      const url = await travelLink(encodeURIComponent(path), { service_id: useStore().project.service_id ?? '-1' })
      return page(url, { title: '旅游出行', goback: 'lycx', sourcePage })
    }
    case 'hpmm': {
      // The shop encodes those of its routes that have several query keys.
      const route = path.includes('%26') ? decode(path) : path
      const url = await shopLink({ route, place: { longitude: '', latitude: '' } })
      return page(url, { title: '禾品买买', goback: 'hpmm', webviewType: 'hpmm', sourcePage })
    }
    case 'djfw':
    case 'jdqx': {
      const title = kind === 'djfw' ? '到家服务' : '家电清洗'
      const url = await homeServiceLink({ sourcePage: title })
      return page(url && getDjfwRefererUrl(url, path), { title, goback: 'djfw', webviewType: 'djfw', sourcePage })
    }
    default:
      return page(withSignIn(path), { title: '专题页', goback: 'activity', webviewType: 'activity' })
  }
}

/** Opens a mini program of the messaging app. `type` 0 is its released version. */
export async function onOpenMiniWx(id: string, path = '', type = 0) {
  const services = await native.shareServices().catch(() => undefined)
  if (!services) await showModal({ title: '获取服务供应商失败', confirmText: '知道了', showCancel: false })
  else if (!services.includes('weixin')) await showModal({ content: '当前环境不支持微信操作!', showCancel: false })
  else await native.launchMiniProgram({ id, path, type })
}
