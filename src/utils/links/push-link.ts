import { toast } from '@/shell/feedback'
import type { PushMessage } from '@/shell/native/contracts'
import { useStore } from '@/store'
import { openAddress, residentTabs } from '@/utils/start/tabs'
import { whenTabOpens } from './deferred-open'
import { openLogin } from './web-bridge'
import { isCampaignLink, linkedPage, openWebPage } from './web-page'

const staffTabs = ['pages/manager/home', 'pages/manager/message', 'pages/manager/mine']

function openLink(url: string) {
  if (isCampaignLink(url) && !useStore().accessToken) openLogin('activity', url)
  else openWebPage({ ...linkedPage(url), back: true }) // somebody may be writing below
}

/**
 * What a tapped notification does. One that has started the app waits for the tabs, whose start would end its page. Where the
 * sign-in has ended meanwhile, they come after a new one.
 */
export function openPush({ type, path = '' }: NonNullable<PushMessage['payload']>) {
  const open = { 1: openLink, 2: openAddress }[Number(type)]
  if (open) whenTabOpens(() => open(path), { tabs: [...residentTabs, ...staffTabs], ms: 0, outlastsSignOut: true })
  else toast(path)
}
