import { settings } from '@/config/settings'
import { formatAddress, type QueryValues, toQuery } from '@/shell/query'
import { openWebPage, withSignIn } from './web-page'

/** Pages of the older web front end, which the API server still has. Callers add their own query. */
export const legacyH5PagePaths = {
  repairListPath: '/web-cust/mobile/proprietor/mine/service/repairList.html',
  repairAddPath: '/web-cust/mobile/proprietor/mine/service/repairAdd.html',
  myHousePath: '/web-cust/mobile/proprietor/mine/myHouse/my-house.html',
  scanEvaluatePath: '/web-extend/mobile/html/scanQr/myScanEvaluate.html',
  noticeListPath: '/web-bus/mobile/proprietor/noticeManage/noticeList.html',
  noticeDynamicDetailPath: '/web-bus/mobile/proprietor/noticeManage/noticeDynamicDetail.html',
  noticeDetailPath: '/web-bus/mobile/proprietor/noticeManage/noticeDetail.html',
  billPayListPath: 'web-bus/mobile/proprietor/propertyPayManage/billPayList.html',
  /** Wants the token at its end. */
  staffRepairListPath: '/web-cust/mobile/staff/repair/myRepair.html?rBack=1&tokenObj=',
}

/** Opens such a page, or any web link. They have a title bar of their own. */
export function goWebView(link: string) {
  const url = /^https?:/i.test(link) ? link : `${settings.baseUrl}/${link.replace(/^\/+/, '')}`
  openWebPage({ url, isNav: false })
}

/** Opens a page of the operator's older web app. `signIn` is for one whose address has to say who is there. */
export function openOlderWebApp(page: string, title: string, query?: QueryValues, signIn?: { tokenObj: string }) {
  const url = settings.olderWebUrl + formatAddress(page, toQuery(query))
  return openWebPage({ title, url: signIn ? withSignIn(url, signIn) : url, back: true })
}
