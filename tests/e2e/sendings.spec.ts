/*
 * Tries what becomes of a sending when the line is slow, cut or refused, and when the user leaves,
 * closes the app or taps again in the meantime. A table of forms runs through the same scenario,
 * while single tests take the cases peculiar to lists, comments, hearts and coupons. Most of them
 * hold or spoil a reply first, act while it is out, then release it and compare the words shown
 * with the number of requests received. Traps have to be set before the tap they are meant for.
 */
import type { Page } from '@playwright/test'
import {
  answer, answerDialog, backKey, bodies, button, control, cutReply, expect, field, hold, inside, onTop, open, openAbove, people, received, tap, test,
  toast, top,
} from './app'
import { openCampaign, shown, tapInside } from './campaign'
import { comments, input, post, say } from './community'

// What happens to a tap on an ordinary slow line. `what-counts` has the paths that cost something.

const UNHEARD = '没有收到回复，请先核对，以免重复'
/**
 * Asked when the same content is sent again. Changed content gets other words, which this locator
 * doesn't match.
 */
const question = (page: Page) => page.getByRole('alertdialog').filter({ hasText: '上次提交没有收到回复，可能已经成功。要再提交一次吗？' })
/** All that the app and its web pages say from now on. */
async function listen(page: Page) {
  const said: string[] = []
  // Has to be set up before the app is opened, because init scripts run only in documents loaded
  // later. The observer fires at each change of the document while a toast stands, so a text equal
  // to the last one is dropped; the same toast twice in a row therefore counts once.
  await page.exposeFunction('hear', (text: string) => text !== said.at(-1) && said.push(text))
  await page.addInitScript(() => new MutationObserver(() => {
    const text = document.querySelector('.toast')?.textContent
    if (text) void (window as unknown as { hear(text: string): void }).hear(text)
  }).observe(document, { childList: true, subtree: true, characterData: true }))
  return said
}
const requests = async (page: Page, path: string) => (await received(page, path)).length

test('what takes longer than a button would wait for appears all the same', async ({ page }) => {
  await page.clock.install()
  const said = await listen(page)
  const release = await hold(page, '/crmeb/visit/searchDetail')
  // Waiting for the request starts together with the opening, so it can't be missed, and the clock
  // moves on only once the request is out.
  await Promise.all([page.waitForRequest('**/crmeb/visit/searchDetail'), open(page, '/page_integration/integral_paradise', people.owner)])
  await page.clock.runFor(17_000)
  release()
  await expect(top(page)).toContainText(/我的禾豆 \|\s*\d/)
  expect(said).toEqual([])
})

test('a tap counts while the page still asks what it shows', async ({ page }) => {
  const said = await listen(page)
  const release = await hold(page, '/crmeb/visit/searchDetail')
  await openCampaign(page, 'double_eleven', people.owner)
  // The page's own question is still unanswered here. The tap must neither be lost nor sent twice,
  // so exactly one raffle request is expected after the release.
  await tapInside(page, '抓取')
  release()
  await expect.poll(() => requests(page, '/subjectBurialPoint/userRaffle')).toBe(1)
  expect(said.filter(text => text.includes('网络'))).toEqual([])
})

test('the payer of a collection needs no sign-in, inside the app either', async ({ page }) => {
  // The code runs out one hour from now, 3,600,000 ms, so the collection can still be paid during
  // the test.
  const query = new URLSearchParams({
    qr_code_invalid_timeInMillis: String(Date.now() + 3_600_000),
    service_id: '561', incidenta_id: '74001', serv_id: '561101', create_scan_user: '9001', scanFlag: '1',
  })
  await open(page, '/pages/common/pv_webview', people.owner)
  const url = `${new URL(page.url()).origin}/tq-vaziv/#/page_sporadicCollection/sporadicPay?${query}`
  // The inner address has its own `&` and `#`, so it is encoded as a whole; otherwise the
  // webview's `url` would end at the first of them.
  await openAbove(page, `/pages/common/pv_webview?${new URLSearchParams({ url })}`)
  await inside(page).getByRole('button', { name: '立即支付' }).click()
  await expect.poll(() => requests(page, '/billPayManage/allPost')).toBe(1)
})

/**
 * One row of the table below: where the form opens, which request and button send it, and how to
 * fill it and find it empty.
 */
interface Form {
  address: string
  as?: string
  path: string
  button: string
  fill(page: Page, words?: string): Promise<void>
  /** What stands in it when it opens. */
  empty(page: Page): Promise<void>
  /** Nobody minds it twice: once the reply is lost, it goes out again unasked. */
  harmless?: true
}

/**
 * Gives `fill` and `empty` for a form that needs one labelled field, ready to be spread into its
 * row.
 */
const typed = (name: string) => ({
  fill: (page: Page, words = '三楼有人唱歌') => top(page).getByLabel(name).fill(words),
  empty: (page: Page) => expect(top(page).getByLabel(name)).toHaveValue(''),
})

const forms: Record<string, Form> = {
  'a repair report': { address: '/page_repair/vaziv/repair_add', path: '/addRepair', button: '提交', ...typed('问题详情') },
  'a post': { address: '/page_ugc/postMessage', path: '/post/add', button: '发布动态', ...typed('动态内容') },
  'a report of a post': {
    address: '/page_ugc/ugc_report?id=1&type=2', path: '/addReportInfo', button: '确认举报',
    async fill(page, words) {
      // When `words` is undefined the default in `typed` applies, so this form needs none of its
      // own.
      await typed('举报描述').fill(page, words)
      await top(page).getByRole('checkbox').check()
    },
    empty: typed('举报描述').empty,
  },
  'a sign-up': {
    address: '/page_activity/activityRegistration?business_id=7001&pricing_plan_id=70011&oneMaxNum=3&market_price=20', path: '/activitySignUp', button: '确认提交',
    ...typed('备注'),
  },
  'a visit': {
    address: '/page_visitorAppointment/addvisitor_ppointment', path: '/visitorBespeakCust', button: '提交',
    async fill(page, words = '钱多多') {
      // The page puts the room in by itself, so the form isn't complete before it appears.
      await expect(button(page, '房号')).toContainText('云杉里')
      await field(page, '姓名').fill(words)
      await field(page, '联系方式').fill('19912345678')
      await field(page, '有效天数').fill('2')
    },
    empty: page => expect(field(page, '姓名')).toHaveValue(''),
    harmless: true,
  },
}

/**
 * Some requests on these paths only read, marked by `reqType=queryServList`. They are left out, so
 * the count holds sendings alone.
 */
const taken = async (page: Page, { path }: Form) =>
  (await received(page, path)).filter(one => one.query.reqType !== 'queryServList').length

async function openForm(page: Page, { address }: Form) {
  // The form just left must be gone first, so that a new one opens above the start page.
  await onTop(page, '/pages/vaziv/commerce')
  await openAbove(page, address)
}

for (const [name, form] of Object.entries(forms)) {
  test(`${name}: who leaves before the reply finds an empty form, and isn't taken at their word twice`, async ({ page }) => {
    // With the page's clock installed, the minute below passes at once.
    await page.clock.install()
    await open(page, form.address, people.owner)
    await form.fill(page)
    await control(page, 'trouble', { path: form.path, delay: 60_000, booked: 1 })
    await tap(page, form.button)
    await expect.poll(() => taken(page, form)).toBe(1)
    await backKey(page)
    await openForm(page, form)
    await form.empty(page)
    await form.fill(page)
    // The first sending is still under way, so this tap brings words and no request. After a
    // minute of page time the next tap no longer meets that refusal: it asks, or for a harmless
    // form simply sends.
    await tap(page, form.button)
    await expect(toast(page)).toHaveText('上次提交还在处理中，请稍候')
    await page.clock.runFor(60_000)
    await tap(page, form.button)
    // Ends the test for such a form: the second request goes out with no question asked.
    if (form.harmless) return expect.poll(() => taken(page, form)).toBe(2)
    await expect(question(page)).toBeVisible()
    await answerDialog(page, '取消')
    // Cancelling leaves the count at the one sending from before.
    expect(await taken(page, form)).toBe(1)
  })
}

for (const cut of ['before its reply', 'after a lost one']) {
  test(`an order is asked about after the app was closed ${cut}`, async ({ page }) => {
    const form = forms['a repair report']
    await open(page, form.address, people.owner)
    await form.fill(page)
    // Both ways the order reaches the server; they differ in whether the page learns that the
    // reply is lost before it is closed.
    if (cut === 'before its reply') await hold(page, form.path, { booked: true })
    else await cutReply(page, form.path)
    await tap(page, form.button)
    await expect.poll(() => taken(page, form)).toBe(1)
    // Closing earlier would turn this case into the other one.
    if (cut !== 'before its reply') await expect(toast(page)).toHaveText(UNHEARD)
    // Leaving the document ends all that the page holds in memory, so the question can only come
    // from what was kept beyond it. The routes go as well, or the reopened app would still be held
    // or cut.
    await page.goto('about:blank')
    await page.unrouteAll({ behavior: 'ignoreErrors' })
    await page.goto('/')
    await button(page, '跳过').click()
    await openForm(page, form)
    await form.fill(page)
    await tap(page, form.button)
    await expect(question(page)).toBeVisible()
  })
}

test('after a lost reply one changed word makes no new order', async ({ page }) => {
  const form = forms['a repair report']
  await open(page, form.address, people.owner)
  await form.fill(page)
  await cutReply(page, form.path)
  await tap(page, form.button)
  await expect(toast(page)).toHaveText(UNHEARD)
  // One character more, 在, and the app still connects it with the unanswered order: it asks
  // whether to submit the new content instead of sending it straight away.
  await form.fill(page, '三楼有人在唱歌')
  await tap(page, form.button)
  await expect(page.getByRole('alertdialog')).toContainText('要提交这次的内容吗')
  await answerDialog(page, '提交')
  await expect(toast(page)).toHaveText('报事成功')
})

test('without a network nothing happens but words', async ({ page, context }) => {
  const form = forms['a sign-up']
  await open(page, form.address, people.owner)
  await form.fill(page)
  // Nothing leaves the device here, so there is no doubt about the outcome. The second tap
  // succeeds directly, without the question that a lost reply would raise.
  await context.setOffline(true)
  await tap(page, form.button)
  await expect(toast(page)).toHaveText('网络异常，请求失败')
  await expect(top(page).getByLabel('备注')).toHaveValue('三楼有人唱歌')
  await context.setOffline(false)
  await tap(page, form.button)
  await expect(toast(page)).toHaveText('报名成功')

  await openAbove(page, post(1, 2))
  await expect(comments(page)).toHaveCount(5)
  await tap(page, '说点什么…')
  await context.setOffline(true)
  await top(page).getByRole('textbox', { name: '评论内容' }).fill('我们也来')
  await tap(page, '发送')
  await expect(toast(page)).toHaveText('网络异常，请求失败')
  // The unsent comment must not stand in the list as if it had been taken, so the five from before
  // remain.
  await expect(comments(page)).toHaveCount(5)
})

test('who has left before a refusal reads the page\'s words for it', async ({ page }) => {
  await page.clock.install()
  const form = forms['a sign-up']
  await open(page, form.address, people.owner)
  // The refusal carries two texts. The toast has to show the one in `result.msg`, not the bare
  // `fail`, even though the form has been left by then.
  await control(page, 'trouble', { path: form.path, delay: 1500, reply: { code: 1001, message: 'fail', result: { msg: '您已报名该项目' } } })
  await tap(page, form.button)
  await page.clock.runFor(10_000)
  await backKey(page)
  await expect(toast(page)).toHaveText('您已报名该项目')
})

test('an abandoned change isn\'t there as if it were stored', async ({ page }) => {
  // The stored entry travels in the address. Opening the same address again must show it, and not
  // the words typed and given up in between.
  const entry = { finish_time: '2025-03-04', finish_describe: '1幢已检查', statuc_cd: '2000' }
  const form = `/page_workplan/add_schedule?${new URLSearchParams({ work_plan_id: '1', plan_schedule_id: '2', detailItem: JSON.stringify(entry) })}`
  await open(page, '/pages/manager/project_list', people.steward)
  await openAbove(page, form)
  await top(page).getByRole('textbox').fill('2幢也查了')
  await backKey(page)
  await openAbove(page, form)
  await expect(top(page).getByRole('textbox')).toHaveValue('1幢已检查')
})

test('hearts of different comments don\'t wait for each other', async ({ page }) => {
  await open(page, post(1, 2), people.owner)
  const release = await hold(page, '/likeOrCollect')
  const hearts = top(page).getByRole('article').getByRole('button', { name: '赞这条评论' })
  await hearts.nth(0).click()
  // The first heart is still unanswered. If it blocked the second, only one body would arrive. The
  // filter leaves out requests on this path with another `businessType`.
  await hearts.nth(1).click()
  release()
  await expect.poll(async () => (await bodies(page, '/likeOrCollect')).filter(one => one.businessType === '4')).toHaveLength(2)
})

const LISTS = '/page_quality_inspection/quality_rectify'
const order = (page: Page, words: string) => top(page).getByRole('article').filter({ hasText: words })
/**
 * `exact` keeps a button whose longer name merely contains the words from matching.
 */
const act = (page: Page, words: string, name: string) => order(page, words).getByRole('button', { name, exact: true }).click()

test('a form that is on its way takes no changes', async ({ page }) => {
  await open(page, LISTS, people.steward)
  await act(page, '地砖', '派单')
  await button(page, '责任人').click()
  await top(page).getByRole('radio', { name: '马大勇' }).click()
  await tap(page, '确认')
  const release = await hold(page, '/sendWork')
  await tap(page, '确认')
  // A click waits until its target can take it, so running out of time is the proof that the field
  // is locked. The short limit keeps this from using up the test's own time.
  await expect(button(page, '责任人').click({ timeout: 2000 })).rejects.toThrow()
  release()
  await expect(toast(page)).toHaveText('派单成功')
  expect(await requests(page, '/sendWork')).toBe(1)
})

test('a list starts anew only where something was sent, and shows no order as it was before', async ({ page }) => {
  await open(page, LISTS, people.steward)
  await button(page, '已办').click()
  const cards = top(page).getByRole('article')
  // Scrolling to the fifth card brings in the rest, seven in all. The count of requests is taken
  // after that, so that only the way to the detail page and back is measured.
  await cards.nth(4).scrollIntoViewIfNeeded()
  await expect(cards).toHaveCount(7)
  const before = await requests(page, '/getWorks')
  await cards.nth(6).click()
  await onTop(page, '/page_quality_inspection/rectification_detail')
  await backKey(page)
  await expect(cards).toHaveCount(7)
  expect(await requests(page, '/getWorks')).toBe(before)

  await button(page, /^待办/).click()
  await expect(order(page, '地砖')).toBeVisible()
  await act(page, '地砖', '直接处理')
  await top(page).getByRole('textbox').fill('已压实')
  // Set between opening the form and sending it, so it catches the reload that follows. While that
  // is out the old card must be gone already, and after the release the order returns with its
  // next step, 确认完成.
  const release = await hold(page, '/getWorks')
  await tap(page, '确认')
  await expect(toast(page)).toHaveText('直接处理成功')
  await expect(order(page, '地砖')).toHaveCount(0)
  release()
  await expect(order(page, '地砖').getByRole('button', { name: '确认完成' })).toBeVisible()
})

test('a claim whose reply got lost is shown, and no warning stands beside it', async ({ page }) => {
  const said = await listen(page)
  await openCampaign(page, 'index_two', people.owner)
  await cutReply(page, '/receiveCouponForSubjectActivity')
  const coupon = shown(page).getByRole('listitem').filter({ hasText: '零售好物券' })
  await coupon.getByRole('button').click()
  await expect(coupon).toContainText('已领取')
  // The list must hold this one message and nothing else, so the usual warning about a lost reply
  // would fail it. Polling allows for a toast that comes after the coupon has changed.
  await expect.poll(() => said).toEqual(['没有收到回复，已重新查询'])
})

test('a comment holds nobody: whoever is back finds a refused text in the input, and a taken one in the list', async ({ page }) => {
  await open(page, post(1, 2), people.owner)
  await tap(page, '说点什么…')
  await answer(page, '/commentAdd', { code: 1001, message: '请文明发言' })
  // The prepared refusal is kept back until the writer stands on another page, where its words
  // must still appear.
  const refuse = await hold(page, '/commentAdd')
  await say(page, '我们也来')
  await backKey(page)
  await onTop(page, '/pages/vaziv/commerce')
  refuse()
  await expect(toast(page)).toHaveText('请文明发言')

  await openAbove(page, post(1, 2))
  await tap(page, '说点什么…')
  // The refused text is back in the input, so the next sending needs no typing.
  await expect(input(page)).toHaveValue('我们也来')
  const take = await hold(page, '/commentAdd')
  await tap(page, '发送')
  await backKey(page)
  await onTop(page, '/pages/vaziv/commerce')
  await openAbove(page, post(1, 2))
  // Still five: a comment on its way isn't listed yet. It joins the open page once it is taken,
  // without another visit, and the input is then empty.
  await expect(comments(page)).toHaveCount(5)
  take()
  await expect(comments(page, '我们也来')).toHaveCount(1)
  await tap(page, '说点什么…')
  await expect(input(page)).toHaveValue('')
})

test('what the page no longer waits for says nothing when it fails', async ({ page }) => {
  const said = await listen(page)
  await open(page, '/pages/vaziv/choose_project', people.owner)
  await control(page, 'trouble', { path: '/qry_cust_info', delay: 5000, status: 500 })
  await button(page, '澄塘雅苑').click()
  await onTop(page, '/pages/vaziv/commerce')
  // A message that should not come can't be waited for, so time is simply let pass before the list
  // is compared.
  await page.waitForTimeout(4000)
  expect(said).toEqual(['设置成功'])
})
