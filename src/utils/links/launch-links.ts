import { type Address, navigateTo } from '@/shell/navigation'
import { parseAddress, type Query, type QueryValues } from '@/shell/query'
import { storage } from '@/shell/storage'
import { useStore } from '@/store'
import { openAboveTab, openOnce, whenTabOpens } from './deferred-open'
import { linkedPage, openWebPage, webLinkTo } from './web-page'

// Links of the scheme `tqowner`. Any web page can write one, so a link opens only what people share.

/** The storage key of a link that waits for a sign-in. */
const WAITING = 'arguments'

/** The first of these that a link contains, anywhere, is its kind. */
const kinds = ['invitecode', 'teamId', 'invitionCustPhone', 'activityShare', 'ugcShare'] as const

const sharedPages = [
  'page_activity/myActivity',
  'page_activity/myActivity_detail',
  'page_integration/integral_paradise',
  'page_ugc/ugc_activity_detail',
  'page_ugc/ugc_dynamic_detail',
  'page_ugc/ugc_information_detail',
  'page_ugc/ugc_video_detail/video',
] as const

/** Writes the links of the landing pages. Older apps read them too: values go in as they came, and the odd "?&" stays. */
export const appLinks = {
  invitation: ({ invite_code = '' }: Partial<Query>) => `tqowner://invitecode=${invite_code}`,
  team: ({ teamId = '' }: Partial<Query>) => `tqowner://teamId=${teamId}`,
  jigsaw: ({ invitionCustPhone = '' }: Partial<Query>) => `tqowner://invitionCustPhone=${invitionCustPhone}`,
  page: (activityPath: string) => () => `tqowner://ugcShare?params=${JSON.stringify({ activityPath })}`,
  campaign: (operationCode?: string) => ({ activityShareCode = '', activityPath = '', activityTitle = '' }: Partial<Query>) =>
    `tqowner://activityShare?${operationCode ? `operationCode=${operationCode}` : ''}`
    + `&activityShareCode=${activityShareCode}&activityPath=${activityPath}&activityTitle=${activityTitle}`,
}

export type LinkTarget =
  | { route: Address, query?: QueryValues }
  | { campaign: string, title: string, query: QueryValues }

export interface LaunchLink {
  kind: typeof kinds[number]
  /** All that follows the first "=". */
  value: string
  /** Missing where the link can't be read, or asks for a page that nobody shares. */
  target?: LinkTarget
}

function sharedCampaign(link: string): LinkTarget | undefined {
  const { activityPath = '', activityTitle = '', activityShareCode = '' } = parseAddress(link).query
  return /^\w+$/.test(activityPath) ? { campaign: activityPath, title: activityTitle, query: { activityShareCode } } : undefined
}

/** The JSON text is written as it is; some browsers escape it on its way. */
function sharedPage(link: string): LinkTarget | undefined {
  try {
    const { activityPath, ...query } = JSON.parse(parseAddress(link).query.params)
    delete query.shareActivity // or the page would take itself for the shared copy in a browser
    delete query.cust_id // whoever has shared it: their sign-ups would pass for the reader's
    const route = sharedPages.find(page => page === parseAddress(activityPath).route)
    return route && { route: `/${route}`, query }
  } catch {
    return undefined
  }
}

const targets: Record<LaunchLink['kind'], (value: string, link: string) => LinkTarget | undefined> = {
  invitecode: () => ({ route: '/page_invite/invite_user' }),
  teamId: teamId => ({ campaign: 'double_eleven', title: '双十一活动', query: { teamId } }),
  invitionCustPhone: invitionCustPhone => ({ campaign: 'doubleDenier', title: '双旦活动', query: { invitionCustPhone } }),
  activityShare: (_, link) => sharedCampaign(link),
  ugcShare: (_, link) => sharedPage(link),
}

/** Nothing for a link that only brings the app to the front. */
export function readLaunchLink(link: string): LaunchLink | undefined {
  const kind = kinds.find(keyword => link.includes(keyword))
  const value = link.split('=').slice(1).join('=')
  return kind && { kind, value, target: targets[kind](value, link) }
}

function open(target: LinkTarget) {
  if ('route' in target) return target.query ? navigateTo(target.route, target.query) : openOnce(target.route)
  const url = webLinkTo(`page_activity_topic/${target.campaign}`, { tovi_type: 'activity', subjectConfigId: 1, ...target.query })
  return openWebPage({ ...linkedPage(url, target.title), back: true }) // somebody may be writing below
}

/** Follows the link that waits, once somebody is signed in. The home tab calls it, since every sign-in ends there. */
export function getShare() {
  const waiting = String(storage.get(WAITING))
  const link = readLaunchLink(waiting)
  if (!link) return
  const { kind, value, target } = link
  const store = useStore()
  if (kind === 'invitecode') store.setInvitecode(value)
  if (kind === 'teamId') store.setTeamId(value)
  if (kind === 'invitionCustPhone') store.setInvitionCustPhone(value)
  if (!store.accessToken) return
  // It waits until it opens: the first replies may end an old sign-in. At the start the home tab asks for it too, and it opens once.
  whenTabOpens(() => {
    if (storage.get(WAITING) !== waiting) return
    storage.remove(WAITING)
    if (target) open(target)
  })
}

/** A link has started the app or brought it to the front. */
export function followLaunchLink(link: string) {
  if (!readLaunchLink(link)) return
  storage.set(WAITING, link)
  getShare()
  if (!useStore().accessToken) openAboveTab('/pages/login/login')
}
