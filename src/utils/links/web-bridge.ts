import type { Texts, Values } from '@/api/replies'
import { logMessage } from '@/config/request-log'
import { events } from '@/shell/events'
import { native } from '@/shell/native'
import { navigateTo, reLaunch, topPage } from '@/shell/navigation'
import { useStore } from '@/store'
import { VERIFY_CODE, VERIFY_CODE_FORGET_PWD } from '@/utils/common'
import { markTab, openAddress } from '@/utils/start/tabs'
import { configCode, getDjfwRefererUrl, getWebviewUrl, onOpenMiniWx } from './partner-links'
import { isOwnHost, isWebLink, linkedPage, openWebPage } from './web-page'

// What web pages inside the app ask of it. `components/content/web-view` lets only messages from known hosts through.

// Re-entry. A partner's home button names one of the partner's own routes, and the app opens that route in a new page,
// with the sign-in that the address on show carries. Each partner takes the route in its own way; nothing comes back
// where the address has no place for it.

/** The address up to its referer, and what the referer starts. */
function getRefererUrl(address: string) {
  const at = address.indexOf('referer')
  return at < 0 ? undefined : { before: address.slice(0, at), after: address.slice(at + 'referer='.length) }
}

/** Travel keeps the query of the old referer. `mark` is the question mark as the old referer writes it. */
export function gotoReplaceURLPath(address: string, path: string, mark: '%3F' | '?' = '%3F') {
  const parts = getRefererUrl(address)
  if (!parts?.after) return undefined
  const [, query = ''] = parts.after.split(mark)
  return `${parts.before}referer=${encodeURIComponent(path)}&${query}`
}

/** The shop's login link has an empty referer, which gets the route as a whole address. */
export function gotommReplaceURLPath(address: string, path: string) {
  const parts = getRefererUrl(address)
  if (!parts || /\/#\/[^?]/.test(parts.after)) return undefined
  const { before, after } = parts
  const [app] = before.includes('/#/') ? before.split('/#/') : [before.slice(0, -1)]
  return `${before}referer=${encodeURIComponent(`${app}/#${path}`)}${after}`
}

/** Opens what a partner's home button asks for. A pane of the home tab has a title, and two rules, of its own. */
export async function reenter(webviewType: string, address: string, path: string, pane?: string) {
  const inPane = pane !== undefined
  if (webviewType === 'hpmm' && !inPane) {
    const asking = topPage()
    const page = await getWebviewUrl({ path, title: '禾品买买', code: String(configCode.shop) })
    if (topPage() === asking) openWebPage(page)
    return
  }
  const reentries: Record<string, [title: string, url?: string]> = {
    hpmm: ['禾品买买', gotommReplaceURLPath(address, path)],
    lycx: ['旅游出行', gotoReplaceURLPath(address, path, inPane ? '?' : '%3F')],
    djfw: ['到家服务', getDjfwRefererUrl(address, path)],
  }
  const [title, url] = reentries[webviewType] ?? []
  if (url) openWebPage({ title: pane ?? title, webviewType, sourcePage: '推荐页', url })
}

/** The login page leads back to the web page that asked for the sign-in. */
export const openLogin = (pageType: string, pageUrl: string) => navigateTo('/pages/login/login', { goPage: 1, pageType, pageUrl })

/** These go on to the server as they came, number or text. */
const passedOn = ['id', 'taskCode'] as const

/** A message as the app reads it: its other fields are text, and what is neither text nor number is left out. */
export interface Message extends Values<typeof passedOn[number]>,
  Texts<'path' | 'url' | 'is_back_home' | 'webviewType' | 'appId' | 'title' | 'summary' | 'imageUrl' | 'href'>,
  Texts<'MainTitle' | 'Subtitle' | 'sharePictures' | 'ShareVisitLink' | 'depth'> {
  type: string
}

/** Web pages post a message alone or in a list, of which the first counts. */
export function readMessage(posted: unknown): Message | undefined {
  const { data } = Object(posted)
  const fields = Object.entries(Object(Array.isArray(data) ? data[0] : data))
    .filter(([, value]) => value && ['string', 'number'].includes(typeof value))
    .map(([name, value]) => [name, passedOn.some(kept => kept === name) ? value : String(value)])
  const message = Object.fromEntries(fields)
  return message.type ? message : undefined
}

/** What the web-view page tells of itself. */
export interface Holder {
  webURL: string
  webviewType: string
  pageName: string
  /** Keeps reporting the campaign's task that is under way; without a code there is none. */
  reportTask(taskCode: string | number): void
  close(): void
}

type Handlers = Record<string, (message: Message, holder: Holder) => unknown>

const keepTask = ({ taskCode = '' }: Message) => useStore().setTaskCode(taskCode)

const share = ({ title = '', summary = '', imageUrl = '', href = '' }: Partial<Message>) =>
  native.shareCard({ title, summary, imageUrl, href }).catch(error => console.warn('share', error))

/** Obeyed from every known host. */
const partnerMessages: Handlers = {
  zizHome({ path = '', is_back_home }, { webURL, webviewType }) {
    if (is_back_home !== '1') return reenter(webviewType, webURL, path)
    markTab('pages/vaziv/travel')
    reLaunch('/pages/vaziv/travel', { is_select_address: 1 })
  },
  zizLogin({ path = '' }, { webviewType }) {
    openLogin(webviewType, webviewType === 'lycx' ? path.replaceAll('&amp;', '&') : path)
  },
  TaskJump(message) {
    keepTask(message)
    if (String(message.taskCode) === '3') void share(message)
  },
  TqjShare: message =>
    share({ title: message.MainTitle, summary: message.Subtitle, imageUrl: message.sharePictures, href: message.ShareVisitLink }),
  wxShare: share,
  close: (_, { close }) => close(),
}

export function openCampaignLink({ title, path: url = '', webviewType }: Texts<'title' | 'path' | 'webviewType'>) {
  if (!/^https?:/i.test(url)) openAddress(url)
  // A link to another campaign comes without the sign-in, and gets it here as a banner's does.
  else openWebPage(webviewType && webviewType !== 'other' ? { title, url, webviewType } : linkedPage(url, title))
}

/** Obeyed from our own H5 pages only: they open pages of the app and answer for a passed captcha. */
const campaignMessages: Handlers = {
  activity(message, { reportTask }) {
    keepTask(message)
    reportTask(message.taskCode ?? '')
    openCampaignLink(message)
  },
  TeamSharingPageJump(message) {
    keepTask(message)
    openAddress(message.url ?? '')
  },
  TeamSharing(message) {
    keepTask(message)
    void share(message)
  },
  ThanksgivingJump: ({ url = '' }) => openAddress(url),
  verify: ({ id }, { pageName }) => events.emit(pageName === 'forgetPwd' ? VERIFY_CODE_FORGET_PWD : VERIFY_CODE, { id }),
  miniProgram: ({ appId = '', path }) => onOpenMiniWx(appId, path),
}

/** Does what a web page asks of the web-view page. */
export function obey(message: Message, origin: string, holder: Holder) {
  logMessage(message)
  const known = isWebLink(holder.webURL) && isOwnHost(origin) ? { ...partnerMessages, ...campaignMessages } : partnerMessages
  if (Object.hasOwn(known, message.type)) known[message.type](message, holder)
}
