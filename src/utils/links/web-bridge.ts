import type { Texts, Values } from '@/api/replies'
import { logMessage } from '@/config/request-log'
import { events } from '@/shell/events'
import { toast } from '@/shell/feedback'
import { native } from '@/shell/native'
import { navigateTo, reLaunch } from '@/shell/navigation'
import { useStore } from '@/store'
import { VERIFY_CODE, VERIFY_CODE_FORGET_PWD } from '@/utils/common'
import { onOpenMiniWx } from '@/utils/phone/mini-program'
import { markTab, openAddress } from '@/utils/start/tabs'
import { reenter } from './partner-ways'
import { partners } from './partners'
import { isOwnHost, isWebLink, linkedPage, openWebPage } from './web-page'

// What web pages inside the app ask of it. `components/content/web-view` lets only messages from known hosts through.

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
    openLogin(webviewType, webviewType === partners.travel.kind ? path.replaceAll('&amp;', '&') : path)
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
  toast: ({ title }) => toast(title),
}

/** Does what a web page asks of the web-view page. */
export function obey(message: Message, origin: string, holder: Holder) {
  logMessage(message)
  const known = isWebLink(holder.webURL) && isOwnHost(origin) ? { ...partnerMessages, ...campaignMessages } : partnerMessages
  if (Object.hasOwn(known, message.type)) known[message.type](message, holder)
}
