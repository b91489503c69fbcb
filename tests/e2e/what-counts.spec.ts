/*
 * Checks the number that a page shows against the one that the demo server holds, after replies
 * have been lost, delayed or ignored. Tables describe the cases through a few common functions
 * that open the page, act, read the page and read the server, and loops turn each entry into a
 * test. The shared steps wait until the server has booked before they judge the page, because
 * until then both sides may still agree on the old number. Collections that fit no table are
 * written out one by one further down, followed by a table of orders, for which a lost reply must
 * not be called a failure.
 */
import type { Locator, Page } from '@playwright/test'
import type { Bill, Payment } from '../../demo/state/bills'
import type { Player } from '../../demo/state/campaigns'
import type { Collection } from '../../demo/state/collections'
import type { Coupon } from '../../demo/state/coupons'
import type { Repair } from '../../demo/state/repairs'
import {
  answerDialog, backKey, bodies, button, control, cutReply, expect, held, hold, onTop, open, openAbove, openWeb, people, sent, tab, tap, test, toast, top,
} from './app'
import { buttonInside, openCampaign, shown, tapInside, toastInside } from './campaign'
import { chooseColleague, pick } from './staff-forms'

// Every path that costs something. The server books it, the reply gets lost, and the person taps again: what the page says
// must be what the server holds.

const { owner, steward } = people
/**
 * The owner's customer and house ids in the demo's data. The lookups below go by them, so they
 * have to belong to the person who signs in as owner.
 */
const [OWNER, HOME] = [20001, 561101]

interface Standing {
  /** The same number from both: a balance, the chances left, what is owed. */
  says(page: Page): Promise<number>
  /**
   * Undefined while the server has no record of the person yet. That equals no number, so the
   * comparison simply tries again.
   */
  holds(page: Page): Promise<number | undefined>
}

/**
 * Both numbers are read anew in each attempt, since the page may take a moment to catch up. A page
 * without a number yields NaN, which equals no booked number either.
 */
const agrees = (page: Page, { says, holds }: Standing) => expect(async () => {
  expect(await says(page), 'what the page says is what the server holds').toBe(await holds(page))
}).toPass({ timeout: 10_000 })

/** The first number of a text; NaN while there is none. */
const numberIn = async (words: Locator) => Number(/[\d.]+/.exec(await words.innerText())?.[0])

async function points(page: Page) {
  const residents = await held<{ cust_id: number, points: number }[]>(page, 'residents')
  return residents.find(one => one.cust_id === OWNER)!.points
}

/**
 * The players are held as pairs whose key joins campaign code and customer id with a space, as in
 * "TQSDJ1222001 20001".
 */
const player = async (page: Page, code: string) => new Map(await held<[string, Player][]>(page, 'campaign players')).get(`${code} ${OWNER}`)
/**
 * Counts bills, not money, so that it can be compared with the number of checkboxes on the page.
 */
const billsDue = async (page: Page) => (await held<Bill[]>(page, 'debts')).filter(bill => bill.serv_id === HOME).length

interface Spending extends Standing {
  open(page: Page): Promise<void>
  /** From the first tap to the last. */
  spend(page: Page): Promise<void>
  /** The path that books it. */
  booking: string
  /**
   * Campaign pages run in a frame and show messages of their own there, so each entry says where
   * to look for the failure.
   */
  toast: typeof toast
}

/**
 * Leaves the page open with one booking that the page was not told of, so that callers can go on
 * from that state. The reply is cut only after the first comparison, just before the tap that
 * books.
 */
async function spendUnheard(page: Page, spending: Spending) {
  await spending.open(page)
  await agrees(page, spending)
  const before = await spending.holds(page)
  await cutReply(page, spending.booking)
  await spending.spend(page)
  // Without this wait the last comparison could pass on the old number, before the booking has
  // arrived.
  await expect.poll(() => spending.holds(page), 'the server books it').not.toBe(before)
  await expect(spending.toast(page), 'the failure is said').toHaveText(/网络|没有收到/)
  await agrees(page, spending)
}

const PARADISE = '/page_integration/integral_paradise'

/**
 * Carries no type because it is incomplete: each user adds the path and the taps. What the two
 * have in common is that they are paid in points on the same page.
 */
const paradise = {
  open: (page: Page) => open(page, PARADISE, owner),
  toast,
  says: (page: Page) => numberIn(top(page).getByText('我的禾豆 |')),
  holds: points,
}

const pack: Spending = {
  ...paradise,
  booking: '/exchangeIntegralGiftPackageByCode',
  async spend(page) {
    // The pack is found by the price at the start of its text, so one for 130 would not match.
    await top(page).getByRole('listitem').filter({ hasText: /^30禾豆/ }).getByRole('button').click()
    await tap(page, '确认兑换')
  },
}

const spendings: Record<string, Spending> = {
  'a pack of coupons': pack,
  'the egg machine': { ...paradise, booking: '/subjectBurialPoint/userRaffle', spend: page => tap(page, '扭一次') },
  'the dice': {
    open: page => openCampaign(page, 'labourDay', owner),
    booking: '/240501/topicPage/userRaffle',
    async spend(page) {
      // Sets the result of the throw beforehand, so that the test doesn't depend on luck.
      await control(page, 'draw', { value: '1' })
      await tapInside(page, '掷色子')
    },
    toast: toastInside,
    // Takes the number out of the sentence: "剩余3次" gives 3.
    says: page => numberIn(shown(page).getByText(/剩余\d+次/)),
    holds: async page => (await player(page, 'TQ_QLJ_TOPIC240501'))?.chances,
  },
  'a piece of the golden egg': {
    open: page => openCampaign(page, 'doubleDenier', owner),
    booking: '/userRaffleDoubleFestivalJigsaw',
    // The button's name contains the chances left, so only its fixed beginning is matched; the
    // same button is read for the number.
    spend: page => shown(page).getByRole('button', { name: '抽卡 x' }).click(),
    toast: toastInside,
    says: page => numberIn(shown(page).getByRole('button', { name: '抽卡 x' })),
    holds: async page => (await player(page, 'TQSDJ1222001'))?.chances,
  },
  'the claw': {
    open: page => openCampaign(page, 'double_eleven', owner),
    booking: '/subjectBurialPoint/userRaffle',
    spend: page => tapInside(page, '抓取'),
    toast: toastInside,
    // The claw is paid in points, like the egg machine, and the campaign shows them in its header.
    says: page => numberIn(shown(page).locator('header')),
    holds: points,
  },
}

for (const [name, spending] of Object.entries(spendings)) {
  test(`${name}: after a lost reply the page says what is left`, async ({ page }) => {
    await spendUnheard(page, spending)
    // Taken after the first booking, so that the change below can only come from the second. A
    // page that stayed blocked after the lost reply would fail there.
    const left = await spending.holds(page)
    await spending.spend(page)
    await expect.poll(() => spending.holds(page), 'the second one is booked').not.toBe(left)
    await agrees(page, spending)
  })
}

for (const name of ['a pack of coupons', 'the egg machine']) {
  test(`${name}: whoever leaves before the reply and comes back spends nothing twice, and hears of it`, async ({ page }) => {
    const spending = spendings[name]
    await spending.open(page)
    await agrees(page, spending)
    await control(page, 'draw', { value: '帆布袋' })
    const release = await hold(page, spending.booking)
    // The wait is set up before the tap, and the page is left only once the request is on its way.
    // Leaving earlier might mean that nothing was sent at all.
    const leaving = page.waitForRequest(`**${spending.booking}`)
    await spending.spend(page)
    await leaving
    await backKey(page)
    await openAbove(page, PARADISE)
    // The page is a new one, yet it has to know of the request still under way and refuse the
    // second tap without sending anything.
    await spending.spend(page)
    await expect(toast(page)).toHaveText('上次提交还在处理中，请稍候')
    release()
    await expect(toast(page)).toContainText('恭喜')
    // Shows only that something was spent; the comparison after it checks the exact number.
    await expect.poll(() => points(page)).toBeLessThan(100)
    await agrees(page, spending)
    expect(await bodies(page, spending.booking)).toHaveLength(1)
  })
}

/**
 * Goes by the name of the item and not by the label of its button, since that label can change to
 * 已领取 once the person has the gift.
 */
const offer = (page: Page, name: string) => shown(page).getByRole('listitem').filter({ hasText: name }).getByRole('button')

/** What each person gets once. `again` asks for it a second time. */
const gifts: Record<string, Spending & { again(page: Page): Locator }> = {
  'a gift for red packets': {
    async open(page) {
      await control(page, 'campaign/chances', { who: owner, code: 'TQ_QLJ_TOPIC240209', points: 40 })
      await openCampaign(page, 'NewYearEve', owner)
      // Before the person is certified, this tap leads to the certification and not to the
      // exchange. Doing that here leaves only the exchange itself for the spending step.
      await offer(page, '视频会员').click()
      await tapInside(page, '前往认证')
      await shown(page).getByRole('textbox', { name: '员工工号' }).fill('10009001')
      await shown(page).getByPlaceholder('密码').fill('Heling#2024')
      await tapInside(page, '认证')
    },
    booking: '/exchangePrize',
    async spend(page) {
      await offer(page, '视频会员').click()
      await tapInside(page, '确认兑换')
    },
    toast: toastInside,
    says: page => numberIn(shown(page).getByText('我的红包')),
    holds: async page => (await player(page, 'TQ_QLJ_TOPIC240209'))?.points,
    again: page => buttonInside(page, '确认兑换'),
  },
  'a coupon': {
    open: page => openCampaign(page, 'index_two', owner),
    booking: '/receiveCouponForSubjectActivity',
    spend: page => offer(page, '零售好物券').click(),
    toast: toastInside,
    // No balance is shown for coupons, so the buttons that say "received" are counted: 0 before, 1
    // after.
    says: page => buttonInside(page, '已领取').count(),
    // The owner may hold other coupons too; only those from such a campaign have a key that begins
    // like this.
    holds: async page => (await held<Coupon[]>(page, 'coupons')).filter(coupon => coupon.key.startsWith('subject/')).length,
    again: page => offer(page, '零售好物券'),
  },
}

for (const [name, gift] of Object.entries(gifts)) {
  test(`${name}: after a lost reply the page says that the person has it`, async ({ page }) => {
    await spendUnheard(page, gift)
    await gift.again(page).click({ timeout: 1000 }).catch(() => {}) // a page that knows may have closed it
    await agrees(page, gift)
  })
}

const bills = '/page_sporadicCollection/billPayList'
const CASHIER = '/outside/question'

/**
 * Each entry names its tab on the bills page and leads from there to the page with the pay button.
 * It runs twice in a test, so it has to work again after the first payment.
 */
const payments: Record<string, Standing & { tab: string, choose(page: Page): Promise<void> }> = {
  'the oldest month': {
    tab: '待缴费用',
    async choose(page) {
      const months = top(page).getByRole('checkbox')
      // A click on the last box but one leaves the oldest month alone selected. This needs two
      // boxes in each of the two rounds, and as the first payment removes one, three months have
      // to be due at the start.
      await months.nth(await months.count() - 2).click() // leaves out all but the last one
      await tap(page, '立即缴费')
      await answerDialog(page, '很遗憾')
    },
    says: page => top(page).getByRole('checkbox').count(),
    holds: billsDue,
  },
  'a year ahead': {
    tab: '费用预存',
    choose: page => tap(page, '立即预存'),
    says: page => numberIn(top(page).getByText(/账户余额\s*\d/)),
    // The server counts in cents and the page in yuan: 12050 there is 120.5 here.
    holds: async page => new Map(await held<[number, number][]>(page, 'prestore balances')).get(HOME)! / 100,
  },
}

for (const [name, payment] of Object.entries(payments)) {
  test(`${name}: whoever has paid without the app hearing of it is led to the bills`, async ({ page }) => {
    const atCashier = (choice: string) => page.frameLocator('iframe[title="收银台"]').getByRole('button', { name: choice })
    await open(page, bills, owner)
    await tab(page, payment.tab).click()
    await agrees(page, payment)
    const before = await payment.holds(page)
    await payment.choose(page)
    await tap(page, '立即支付')
    await expect(atCashier('支付')).toBeVisible()
    // Cut only now that the cashier is on show, so that the lost reply is the one to the payment
    // itself.
    await cutReply(page, CASHIER)
    await atCashier('支付').click()
    await expect.poll(() => payment.holds(page), 'the payment is booked').not.toBe(before)
    // The payment is booked, but the person, who has heard nothing, cancels. The app must not take
    // that for an unpaid bill and sends the person to check.
    await atCashier('取消').click()
    await onTop(page, bills)
    await expect(toast(page)).toHaveText('没有收到支付结果，如已付款请先核对账单')
    await agrees(page, payment)

    // The same way once more, this time with the reply: after the unclear payment a normal one has
    // to go through.
    await payment.choose(page)
    await tap(page, '立即支付')
    await atCashier('支付').click()
    await expect(toast(page)).toHaveText('支付成功')
    await agrees(page, payment)
  })
}

test('the payer\'s page: neither a lost order nor a lost receipt makes anybody pay twice', async ({ page }) => {
  // The code expires one hour from now, 3,600,000 milliseconds, so it is valid throughout the
  // test.
  const link = `/page_sporadicCollection/sporadicPay?${new URLSearchParams({
    qr_code_invalid_timeInMillis: String(Date.now() + 3_600_000),
    service_id: '561', incidenta_id: '74001', serv_id: String(HOME), create_scan_user: '9001', scanFlag: '1',
  })}`
  const paid = async () => (await held<Payment[]>(page, 'payments')).filter(one => one.bills[0].fees[0].name === '门禁卡工本费').length
  // Names match in part by default, so without the exact match this would also find 立即支付.
  const pay = page.getByRole('button', { name: '支付', exact: true })
  await openWeb(page, link)
  await cutReply(page, '/billPayManage/allPost')
  // The reply to the order is lost here. The second tap has to reach the cashier all the same, and
  // the count below shows that only one payment comes of both.
  await tap(page, '立即支付')
  await expect(toast(page)).toBeVisible()
  await tap(page, '立即支付')
  await expect(pay).toBeVisible()
  await cutReply(page, CASHIER)
  await pay.click()
  await expect.poll(paid).toBe(1)

  // The receipt was lost too, so the payer opens the same link again and has to be told that it is
  // paid.
  await openWeb(page, link)
  await tap(page, '立即支付')
  await expect(toast(page)).toHaveText('该订单已经支付成功，请勿重复支付')
})

const collecting = '/page_sporadicCollection/sporadicCollection'

/** One charge for the owner's home, up to the tap that collects it. */
async function fillCollection(page: Page, kind: string) {
  await open(page, '/pages/manager/home', steward)
  // The collection page takes the house and the person from this entry in the storage. It can be
  // written only after a page of the app is open, as storage belongs to the origin.
  await page.evaluate(() => {
    localStorage.currentUserInfo = JSON.stringify({ extHouseId: 'O561-H5611101', custName: '周雨禾', extCustId: '20001' })
  })
  await openAbove(page, `${collecting}?backToMain=0`)
  await top(page).getByRole('radio', { name: kind }).click()
  await pick(page, '费用类型', '门禁卡工本费')
  await pick(page, '规格', '个')
  await top(page).getByLabel('单价(元)').fill('12.5')
}

test('an instant collection: the code on show at last is good, and the lost one charges nobody', async ({ page }) => {
  await fillCollection(page, '即时收款')
  const due = await billsDue(page)
  await cutReply(page, '/incidentaQrCode')
  await tap(page, '确定收款')
  await expect(top(page)).toContainText('生成二维码失败')
  await tap(page, '取消')
  await tap(page, '确定收款')
  await expect(top(page).getByAltText('收款二维码')).toBeVisible()
  await tap(page, '分享')
  const [{ url }] = await sent(page, 'shareOpen')
  const { id } = (await held<Collection[]>(page, 'collections')).at(-1)!
  // The last collection on the server is the one whose code is on show. The & after the id keeps
  // 12 from matching 123.
  expect(url).toContain(`incidenta_id=${id}&`)
  // An instant collection is paid on the spot by whoever scans it, so neither attempt may add a
  // bill to the home.
  expect(await billsDue(page)).toBe(due)
})

// Nothing on show tells whether these were taken.
const UNHEARD = '没有收到回复，请先核对，以免重复'

test('a merged collection: after a lost reply the charge isn\'t booked again unasked', async ({ page }) => {
  await fillCollection(page, '合并收款')
  const due = await billsDue(page)
  await cutReply(page, '/mergePayment')
  await tap(page, '确定收款')
  await expect.poll(() => billsDue(page), 'the charge is booked').toBe(due + 1)
  await expect(toast(page)).toHaveText(UNHEARD)
  // A second tap has to ask first. Declining leaves the one charge that was booked unheard.
  await tap(page, '确定收款')
  await answerDialog(page, '取消')
  expect(await billsDue(page)).toBe(due + 1)

  await tap(page, '返回')
  await onTop(page, '/pages/manager/home')
  // The next home is another one. The form must start empty there, or the unheard charge could be
  // collected from the wrong people.
  await page.evaluate(() => {
    localStorage.currentUserInfo = JSON.stringify({ extHouseId: 'O561-H5612302', custName: '林可', extCustId: '20002' })
  })
  await openAbove(page, `${collecting}?backToMain=0`)
  await expect(button(page, 'O561-H5612302')).toBeVisible() // not the first one's name
  await expect(top(page).getByLabel('单价(元)')).toHaveValue('')
})

/**
 * Each entry fills in a form up to its submit button, tells how to get to the result, and counts
 * it on the page and on the server.
 */
const orders = {
  'a repair report': {
    async fill(page: Page) {
      await open(page, '/page_repair/vaziv/repair_add', owner)
      await top(page).getByLabel('问题详情').fill('阳台漏水')
    },
    booking: '/addRepair',
    async look(page: Page) {
      await tap(page, '提交')
      // Submitting again is chosen on purpose here, so two reports are expected in the end, on the
      // page as on the server.
      await answerDialog(page, '再次提交')
      await tap(page, '去查看')
    },
    shown: (page: Page) => top(page).getByText('阳台漏水'),
    holds: async (page: Page) => (await held<Repair[]>(page, 'repairs')).filter(one => one.event_content === '阳台漏水').length,
  },
  'a complaint\'s dispatch': {
    async fill(page: Page) {
      await open(page, '/page_complaint/complaint_list', steward)
      await button(page, '垃圾桶').click()
      await tap(page, '分派')
      await pick(page, '诉求类型', '公区维修')
      await pick(page, '工单类型', '园林绿化', '补种')
      await pick(page, '紧急程度', '紧急')
      // No option is named, so the time that the picker offers is taken.
      await pick(page, '预约上门时间')
      await chooseColleague(page, '处理人', '马大勇')
    },
    booking: '/dispatchWorkOther',
    look: (page: Page) => tab(page, '其他处理人').click(),
    shown: (page: Page) => top(page).getByRole('listitem').filter({ hasText: '马大勇' }),
    // The complaint already has one entry in its list. Taking that off gives 0 before the dispatch
    // and 1 after it.
    holds: async (page: Page) => (await held<Repair[]>(page, 'repairs')).find(one => one.event_content.includes('垃圾桶'))!.workList.length - 1,
  },
}

for (const [name, order] of Object.entries(orders)) {
  test(`${name}: a lost reply claims no failure, and what is there is shown`, async ({ page }) => {
    await order.fill(page)
    await cutReply(page, order.booking)
    await tap(page, '提交')
    await expect.poll(() => order.holds(page), 'the order is booked').toBe(1)
    await expect(toast(page)).toHaveText(UNHEARD)
    await order.look(page)
    // The number is asked of the server and not written down, because it differs: the repair is
    // submitted twice, the dispatch once.
    await expect(order.shown(page)).toHaveCount(await order.holds(page))
  })
}
