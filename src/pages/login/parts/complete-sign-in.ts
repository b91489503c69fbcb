import type { LoginReply } from '@/api/login_api'
import { navigateTo, redirectTo, reLaunch } from '@/shell/navigation'
import type { LivePage } from '@/shell/page'
import { useStore } from '@/store'
import { takeResidentIn } from '@/utils/account/sign-in'
import { pageAfterSignIn } from '@/utils/links/partner-ways'
import { partnerOfKind } from '@/utils/links/partners'
import { isWebLink, openWebPage, type WebPage } from '@/utils/links/web-page'

/** The web page that asked for the sign-in, and the kind of page it is. */
export interface AskedPage {
  goPageUrl: string
  pageType: string
}

/** A partner that refuses the person gives no page: the login page then stays, and another tap asks again. */
async function returnTo(login: LivePage, asked: Promise<WebPage | undefined>) {
  const page = await asked.catch(() => undefined)
  if (page && !login.ended) openWebPage(page, partnerOfKind(page.goback)?.replacesLogin ? redirectTo : navigateTo)
}

/** Who belongs to no estate yet has one with the id 0. */
export const hasEstate = () => Boolean(Number(useStore().project.service_id))

export const chooseIdentity = () => navigateTo('/page_house/select_identity', { fromLogin: 1 })

/** Takes the person in and leads on. */
export async function completeSignIn(page: LivePage, login: LoginReply, areaCode: string, asked: AskedPage, way?: string) {
  const estates = await takeResidentIn(login, areaCode, { page, way })
  if (!estates) return
  if (!estates.length) return chooseIdentity()

  const { goPageUrl, pageType } = asked
  // A tile of the home tab opens a campaign without a kind.
  const leadsBack = goPageUrl && (pageType === 'activity' || partnerOfKind(pageType) || isWebLink(goPageUrl))
  if (leadsBack) return returnTo(page, pageAfterSignIn(pageType, goPageUrl))
  if (!goPageUrl && estates.length === 1 && !hasEstate()) return chooseIdentity()
  reLaunch('/pages/index/index')
}
