import { ref } from 'vue'
import { postManagerPhoneApi } from '@/api/home_api'
import { settings } from '@/config/settings'
import { toast } from '@/shell/feedback'
import { navigateTo } from '@/shell/navigation'
import { storage } from '@/shell/storage'
import { type MenuItem, useStore } from '@/store'
import { decideForVisitor } from '@/utils/account/visitor'
import { getDeviceType, tokenObj } from '@/utils/common'
import { relations } from '@/utils/estate/relations'
import { onOpenMiniWx } from '@/utils/phone/mini-program'
import { callNumber } from '@/utils/phone/phone-actions'
import { countEvent } from '@/utils/phone/statistics'
import { NETWORK_FAILURE } from '@/utils/requests/failure'
import { openAddress } from '@/utils/start/tabs'
import { stringWithMap } from '@/utils/tool'
import { opening } from './opening'
import { isKnownHost, openWebPage, type WebPage, withSignIn } from './web-page'

// What a tap on an entry of the estate's menu does: sign-in, estate, access rule, statistics, recent list, destination.

export const UNSUPPORTED = '暂不支持此功能'

/** The entries of a group of the menu; none where the estate has no such group. */
export const entriesOf = (menu: MenuItem[], code: string) => menu.find(group => group.privilegeCode === code)?.children ?? []

// Who may.

type Rule = Pick<MenuItem, 'isNeedLogin' | 'allowedAccessTypeId'>
type Obstacle = 'signIn' | 'estate' | 'ownersPopup' | 'owners' | 'residents' | 'identity'

/** What keeps the person from an entry. A guest has no estate to miss, and is no visitor. */
export function obstacleOf({ isNeedLogin, allowedAccessTypeId }: Rule, needsEstate: boolean): Obstacle | undefined {
  const { accessToken, project } = useStore()
  if (isNeedLogin && !accessToken) return 'signIn'
  if (needsEstate && String(project.service_id) === '0') return 'estate'
  const relation = Number(project.rel_type)
  switch (allowedAccessTypeId) {
    case 2: return relation === relations.owner ? undefined : 'ownersPopup'
    case 3: return relation === relations.owner ? undefined : 'owners'
    case 4: return relation === relations.visitor ? 'residents' : undefined
    case 5: return relation === relations.visitor ? 'identity' : undefined
  }
}

// The newest entries.

const KEPT = 4

export const withNewest = (entries: MenuItem[], newest: MenuItem) =>
  [newest, ...entries.filter(({ privilegeCode }) => privilegeCode !== newest.privilegeCode)].slice(0, KEPT)

/** Whole entries: they outlast a sign-out and a change of estates, and then open under the new estate's rules. */
export const storedEntries = (key: 'recentlyUsedList' | 'historyList') => storage.records<MenuItem>(key).slice(0, KEPT)

/** Notes a service as the one used last, and returns the list. */
export function addBaseList(entry: MenuItem) {
  const entries = withNewest(storedEntries('recentlyUsedList'), entry)
  storage.set('recentlyUsedList', entries)
  return entries
}

// Where it leads.

/** A link of the menu names, as bare words, what it wants to know; the rest of its query goes. Strangers get no token. */
export function filledLink(link: string) {
  const pieces = link.split('?')
  if (pieces.length !== 2) return link
  const [page, query] = pieces
  const { accessToken, project } = useStore()
  const known = new Map<string, unknown>([['token', accessToken], ['service_id', project.service_id], ['deviceType', getDeviceType()]])
  const asked = Object.fromEntries(query.split('&').filter(word => known.has(word)).map(word => [word, known.get(word)]))
  if (isKnownHost(page)) return withSignIn(page, asked)
  delete asked.token
  return `${page}?${stringWithMap(asked)}`
}

function followPath({ privilegePath: path }: MenuItem, webPage: Omit<WebPage, 'url'>) {
  if (!path) toast(UNSUPPORTED)
  else if (/^https?:/i.test(path)) openWebPage({ ...webPage, url: filledLink(path) })
  else if (!openAddress(path)) toast(UNSUPPORTED)
}

export async function openMiniProgram(name: keyof typeof settings.miniPrograms, path: string) {
  const id = settings.miniPrograms[name]
  if (id) await onOpenMiniWx(id, path)
  else toast(UNSUPPORTED)
}

/** Calls the estate's first steward. */
export const onWyPhone = () => opening(async ifStillHere => {
  const fields = { token: tokenObj(), service_id: useStore().project.service_id, reqType: 'queryPhone' }
  const reply = await postManagerPhoneApi(fields).catch(() => undefined)
  const phone = reply?.datumList?.[0]?.mob_no
  ifStillHere(() => (phone ? callNumber(phone) : toast(reply ? '当前项目未配置管家电话' : NETWORK_FAILURE)))
})

// The whole way.

export const countEntry = ({ privilegeName }: MenuItem, place: string) =>
  countEvent('Um_Event_ModularClick', { Um_Key_ButtonName: privilegeName, Um_Key_SourcePage: place, Um_Key_SourceLocation: place })

/** How the entries of one page differ from those of another. */
interface Menu {
  /** Somebody who is signed in must have chosen an estate. */
  needsEstate?: boolean
  /** Hears of an entry that is about to open. */
  report(entry: MenuItem): void
  /** Entries that open by their code, whatever their path says. */
  byCode: Record<string, (() => unknown) | undefined>
  /** How the web-view page shows a link. */
  webPage(entry: MenuItem): Omit<WebPage, 'url'>
}

/** The page shows `components/popups/owners-only-popup` while `ownersOnly` is set. */
export function useMenuEntries({ needsEstate = false, report, byCode, webPage }: Menu) {
  const ownersOnly = ref(false)

  const turnAway: Record<Obstacle, () => unknown> = {
    signIn: () => navigateTo('/pages/login/login'),
    estate: () => toast('请先添加项目'),
    ownersPopup: () => (ownersOnly.value = true),
    owners: () => toast('当前功能仅供业主使用'),
    residents: () => toast('请先至我的-我的房产，进行认证业主/家属/租客身份'),
    identity: () => navigateTo('/page_house/select_identity'),
  }

  /** Lets the person in. Who may not is told why, or led to what is missing. */
  function admit(rule: Rule, enter: () => unknown) {
    const decide = () => {
      const obstacle = obstacleOf(rule, needsEstate)
      return obstacle ? turnAway[obstacle]() : enter()
    }
    return obstacleOf(rule, needsEstate) ? decideForVisitor(decide) : decide()
  }

  const open = (entry: MenuItem) => admit(entry, () => {
    report(entry)
    const ownWay = byCode[entry.privilegeCode]
    if (ownWay) ownWay()
    else followPath(entry, webPage(entry))
  })

  return { ownersOnly, admit, open }
}
