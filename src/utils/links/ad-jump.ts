import { postThirdPageLoginByCrmebApi } from '@/api/activity_topic_api'
import type { AdRecord } from '@/api/ad_api'
import { succeeded } from '@/config/verdict'
import { showModal } from '@/shell/feedback'
import { isAddress, navigateTo, pages, reLaunch } from '@/shell/navigation'
import { useStore } from '@/store'
import { decideForVisitor } from '@/utils/account/visitor'
import { relations } from '@/utils/estate/relations'
import { onOpenMiniWx } from '@/utils/phone/mini-program'
import type { Place } from '@/utils/phone/position'
import { markTab, openAddress, tabAddress } from '@/utils/start/tabs'
import { whenTabOpens } from './deferred-open'
import { partnerWays } from './partner-ways'
import { type Partner, partnerOf, partners } from './partners'
import { isCampaignLink, isOwnHost, linkedPage, openWebPage, type WebPage, withSignIn } from './web-page'

/** `gotoCd`: what an advertisement leads to. */
const JUMP = { page: '30', web: '40', miniProgram: '50' }

export type AdTarget =
  | { kind: 'page', address: string }
  | { kind: 'web', url: string, title: string }
  | { kind: 'partner', partner: Partner, url: string, title: string }
  | { kind: 'miniProgram', id: string, path?: string }

/** What an advertisement opens; nothing when its kind is unknown or its address is missing. */
export function adTarget(ad: AdRecord): AdTarget | undefined {
  const { adTitle: title = '', h5LinkUrl: url = '', appLinkUrl: address = '' } = ad
  switch (String(ad.gotoCd)) {
    case JUMP.page:
      return address ? { kind: 'page', address } : undefined
    case JUMP.web: {
      const partner = partnerOf('banner', ad.bannerJumpPositionCd)?.id
      if (partner) return { kind: 'partner', partner, url, title }
      return url ? { kind: 'web', url, title } : undefined
    }
    case JUMP.miniProgram:
      return { kind: 'miniProgram', id: ad.miniProgramOriginalId ?? '', path: ad.miniProgramLinkUrl }
  }
}

type Wait = (step: () => unknown) => void

const atOnce: Wait = step => step()

/** What the places that show advertisements do differently. */
export interface Manner {
  /** Runs the step that opens a page, and the one that switches to a tab. */
  page?: Wait
  tab?: Wait
  /** A tab opens afresh, and every other page ends. */
  relaunch?: boolean
  /** Asked before the shop opens. */
  locate?: () => Promise<Place>
  /** A guest gets the login page in place of a page of the app. */
  signInFirst?: boolean
  /** A questionnaire learns who answers it, and a visitor is asked to prove an identity first. */
  questionnaires?: boolean
  /** The server writes the home service's link, not the app. */
  homeServiceByServer?: boolean
}

export const isQuestionnaire = (url: string) =>
  !isCampaignLink(url) && ['/web-extend/mobile/html/ques/quesList.html', 'question.html'].some(page => url.includes(page))

/** Hands `open` the link that tells who answers, and for which estate. A visitor is asked to prove an identity instead. */
export const openQuestionnaire = (url: string, open: (url: string) => unknown) => decideForVisitor(async () => {
  const { userInfo: { cust_id = '' }, project: { service_id = 0, rel_type } } = useStore()
  if (Number(rel_type) !== relations.visitor) {
    const channel = url.includes('release_channels_cd=20') ? {} : { release_channels_cd: 20 }
    open(isOwnHost(url) ? withSignIn(url, { ...channel, cust_id, service_id }) : url)
  } else if (await showModal({ content: '请先进行身份认证', confirmText: '认证' })) {
    navigateTo('/page_house/select_identity')
  }
})

/** Where the server doesn't help, the plain link opens. */
async function homeServicePage(path: string, title: string): Promise<WebPage> {
  const body = { path, thirdPathTypeCode: String(partners.homeService.codes.mall), serviceId: useStore().project.service_id }
  const reply = await postThirdPageLoginByCrmebApi(body).catch(() => undefined)
  const url = reply?.result || path
  return { title, url, webviewType: succeeded(reply, { code: 1000 }) ? partners.homeService.kind : 'other' }
}

function relaunchOn(tab: string) {
  markTab(tab)
  if (isAddress(tab)) reLaunch(tab)
}

/** Opens what an advertisement leads to. Whoever shows the advertisement reports the click. */
export async function openAd(ad: AdRecord, { page = atOnce, tab = atOnce, ...manner }: Manner = {}) {
  const target = adTarget(ad)
  switch (target?.kind) {
    case 'page': {
      const address = manner.signInFirst && !useStore().accessToken ? '/pages/login/login' : target.address
      const tabPage = tabAddress(address)
      return (tabPage ? tab : page)(() => (tabPage && manner.relaunch ? relaunchOn(tabPage) : openAddress(address)))
    }
    case 'web': {
      const { url, title } = target
      if (!manner.questionnaires || !isQuestionnaire(url)) return page(() => openWebPage(linkedPage(url, title)))
      return page(() => openQuestionnaire(url, link => openWebPage({ title: title || '问卷调查', url: link })))
    }
    case 'partner': {
      const { partner, url, title } = target
      const found = partner === 'homeService' && manner.homeServiceByServer
        ? await homeServicePage(url, title)
        : await partnerWays[partner].fromBanner(url, title, partner === 'shop' ? await manner.locate?.() : undefined)
      return found && page(() => openWebPage(found))
    }
    case 'miniProgram':
      return onOpenMiniWx(target.id, target.path)
  }
}

/** The launch advertisement: the app goes on, and what was tapped opens once the tabs are up. */
export function openLaunchAd(ad: AdRecord, launchApp: () => void) {
  if ([JUMP.page, JUMP.web].includes(String(ad.gotoCd))) launchApp()
  return openAd(ad, {
    // A partner may answer late: what somebody has opened meanwhile stays on show.
    page: step => pages().length > 1 || whenTabOpens(step),
    tab: step => whenTabOpens(step, { tabs: ['pages/vaziv/commerce'], ms: 2000 }),
  })
}
