import type { LoginReply } from '@/api/login_api'
import { succeeded } from '@/config/verdict'
import { events } from '@/shell/events'
import { toast } from '@/shell/feedback'
import { navigateTo, redirectTo, reLaunch } from '@/shell/navigation'
import { storage } from '@/shell/storage'
import { useStore } from '@/store'
import { pageAfterSignIn } from '@/utils/partner-links'
import { keepProfile, keepSignIn, queryProfile } from '@/utils/sign-in'
import { openWebPage, type WebPage } from '@/utils/web-page'

export const CROWDED = '当前登录用户过多排队中，请稍后再试'

/** The web page that asked for the sign-in, and the kind of page it is. */
export interface AskedPage {
  goPageUrl: string
  pageType: string
}

const askingKinds = ['lycx', 'hpmm', 'djfw', 'jdqx', 'activity']

/** A partner that refuses the person gives no page: the login page then stays. */
function returnTo(page?: WebPage) {
  if (page) openWebPage(page, page.goback === 'djfw' ? redirectTo : navigateTo)
}

const chooseIdentity = () => navigateTo('/page_house/select_identity', { fromLogin: 1 })

/** Keeps the accepted sign-in, fetches the person's profile and leads on. */
export async function completeSignIn(login: LoginReply, areaCode: string, asked: AskedPage) {
  const estates = keepSignIn(login)
  if (!estates.length) return chooseIdentity()

  const reply = await queryProfile().catch(() => void toast(CROWDED))
  if (!succeeded(reply, { statu: 'success' })) return
  const known = keepProfile(reply, login.newCust, areaCode)
  events.emit('login_and_exit')
  if (!known) return
  storage.set('userListLength', estates.length)

  const { goPageUrl, pageType } = asked
  if (goPageUrl && askingKinds.includes(pageType)) return returnTo(await pageAfterSignIn(pageType, goPageUrl))
  if (!goPageUrl && estates.length === 1 && Number(useStore().project.service_id) === 0) return chooseIdentity()
  reLaunch('/pages/index/index')
}
