/*
 * Checks the member's side of the app: the mine tab, the level cards, gift packs, growth records,
 * the rules and promotions. Tests start signed in by passing a person to open, then compare what
 * the page shows with the requests it sent. A recurring concern is what a return to a page
 * refreshes and what it leaves alone: points, growth and nickname are fetched anew, while the card
 * in front stays. Replies are changed with answer, changeReply or fail before the step that
 * triggers the request. The carousel marks its front card with aria-current, on which the level
 * checks rely.
 */
import type { Page } from '@playwright/test'
import {
  answer, bodies, button, changeReply, expect, fail, inside, lastRequest, onTop, open, openAbove, people, pretend, received, sent,
  tap, tapIsRefused, test, toast, top,
} from './app'

const TAB = '/pages/vaziv/mine'
const MEMBER = '/pages/vaziv/my_member'
const CARDS = '/getUserExpLevelCardInfos'

const card = (page: Page, level: string) => top(page).getByRole('group', { name: level })
const inFront = (page: Page) => top(page).locator('.level-carousel [aria-current=true]')
/**
 * Limited to the navigation bar, because a button elsewhere on the page could contain the same
 * words.
 */
const tab = (page: Page, name: string) => top(page).getByRole('navigation').getByRole('button', { name })

/** Moves a finger across the level cards, to the next one. */
async function swipeTo(page: Page, level: string) {
  const track = top(page).locator('.level-carousel .van-swipe__track')
  // Drags from x 300 to x 60 at a constant height, which is a clearly horizontal movement of 240
  // pixels to the left.
  for (const [type, clientX] of [['touchstart', 300], ['touchmove', 200], ['touchmove', 60], ['touchend', 60]] as const)
    await track.dispatchEvent(type, { touches: [{ identifier: 0, clientX, clientY: 150 }] })
  // The level doesn't steer the swipe; it names the card expected afterwards. One call moves one
  // card, so getting from V3 to V5 takes two, through V4.
  await expect(inFront(page)).toHaveAccessibleName(level)
}

test('the mine tab shows who is signed in, and opens the estate\'s functions', async ({ page }) => {
  // Set before the tab opens, since opening it already asks for the status.
  await answer(page, '/certain/status', { code: 1000, result: 'HL1' })
  await open(page, TAB, people.owner)
  await expect(button(page, '小禾')).toBeVisible()
  for (const name of ['业主', '员工']) await expect(top(page).getByRole('img', { name })).toBeVisible()
  await expect(inFront(page)).toContainText('还需200成长值可升级至V4')
  await expect(button(page, /^\d+禾豆/)).toBeVisible()
  // The name is percent-encoded twice, the second pass turning % into %25: 周 becomes %E5%91%A8 and
  // then %25E5%2591%25A8. Encoding it just once would fail here.
  expect((await lastRequest(page, CARDS)).query).toEqual({ userPhone: people.owner, userName: encodeURI(encodeURI('周雨禾')) })
  expect(await bodies(page, '/certain/status')).toEqual([{ token: '***', serviceId: 561 }])

  await answer(page, '/searchPoints', { code: 200, data: { total: 88 } })
  // Tapping the tab that is already open refreshes the points.
  await tab(page, '我的').click()
  await expect(button(page, '88禾豆')).toBeVisible()
  // Two equal requests, one from opening the tab and one from tapping it again. The check on the
  // cards that follows expects one, so the tap must not reload them.
  await expect.poll(() => bodies(page, '/qryAllRecords')).toEqual(Array(2).fill({ tokenObj: '***#21', service_id: '561' }))
  expect(await received(page, CARDS)).toHaveLength(1)

  // A return brings an approved nickname and a number that the office has changed, and leaves the cards where they are.
  await swipeTo(page, 'V4')
  await expect(inFront(page)).toContainText('成长值可升级V5')
  // Keeps the rest of the reply and replaces just datumList. The change is noticed when the tab
  // next asks for the profile, which happens on a return.
  await changeReply(page, '/qry_cust_info', reply => ({ ...reply, datumList: [{ nick_name: '禾苗', contact: '13912345678' }] }))
  for (const [name, route] of [['待处理', '/page_myService/myService'], ['中奖记录', '/page_winning_record/index'], ['我的房产', '/page_house/my_house']]) {
    await button(page, name).click()
    // Waits for the page to arrive before going back; otherwise goBack could leave the tab itself.
    await onTop(page, route)
    await page.goBack()
  }
  await expect(button(page, '禾苗')).toBeVisible()
  // The points are asked for repeatedly, and earlier requests rightly carry the old number. So the
  // newest one is polled until it has the new number; with no request yet, at(-1) gives undefined
  // and the poll goes on.
  await expect.poll(async () => (await bodies(page, '/searchPoints')).at(-1)).toEqual({ userPhone: '13912345678' })
  await expect(inFront(page)).toHaveAccessibleName('V4')
  // The loop above clicked three buttons, so the last such event has to belong to the third.
  expect((await sent(page, 'statistics')).findLast(one => one.event === 'Um_Event_ModularClick')?.fields)
    .toMatchObject({ Um_Key_ButtonName: '我的房产', Um_Key_SourcePage: '我的', Um_Key_SourceLocation: '我的' })
})

test('a look at a notice, and at a web page without a network, takes neither points nor level away', async ({ page, context, baseURL }) => {
  await open(page, TAB, people.owner)
  await expect(button(page, /^\d+禾豆/)).toBeVisible()
  await answer(page, '/addPoints', { code: 200, data: 0 })
  // The wait is set up before the notice opens, so a quick reply isn't missed. Going on after
  // finished() means the visit was counted before the next page opens.
  const counted = page.waitForResponse('**/updateCustProclamation*')
  await openAbove(page, '/page_announcement/notice_detail?proclamation_id=56100&service_id=561')
  await (await counted).finished()
  await openAbove(page, `/pages/common/pv_webview?isNav=true&url=${encodeURIComponent(`${baseURL}/yhxy`)}`)
  // The network goes while the web page is on top, so the refresh on returning to the tab fails.
  // The toast says so, but the points and level loaded earlier must stay on show.
  await context.setOffline(true)
  await tap(page, '关闭')
  await expect(toast(page)).toHaveText('手机网络异常，操作失败')
  await expect(button(page, /^\d+禾豆/)).toBeVisible()
  await expect(inFront(page)).toContainText('成长值： 7000')
})

test('a guest is led to the login page, and the server is asked about nobody', async ({ page }) => {
  await open(page, TAB)
  for (const name of ['登录/注册', '待处理', '我的订单', '我的房产']) {
    await button(page, name).click()
    await onTop(page, '/pages/login/login')
    await page.goBack()
    // Makes sure the tab is back before the next round looks for its button there.
    await onTop(page, TAB)
  }
  await expect(top(page).getByRole('region', { name: '会员等级' })).toBeHidden()
  // Nothing may be requested on a person's behalf, neither when the tab opens nor on the four
  // returns from the login page.
  for (const path of [CARDS, '/qryAllRecords', '/qry_cust_info']) expect(await received(page, path)).toEqual([])
})

test('the levels, and growth for an order at a partner\'s', async ({ page }) => {
  await open(page, TAB, people.owner)
  await inFront(page).getByRole('button', { name: '会员专区' }).click()
  await onTop(page, MEMBER)
  await expect(inFront(page)).toHaveAccessibleName('V3')
  await expect(inFront(page).getByRole('progressbar')).toHaveAttribute('aria-valuenow', '50')
  await expect(top(page).locator('.head')).toHaveCSS('background-image', /rgb\(56, 73, 103\)/)
  const { list } = (await lastRequest(page, '/thirdTaskComplete')).body
  expect(list).toHaveLength(4)
  expect(list[3]).toMatchObject({ id: 104, privilegePath: null, userId: people.owner, userName: '周雨禾', type: 1 })

  await swipeTo(page, 'V4')
  await expect(inFront(page)).toContainText('成长值可升级至V5')
  await swipeTo(page, 'V5')
  // The colour of the page's head follows the card in front: it was rgb(56, 73, 103) for V3.
  await expect(top(page).locator('.head')).toHaveCSS('background-image', /rgb\(68, 68, 108\)/)
  await expect(inFront(page).getByAltText('未解锁')).toBeVisible()
  // The lock belongs to the level, not to the position: V3 is reached and stays without one even
  // though it is no longer in front.
  await expect(card(page, 'V3').getByAltText('未解锁')).toBeHidden()
  await expect(button(page, '专属管家')).toBeVisible()

  await button(page, '禾品买买下单').click()
  await inside(page).getByRole('button', { name: '下单' }).first().click()
  await expect(inside(page).getByText('下单成功')).toBeVisible()
  expect((await lastRequest(page, '/thirdPageLogin/queryConfigCodeList')).body).toEqual({ path: '/pages/index/index', thirdPathTypeCode: 2, serviceId: 561 })
  await page.goBack()
  // The order adds 100 to the 7000 this person starts with. The return fetches the new value but
  // doesn't jump back to the person's own level, so V5 is still in front.
  await expect(inFront(page)).toContainText('成长值：7100')
  await expect(inFront(page)).toHaveAccessibleName('V5')

  // Without the signed-in link, the task's plain one.
  await fail(page, '/thirdPageLogin/queryConfigCodeList')
  await button(page, '旅游出行下单').click()
  await expect(top(page).locator('iframe')).toHaveAttribute('src', /\/partner\/travel\/$/)
})

test('the pack of a level that is reached can be claimed once', async ({ page }) => {
  await open(page, MEMBER, people.owner)
  await button(page, '禾穗券包').click()
  await expect(inFront(page)).toHaveAccessibleName('V3')
  await expect(top(page).getByRole('listitem').nth(1)).toHaveText('21.5元到家服务立减券满100元可用')

  // Holds for one request: the first tap shows the server's refusal, and the button stays usable,
  // so the second tap succeeds.
  await answer(page, '/exchangeGiftPackageByCode', { code: 1001, message: '券包已领完' })
  await tap(page, '一键领取')
  await expect(toast(page)).toHaveText('券包已领完')
  await tap(page, '一键领取')
  await expect(toast(page)).toHaveText('恭喜您获得禾穗专属券包，可前往我的优惠券查看')
  await expect(button(page, '已领取')).toBeDisabled()
  expect((await lastRequest(page, '/exchangeGiftPackageByCode')).body).toEqual({ giftPackCode: 'MEMBER3', giftPackType: 1, serviceId: 561 })

  await swipeTo(page, 'V4')
  // The person is at V3, so the pack of V4 can be looked at but not claimed; the list is dimmed to
  // show it.
  await tapIsRefused(page, '一键领取', '您还没有达到这个等级')
  await expect(top(page).getByRole('list')).toHaveCSS('opacity', '0.6')
})

test('the birthday pack asks for the birthday until it is known', async ({ page }) => {
  await open(page, MEMBER, people.tenant)
  await button(page, '生日礼遇').click()
  await expect(top(page).getByRole('listitem').first()).toHaveText('30元生日蛋糕券满128元可用')
  expect((await lastRequest(page, '/getUserGiftIds')).query).toEqual({ type: '2' })
  await tap(page, '- 点击填写生日信息 -')
  await onTop(page, '/pages/base_info/person_info')
  // Changed while the form is on top, without filling it in. Going back has to ask for the
  // birthday again, or the hint would stay.
  await changeReply(page, '/queryCustomerBirthday', reply => ({ ...reply, result: '1992-03-04' }))
  await page.goBack()
  await expect(top(page).getByText('- 生日当天发放券包 -')).toBeVisible()
})

test('the rules are formatted text, in which no script runs', async ({ page }) => {
  await open(page, '/pages/vaziv/member_rules', people.owner)
  await expect(top(page).getByRole('heading', { name: '如何获得成长值' })).toBeVisible()

  const text = '<p><input type="checkbox" checked>已读</p><script>window.ran = 1</script><img src="data:," onerror="window.ran = 1">'
  // Encoded because the text has quotes, spaces and equals signs of its own, which have to arrive
  // as part of this one parameter.
  await openAbove(page, `/pages/vaziv/member_rules?text=${encodeURIComponent(text)}`)
  await expect(top(page).getByText('☑已读')).toBeVisible()
  // The ticked input has become the character ☑, while the script and the onerror attribute are
  // gone altogether.
  await expect(top(page).locator('script, [onerror], input')).toHaveCount(0)
  // One request for two pages: the second was given its text in the address and asks the server
  // for nothing.
  expect(await bodies(page, '/crmebRuleConfig/info')).toEqual([{ ruleType: 'member_area' }])
})

test('45 growth records come in three pages, and a failed one is asked for again', async ({ page }) => {
  const PATH = '/getExperienceDetailList'
  const rows = top(page).getByRole('listitem')
  const toEnd = () => top(page).locator('.records').evaluate(async list => {
    // Goes to the top first, so that reaching the end is a real movement even if the list already
    // stood there, as it does after a failed page. Without a change of position no scroll event
    // would fire and nothing would be loaded.
    list.scrollTop = 0
    // The inner callback runs a frame after the outer one, so the position at the top has been
    // drawn before the jump to the end.
    await new Promise(drawn => requestAnimationFrame(() => requestAnimationFrame(drawn)))
    list.scrollTop = list.scrollHeight
  })
  await open(page, MEMBER, people.owner)
  await inFront(page).getByRole('button', { name: '成长值' }).click()
  await expect(rows).toHaveCount(20)
  await expect(rows.nth(5)).toHaveText('订单退款-30成长值')

  await fail(page, PATH)
  await toEnd()
  await expect(toast(page)).toHaveText('网络异常，请求失败')
  // Pages of 20 make 20, 40 and 45 rows; the third brings just 5.
  for (const count of [40, 45]) {
    await toEnd()
    await expect(rows).toHaveCount(count)
  }
  await toEnd()
  await expect(toast(page)).toHaveText('已经到底啦')
  // Page 2 appears twice because its first request failed and the number must not move on. The
  // last scroll, which showed that the end was reached, adds no request.
  expect(await bodies(page, PATH)).toEqual([1, 2, 2, 3].map(number => ({ page: number, limit: 20, userPhone: people.owner })))
})

test('a promotion opens in the shop\'s app, or else in the browser', async ({ page, context }) => {
  // Answers the promotion's address with an empty page, so the test doesn't depend on an outside
  // server.
  await context.route('https://promo.example.com/**', route => route.fulfill({ body: '' }))
  await page.clock.install()
  await pretend(page, { apps: ['taobao'] })
  await open(page, '/pages/vaziv/marketing_tmall')
  await expect(top(page).getByAltText('天猫聚划算')).toBeVisible()
  await page.clock.fastForward(2000)
  await expect.poll(() => sent(page, 'openApp')).toEqual([{ kind: 'openApp', url: 'taobao://promo.example.com/tmall' }])

  await openAbove(page, '/pages/vaziv/marketing_hot')
  await expect(top(page).getByAltText('京东实时热销')).toBeVisible()
  await page.clock.fastForward(2000)
  // The second promotion belongs to an app that is not among those pretended to be installed, so
  // the page asks before it turns to the browser.
  await expect(page.getByText('本机未检测到对应客户端，是否打开浏览器访问页面？')).toBeVisible()
  await page.getByRole('button', { name: '确定' }).click()
  expect(await sent(page, 'openOutside')).toEqual([{ kind: 'openOutside', url: 'https://promo.example.com/hot' }])
})
