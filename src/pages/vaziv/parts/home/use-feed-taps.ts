/*
 * Sends each tap on the home feed to a page of the app, a web page or a mini program. Icons and
 * hot areas choose by a type code, while goods go to the shop. Links that must first be built
 * share `openFound`, which opens the page found or shows the network failure.
 */
import type { HotArea, SelectedGoods } from '@/api/home_tab_api'
import { toast } from '@/shell/feedback'
import { navigateTo } from '@/shell/navigation'
import { type MenuItem, useStore } from '@/store'
import { partners } from '@/utils/links/partners'
import { opening } from '@/utils/links/opening'
import { openWebPage, type WebPage, withSignIn } from '@/utils/links/web-page'
import type { Locator } from '@/utils/phone/position'
import { countEvent } from '@/utils/phone/statistics'
import { NETWORK_FAILURE } from '@/utils/requests/failure'
import { openAddress } from '@/utils/start/tabs'

/** `pathTypeCode` of an icon, `jumpType` of a hot area. */
const LEADS_TO = { page: '1', link: '2', miniProgram: '3' }
/** `h5PathType` of a hot area; the lower ones are the partners. */
const CAMPAIGN = '4'

const sourcePage = '推荐页'

// Loaded with the first tap that needs them: the start stays small.
const plainLinks = () => import('@/utils/links/plain-link')
const shop = () => import('@/utils/links/shop')
const miniPrograms = () => import('@/utils/phone/mini-program')

async function openMiniProgram(entry: string) {
  // An icon packs its mini program into JSON text, such as {"id":"a","path":"b"}. Malformed text
  // or a failed opening ends in a warning, and without an id nothing opens. The await keeps a
  // rejected opening inside this try.
  try {
    const { id, path } = JSON.parse(entry)
    if (id) await (await miniPrograms()).onOpenMiniWx(id, path)
  } catch (error) {
    console.warn('mini program of a menu entry', error)
  }
}

/** Where the feed's icons, hot areas and goods lead. A guest may follow all but those into the community. */
export function useFeedTaps(locator: Locator) {
  const openFound = (find: () => Promise<WebPage | undefined>) => opening(async ifStillHere => {
    // `find` may wait for a module or the position, so the result goes through `ifStillHere`.
    // Undefined means that no link could be had.
    const page = await find()
    ifStillHere(() => (page ? openWebPage(page) : toast(NETWORK_FAILURE)))
  })

  function openIconLink({ privilegeName: title, privilegePath: path = '', thirdPathTypeCode: code }: MenuItem) {
    // A code that is missing, 0 or not a number needs no built link: the path is opened as it
    // stands.
    if (!Number(code)) return openWebPage({ title, url: path })
    return openFound(async () => {
      // The city itself is not used here; the link is only built once the position has been asked
      // for.
      await locator.getLocationCity()
      return (await plainLinks()).getWebviewUrl({ path, title, code })
    })
  }

  function gotoWebClick(icon: MenuItem) {
    const { privilegePath: path = '' } = icon
    // As text, 1 and '1' match alike, and a missing code matches no kind.
    const kind = String(icon.pathTypeCode)
    // This return also skips the count below, so a guest sent to the login page is not counted as
    // a click on the icon.
    if (kind === LEADS_TO.page && path.includes('page_ugc') && !useStore().accessToken) return navigateTo('/pages/login/login')
    if (kind === LEADS_TO.page) openAddress(path)
    if (kind === LEADS_TO.link) void openIconLink(icon)
    if (kind === LEADS_TO.miniProgram) void openMiniProgram(path)
    countEvent('Um_Event_ModularClick', { Um_Key_ButtonName: icon.privilegeName, Um_Key_SourcePage: '首页', Um_Key_SourceLocation: '金刚区' })
  }

  function templateClick({ jumpType, jumpAddr: path = '', h5PathType: code, hfiveTitle: title = '', smallProgramId = '' }: HotArea) {
    // An unknown `jumpType` falls through and the tap does nothing.
    switch (String(jumpType)) {
      case LEADS_TO.page:
        return openAddress(path)
      case LEADS_TO.link:
        if (String(code) === CAMPAIGN) return openWebPage({ title, sourcePage, url: withSignIn(path) })
        return openFound(async () => (await plainLinks()).getWebviewUrl({ path, title, code }))
      case LEADS_TO.miniProgram:
        // A hot area has separate fields for id and path, so there is no JSON to read as with an
        // icon.
        return miniPrograms().then(({ onOpenMiniWx }) => onOpenMiniWx(smallProgramId, path))
    }
  }

  function goDetail({ detailUrl }: SelectedGoods) {
    if (!detailUrl) return toast('该商品已下架')
    return openFound(async () => {
      const { shopLink } = await shop()
      const url = await shopLink({ referer: encodeURIComponent(detailUrl), place: await locator.getLocationCity() })
      // An empty link becomes undefined, which makes `openFound` show the failure instead of
      // opening a blank page.
      return url ? { title: '商品详情', plain: detailUrl, webviewType: partners.shop.kind, sourcePage, url } : undefined
    })
  }

  return { gotoWebClick, templateClick, goDetail }
}
