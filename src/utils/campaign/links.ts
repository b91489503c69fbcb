import { type MaybeRefOrGetter, toValue } from 'vue'
import type { CampaignProduct } from '@/api/activity_topic_api'
import { settings } from '@/config/settings'
import { tellApp } from '@/shell/holder'
import type { Address, PageIn } from '@/shell/navigation'
import { opening } from '@/utils/links/opening'
import { type Partner, partnerOf, partners } from '@/utils/links/partners'
import { getWebviewUrl } from '@/utils/links/plain-link'
import { webLink } from '@/utils/links/web-page'
import type { ServiceId } from './entry'

// Where a campaign page leads. It opens nothing outside the campaign itself: it asks the app.

const { shopSite, shopCompany, seckillEvent, groupBuy, travelSite, homeServiceSite } = settings.campaigns
const onSite = (site: string, path: string) => new URL(site + path, location.origin).href

/** The server takes the shop's own routes too. Without its help only a whole address opens. */
const shopPage = (link: string) => (link.startsWith('/pages/') ? onSite(shopSite, `/mall-ziz/#${link}`) : link)

/** A page of the shop's events: flash sales, promotions, group buying. */
export const shopEventPage = (route: string, query: string) => onSite(shopSite, `/wap-group/#/pagesb/${route}?company=${shopCompany}&${query}`)

export const seckillPage = shopEventPage('activity/seckill/index', `id=${seckillEvent}`)

export const travelPage = (path: string) => onSite(travelSite, `/tourism/mobile/${path}`)
export const homeServicePage = (path: string) => onSite(homeServiceSite, path)

export const groupBuyPage =
  onSite(shopSite, `/wap-group/#/pagesb/collage/index?company=${shopCompany}&businessType=${groupBuy.businessType}&id=${groupBuy.id}`)

export const partnerHome: Record<Partner, string> = {
  shop: shopPage(`/pages/home/index?company=${shopCompany}`),
  travel: travelPage('home/index.html?v1.2'),
  homeService: homeServicePage('/wap.php?g=Wap&c=Home&a=index&no_house=1'),
}

/** A prize's `source` as the kind that products and venues would name. */
export function kindOfSource(source: unknown) {
  const partner = partnerOf('mall', source)
  return partner ? String(partner.codes.config) : source
}

type TaskCode = string | number

/** Opens a page of the app above the campaign. With a `taskCode`, even an empty one, the app keeps that as the task under way. */
export const openAppPage = (url: Address, taskCode?: TaskCode) =>
  tellApp(taskCode === undefined ? { type: 'ThanksgivingJump', url } : { type: 'TeamSharingPageJump', url, taskCode })

/** Has the app sign the person in, and then open this campaign page. */
export const askToSignIn = (page: PageIn<'page_activity_topic/'>, subjectConfigId: string | number = '') =>
  tellApp({ type: 'zizLogin', path: webLink(`/page_activity_topic/${page}`, { tovi_type: 'activity', subjectConfigId }) })

interface Kinds {
  numbering: 'config' | 'mall'
  /** The kinds that need no look-up. */
  plain: string[]
  titleOf: 'title' | 'productTitle'
}

const ofProducts: Kinds = { numbering: 'config', plain: ['4'], titleOf: 'productTitle' }
const ofPrizes: Kinds = { numbering: 'mall', plain: ['0', ''], titleOf: 'title' }
const ofBlocks: Kinds = { ...ofPrizes, plain: ['4'] }

interface LinkOptions {
  title?: string
  taskCode?: TaskCode
}

type Open = (link: { title: string, webviewType: string, path: string, taskCode?: TaskCode }) => unknown

const askApp: Open = link => tellApp({ type: 'activity', ...link })

/** Opens links in a new web page, signed in where they lead to a partner. A page that runs in the app itself brings its own `open`. */
export function campaignLinks(serviceId: MaybeRefOrGetter<ServiceId | undefined>, open = askApp) {
  /** Without a title of its own the page is named after the partner. */
  const opener = ({ numbering, plain, titleOf }: Kinds) => (kind: unknown, link = '', { title: given, taskCode }: LinkOptions = {}) =>
    opening(async ifStillHere => {
      const partner = partnerOf(numbering, kind)
      const title = given ?? partner?.[titleOf] ?? ''
      const fallback = partner === partners.shop ? shopPage(link) : link
      const { url: path, webviewType } = plain.includes(String(kind ?? ''))
        ? { url: link, webviewType: undefined }
        : await getWebviewUrl({ path: link, title, code: kind, numbering, serviceId: toValue(serviceId), fallback })
      ifStillHere(() => open({ title, webviewType: webviewType ?? (path === fallback ? 'other' : ''), path, ...(taskCode && { taskCode }) }))
    })

  /** For products and venues: "1" home service, "2" shop, "3" travel, "4" plain. */
  const getWebviewUrlByConfigCode = opener(ofProducts)
  /** For prizes: "1" shop, "2" travel, "3" home service, "0" plain. */
  const getWebviewUrlByCrmeb = opener(ofPrizes)
  /** For the blocks of a composed page: the partners as for prizes, "4" plain. */
  const getWebviewUrlByLinkSource = opener(ofBlocks)
  const openPartnerHome = (partner: Partner) => getWebviewUrlByCrmeb(String(partners[partner].codes.mall), partnerHome[partner])
  const openProduct = (product: CampaignProduct) => getWebviewUrlByConfigCode(product.productLinkSourceType, product.productLink)

  return { getWebviewUrlByConfigCode, getWebviewUrlByCrmeb, getWebviewUrlByLinkSource, openPartnerHome, openProduct }
}
