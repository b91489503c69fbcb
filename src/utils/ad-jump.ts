import type { AdRecord } from '@/api/ad_api'
import { whenTabOpens } from './deferred-open'
import { bannerCode, bannerPage, onOpenMiniWx, type Partner, partnerOf } from './partner-links'
import { openAddress, tabOf } from './tabs'
import { linkedPage, openWebPage } from './web-page'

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
      const partner = partnerOf(bannerCode, ad.bannerJumpPositionCd)
      if (partner) return { kind: 'partner', partner, url, title }
      return url ? { kind: 'web', url, title } : undefined
    }
    case JUMP.miniProgram:
      return { kind: 'miniProgram', id: ad.miniProgramOriginalId ?? '', path: ad.miniProgramLinkUrl }
  }
}

type Wait = (step: () => unknown) => void

const atOnce: Wait = step => step()

/** Opens what an advertisement leads to. Whoever shows the advertisement reports the click. */
export async function openAd(ad: AdRecord, { page = atOnce, tab = atOnce }: { page?: Wait, tab?: Wait } = {}) {
  const target = adTarget(ad)
  switch (target?.kind) {
    case 'page': {
      const wait = tabOf(target.address) ? tab : page
      return wait(() => openAddress(target.address))
    }
    case 'web':
      return page(() => openWebPage(linkedPage(target.url, target.title)))
    case 'partner': {
      const found = await bannerPage(target.partner, target.url, target.title)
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
    page: whenTabOpens,
    tab: step => whenTabOpens(step, { tabs: ['pages/vaziv/commerce'], ms: 2000 }),
  })
}
