/*
 * Answers a fixed set of old page addresses with a simple page that shows a title and a button to
 * go back. The table of paths is turned into GET handlers on loading, and each request builds its
 * page afresh.
 */
import { htmlPage, type Handlers } from '../core/index.ts'

/**
 * The keys are the exact paths to be served, without a query; a new entry is all that another page
 * needs.
 */
const titles: Record<string, string> = {
  '/web-cust/mobile/proprietor/mine/service/repairList.html': '我的报修',
  '/web-cust/mobile/proprietor/mine/service/repairAdd.html': '报事报修',
  '/web-cust/mobile/proprietor/mine/myHouse/my-house.html': '我的房产',
  '/web-extend/mobile/html/scanQr/myScanEvaluate.html': '扫码评价',
  '/web-bus/mobile/proprietor/noticeManage/noticeList.html': '公告列表',
  '/web-bus/mobile/proprietor/noticeManage/noticeDynamicDetail.html': '动态详情',
  '/web-bus/mobile/proprietor/noticeManage/noticeDetail.html': '公告详情',
  '/web-bus/mobile/proprietor/propertyPayManage/billPayList.html': '账单列表',
  '/web-bus/mobile/proprietor/propertyPayManage/billPayList2.html': '物业缴费',
  '/web-cust/mobile/staff/repair/myRepair.html': '我的维修单',
}

/** The older web front end draws its own title bar, and asks the app to close it. */
const legacyPage = (title: string) => htmlPage(title, `
<p class="quiet">这是旧版网页。演示服务器只保留了它的样子。</p>
<p><button onclick="parent.postMessage({ data: { type: 'close' } }, '*')">返回</button></p>
`, 'button { font: inherit; border: 0; border-radius: 99px; padding: 6px 28px; background: #3772ec; color: #fff }')

/**
 * Each path becomes a key such as `GET /web-cust/mobile/staff/repair/myRepair.html`, and its
 * handler remembers the title.
 */
export default Object.fromEntries(
  Object.entries(titles).map(([path, title]) => [`GET ${path}`, () => legacyPage(title)]),
) satisfies Handlers
