import { toast } from '@/shell/feedback'
import { NETWORK_FAILURE } from '@/utils/requests/failure'
import { homeService } from './home-service'
import { opening } from './opening'
import type { PartnerWays } from './partner-login'
import { type Partner, partnerOfKind } from './partners'
import { shop } from './shop'
import { travel } from './travel'
import { openWebPage, originOf, withSignIn } from './web-page'

export const partnerWays: Record<Partner, PartnerWays> = { shop, travel, homeService }

/** Where a person goes on who has signed in because a web page of this `webviewType` had asked for it. */
export async function pageAfterSignIn(webviewType: string, path: string) {
  const partner = partnerOfKind(webviewType)
  if (partner) return partnerWays[partner.id].afterSignIn(path, webviewType)
  return { url: withSignIn(path), title: '专题页', goback: 'activity', webviewType: 'activity' }
}

/** Opens what a partner's home button asks for. A pane of the home tab has a title, and rules, of its own. */
export async function reenter(webviewType: string, address: string, path: string, pane?: string) {
  const partner = partnerOfKind(webviewType)
  if (partner?.kind !== webviewType) return
  await opening(async ifStillHere => {
    const page = await partnerWays[partner.id].reenter(address, path, pane)
    // The shop's own route is no web page: without the server's help the person stays where they are.
    if (page) ifStillHere(() => (originOf(page.url) ? openWebPage(page) : toast(NETWORK_FAILURE)))
  })
}
