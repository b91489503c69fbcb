/*
 * Residents pay their bills and pay ahead here, through the payment page and the cashier in its
 * frame. The tests follow a payment from the chosen months or amount to the request at `payPath`,
 * and then check what the bills, records and balances show. Many of them hold or change replies of
 * the gateway, to prove that no outdated bill or house is on show while an answer is awaited. The
 * amounts build on the demo's seeded data, so a change there moves the expected figures.
 */
import type { Page } from '@playwright/test'
import {
  answer, answerDialog, bodies, button, expect, fail, held, hold, inside, lastRequest, onTop, open, openAbove, people, queryOnTop, received, sent, tab, tap, tapIsRefused, test, toast, top,
} from './app'

const bills = '/page_sporadicCollection/billPayList'
/**
 * One path for many operations, told apart by `optType`. Hence `asked` filters by it, and some
 * routes below match a query parameter instead of the path.
 */
const gateway = '/billPayManage/allPost'
const payPath = '/assumed/payBills'
const owner = { cust_id: '20001', service_id: '561' }
const home = { serv_id: '561101' }
const token = '***#21'
/**
 * Shown when the cashier closes without a result: the app can't tell whether money has moved, so
 * it doesn't speak of a failure.
 */
const UNHEARD = '没有收到支付结果，如已付款请先核对账单'

const marks = (page: Page) => top(page).getByRole('checkbox')
/**
 * More than one tab may have such a head in the document, so the filter takes the one that can be
 * seen.
 */
const amount = (page: Page) => top(page).locator('.amount-head').filter({ visible: true })
const cashier = (page: Page) => page.frameLocator('iframe[title="收银台"]')
const atCashier = (page: Page, name: string) => cashier(page).getByRole('button', { name }).click()

/** The queries of one operation of the gateway, oldest first. */
const asked = async (page: Page, optType: string) =>
  (await received(page, gateway)).map(one => one.query).filter(query => query.optType === optType)

/**
 * Unlike the choice of a payment method, a choice in these dialogs counts only after "确定". `row`
 * and `choice` may be parts of the text, so "2幢" is enough for a house.
 */
async function pick(page: Page, row: string, choice: string) {
  await button(page, row).click()
  await top(page).getByRole('dialog').getByText(choice).click()
  await tap(page, '确定')
}

test('the oldest month is paid with a voucher, and shows among the records', async ({ page }) => {
  await open(page, bills, people.owner)
  await expect(top(page)).toContainText('费用合计: 900.00元')
  await expect(amount(page)).toContainText('应缴总额￥ 900.00')
  await expect(button(page, '帮助')).toBeVisible()
  const list = { optType: 'billPayListQuery', token, service_id: '561', startNum: '0', pageMap: 'pageMap', one: 'one' }
  // Two queries load the page, one for the houses (`initServ`) and one for the bills. They may
  // come in either order, so the list is polled without regard to it, though each query must match
  // in full.
  await expect.poll(() => asked(page, 'billPayListQuery')).toEqual(expect.arrayContaining([
    { ...list, t: expect.any(String), pageSize: '10', initServ: 'initServ' },
    { ...list, ...owner, pageSize: '1000', billingCycle: '', billingCycleEnd: '', aliPayResults: '', aliPayParam: '', pay_serial_nbr: '' },
  ]))
  expect((await lastRequest(page, '/getPayMethod')).query).toEqual({ token, service_id: '561', buss_type: '3' })

  // All three months of 300.00 are chosen at first. Taking out the middle one leaves just the
  // oldest, at index 2, so a newer month isn't paid before an older one. Taking out that one too
  // leaves nothing to pay, which is refused.
  await marks(page).nth(1).click()
  await expect(amount(page)).toContainText('已选金额￥ 300.00')
  await marks(page).nth(2).click()
  await tap(page, '立即缴费')
  await expect(toast(page)).toHaveText('当前客户的欠款为零,不可缴费,请刷新页面')
  await marks(page).nth(2).click()
  // Kept for after the payment, when this row is gone. Its digits become part of `map_pay_bills`,
  // so a label like 2026-05 would give 20001_202605, and the records are searched for it.
  const month = (await marks(page).nth(2).getAttribute('aria-label'))!
  await tap(page, '立即缴费')

  await answerDialog(page, '是的')
  expect(await queryOnTop(page)).not.toHaveProperty('token')
  await openAbove(page, '/page_myCoupon/myCoupon') // where the code can be copied
  await tap(page, '返回')
  await expect(top(page).getByRole('radio')).toHaveText(['支付宝支付', '微信支付2', '建行龙支付6'])
  await expect(top(page).getByRole('radio', { checked: true })).toHaveText('微信支付2')
  await tap(page, '确认')
  await expect(toast(page)).toHaveText('请输入抵扣码')
  await top(page).getByLabel('抵扣码').fill(' 1')
  await tap(page, '确认')
  await expect(toast(page)).toHaveText('抵扣码不存在或已使用')
  expect((await lastRequest(page, '/billPayManageCom/allPost')).query).toEqual({ optType: 'validStatus', org_id: '31', voucher_code: ' 1', cust_id: '20001' })
  await top(page).getByLabel('抵扣码').fill('HL20260088')
  await fail(page, '/billPayManageCom/allPost')
  await tapIsRefused(page, '确认', '没有查到，请重试')
  // Both replies are told in the server's words, even the one that speaks of success. It takes the
  // server's own answer, at the tap after this loop, to bring "抵扣码可用".
  for (const reply of [{ result_code: 0, result_msg: '验证成功' }, { result_code: 9999, result_msg: '该抵扣券已过期' }]) {
    await answer(page, '/billPayManageCom/allPost', reply)
    await tapIsRefused(page, '确认', reply.result_msg)
  }
  await tap(page, '确认')
  await expect(toast(page)).toHaveText('抵扣码可用')

  await fail(page, payPath)
  await tapIsRefused(page, '立即支付', '获取支付参数异常')
  await answer(page, payPath, { code: 500, message: '该账单已锁定，请联系管理处' })
  await tapIsRefused(page, '立即支付', '该账单已锁定，请联系管理处')
  // A double tap must open the cashier once, as the count of payments shows. Cancelling there
  // leads back to the bills with the month still chosen.
  await button(page, '立即支付').dblclick()
  await atCashier(page, '取消')
  await expect(toast(page)).toHaveText(UNHEARD)
  expect(await sent(page, 'payment')).toHaveLength(1)
  await expect(amount(page)).toContainText('已选金额￥ 300.00')
  await tap(page, '立即缴费')
  await answerDialog(page, '是的')
  await top(page).getByLabel('抵扣码').fill('HL20260088')
  await top(page).getByRole('radio', { name: '支付宝支付' }).click()
  await tap(page, '立即支付')
  // Held just before the payment succeeds, so that the bills can't be loaded anew yet. Until the
  // release nothing may be offered, and then the two unpaid months remain, 600.00.
  const release = await hold(page, gateway)
  await atCashier(page, '支付')
  await expect(toast(page)).toHaveText('支付成功')
  await expect(marks(page)).toHaveCount(0) // what is paid isn't due beside that
  release()
  await expect(amount(page)).toContainText('应缴总额￥ 600.00')
  await expect(marks(page)).toHaveCount(2)
  // The total is that of the bill, 300.00, and the voucher travels beside it as a code. The record
  // and the receipt further down read 250.00, what was paid after the voucher's 50.
  expect((await lastRequest(page, payPath)).body).toEqual({
    ...owner, org_id: '31', token, pay_cust_ids: '20001', acct_item_ids: expect.stringMatching(/^\d+$/), map_pay_bills: `20001_${month.replace(/\D/g, '')}`,
    total: '300.00', pay_serial_nbr: '5611010004', canUseVoucher: '1', pay_method: '1', voucher_code: 'HL20260088',
  })

  await tab(page, '缴费记录').click()
  await expect(top(page).getByRole('listitem').first()).toContainText('缴费渠道:支付宝支付250.00')
  await button(page, '查看明细').first().click()
  await expect(button(page, month)).toContainText('费用: 300.00')
  const history = { optType: 'billHistoryListQuery', ...owner, token, startNum: '0', pageMap: 'pageMap' }
  expect(await asked(page, 'billHistoryListQuery')).toEqual([{ ...history, pageSize: '1000' }, {
    ...history, pageSize: '10', not_billing: 'not_billing', segiQueryPayLogDeatilService: 'segiQueryPayLogDeatilService',
    pay_cust_id: '20001', billing_cycle_id: '', pay_serial_nbr: expect.stringMatching(/^\d+$/),
  }])
  await tap(page, '返回')
  await button(page, '电子收据').first().click()
  await expect(inside(page).getByText('￥250.00')).toBeVisible()
  await tap(page, '关闭')
  await expect(button(page, '查看明细').first()).toBeVisible()

  await openAbove(page, '/page_myCoupon/myCoupon')
  await expect(button(page, '已使用')).toBeDisabled()
})

test('a bill that has changed leads back to the bills of the route\'s house, loaded anew', async ({ page }) => {
  // The payment methods are late, so the tap on "立即缴费" has to wait for them and go on by itself
  // after the release.
  let release = await hold(page, '/getPayMethod')
  await open(page, `${bills}?serv_id=561206`, people.owner)
  await expect(button(page, '2幢1单元302')).toBeVisible()
  await marks(page).nth(1).click()
  await expect(amount(page)).toContainText('454.80')
  await tap(page, '立即缴费')
  release()
  await answerDialog(page, '很遗憾')
  await answer(page, payPath, { data: { code: 260 } })
  // Without this hold the new bills could arrive before the next check, and nobody would see
  // whether the old ones had been cleared.
  release = await hold(page, gateway)
  await tap(page, '立即支付')
  await expect(toast(page)).toHaveText('您的费用账单发生了变化，请重新查询后进行缴费')
  await expect(marks(page)).toHaveCount(0) // the old ones
  release()
  await expect.poll(() => asked(page, 'billPayListQuery')).toHaveLength(3)
  // The house of the route belongs to two customers here: their ids are joined by a comma, the
  // bill items by a hyphen.
  expect(await bodies(page, payPath)).toMatchObject([{ serv_id: '561206', pay_cust_ids: '20001,20002', acct_item_ids: expect.stringMatching(/^\d+-\d+$/) }])
})

test('what is paid is not offered again after another page lay above it, also where no house is listed', async ({ page }) => {
  // Empties just the reply that lists the houses; the bills come from the server as usual.
  await page.route(url => url.searchParams.has('initServ'), route => route.fulfill({ json: { data: {} } }))
  await open(page, bills, people.owner)
  await tap(page, '立即缴费')
  await answerDialog(page, '很遗憾')
  await answer(page, payPath, { data: 201 })
  // The reply that says "already paid" arrives while the settings cover the payment page. Going
  // back must then lead to the bills, not to a page that offers the same payment again.
  const release = await hold(page, payPath)
  await tap(page, '立即支付')
  await openAbove(page, '/pages/base_info/setting')
  release()
  await expect(toast(page)).toHaveText('该订单已经支付成功，请勿重复支付')
  await tap(page, '返回')
  await onTop(page, bills)
  // `answer` books nothing on the server, so the bills are due there still and can be tapped once
  // they have been loaded anew.
  await tap(page, '立即缴费')
  await answerDialog(page, '很遗憾')
})

test('after a payment that ends without a network no old bill stands there as due', async ({ page, context }) => {
  await open(page, bills, people.owner)
  await tap(page, '立即缴费')
  await answerDialog(page, '很遗憾')
  await tap(page, '立即支付')
  // The cashier has to be loaded before the network goes.
  await expect(cashier(page).getByRole('button', { name: '支付' })).toBeVisible()
  await context.setOffline(true)
  // Posts the approval from inside the cashier's frame to the app around it, which needs no
  // request. The bills can't be fetched after that, so a retry button has to take their place.
  await cashier(page).locator('body').evaluate(() => parent.postMessage({ data: { agreed: true } }, '*'))
  await expect(toast(page)).toHaveText('支付成功')
  await expect(button(page, '点击重试')).toBeVisible()
})

test('points that arrive late leave the bills on show', async ({ page }) => {
  await open(page, bills, people.owner)
  await expect(marks(page)).toHaveCount(3)
  const release = await hold(page, '/visit/addPoints')
  await openAbove(page, '/page_visitorAppointment/visitor_bespeak_qrcode')
  await tap(page, '返回')
  // Nobody releases this one. If the late points made the page load its bills again, no answer
  // would come and the three rows would be gone.
  await hold(page, gateway)
  release()
  await expect(toast(page)).toHaveText('任务完成！获得5禾豆')
  await expect(marks(page)).toHaveCount(3)
})

test('a year is paid ahead for another use', async ({ page }) => {
  let release = () => {}
  const released = new Promise<void>(resolve => (release = resolve))
  // `hold` goes by path and would stop every operation of the gateway. This one delays the houses
  // alone, so the bills can show before them.
  await page.route(url => url.searchParams.has('initServ'), route => released.then(() => route.fallback()))
  await open(page, bills, people.owner)
  await expect(marks(page)).toHaveCount(3)
  await tab(page, '费用预存').click()
  // At 300 a month, twelve months make 3600, and 2700 of that remain after the debt of 900. Three
  // months just equal the debt, so nothing would be paid ahead and the app refuses.
  await expect(amount(page)).toContainText('￥ 3600.00欠费 900元，实际预存 2700元')
  await button(page, '3个月').click()
  await tap(page, '立即预存')
  await expect(toast(page)).toHaveText('预存金额不能小于欠费金额')
  await top(page).getByLabel('其他金额').fill('1900.5')
  await expect(amount(page)).toContainText('￥ 1900.5欠费 900元，实际预存 1000.5元')
  await pick(page, '预存用途', '车位管理费')
  await expect(amount(page)).toContainText('￥ 0.00')
  await expect(top(page).getByLabel('其他金额')).toBeEmpty()
  const quote = { optType: 'prestore', serv_code: 'O561-H5611101', ...owner }
  const terms = { balanceType: '1', appCalcFlag: '0', extOrganId: 'O561', extCustId: 'C20001' }
  // The first quote names no use. The second, after the choice of one, adds the terms of that use,
  // and the amount chosen before is cleared.
  expect(await asked(page, 'prestore')).toEqual([quote, { ...quote, ...terms, balanceSchemeId: '2', acctAmount: '900', prestore_cust_id: '20001' }])

  await button(page, '12个月').click()
  await tap(page, '立即预存') // waits for the house that it is for
  release()
  await tap(page, '立即支付')
  await atCashier(page, '支付')
  await onTop(page, bills)
  // What the quote's query sent as text goes into the payment as numbers, such as
  // `balanceSchemeId` 2. The total is twelve months at 180 for this use.
  expect(await bodies(page, payPath)).toEqual([{
    ...owner, ...home, org_id: '31', token, total: '2160.00', pay_method: '3', voucher_code: '',
    prestore: { serv_code: 'O561-H5611101', ...terms, balanceSchemeId: 2, acctAmount: 900, prestore_cust_id: 20001, customer: { cust_id: 20001, cust_name: '周雨禾' } },
  }])
  // The balance was 120; 2160 paid less the debt of 900 adds 1260, which makes 1380. With no debt
  // left, the next 3600 count in full and make 4980.
  await expect(top(page)).toContainText('账户余额1380元')
  await tab(page, '待缴费用').click()
  await expect(top(page)).toContainText('暂无待缴费用')

  // Who owes nothing and has chosen no house still pays for the one on show.
  await tab(page, '费用预存').click()
  await expect(amount(page)).toContainText('欠费 0元')
  expect((await asked(page, 'prestore')).at(-1)).toEqual({ ...quote, serv_code: '' })
  await tap(page, '立即预存')
  await tap(page, '立即支付')
  await atCashier(page, '支付')
  await expect(top(page)).toContainText('账户余额4980元')
  expect((await lastRequest(page, payPath)).body).toMatchObject({ ...home, prestore: { serv_code: 'O561-H5611101' } })

  // So does who is told that with a code.
  await page.route(url => url.searchParams.has('billingCycle'), route => route.fulfill({ json: { result_code: 1100, message: '暂无欠费' } }))
  await open(page, bills, people.owner)
  await tab(page, '费用预存').click()
  await expect(top(page)).toContainText('账户余额4980元')
  await button(page, '6个月').click()
  await tap(page, '立即预存')
  // Counted before going back, so that the poll proves a new quote. The six months chosen earlier,
  // 1800.00, must survive it.
  const before = await asked(page, 'prestore')
  await tap(page, '返回')
  await expect.poll(() => asked(page, 'prestore')).not.toHaveLength(before.length)
  await expect(amount(page)).toContainText('￥ 1800.00') // what was chosen is still there
})

test('only what the server has quoted for a use is paid for it', async ({ page }) => {
  await open(page, bills, people.owner)
  await tab(page, '费用预存').click()
  await expect(amount(page)).toContainText('￥ 3600.00')
  const refusal = { data: { result_code: 9999, message: '该用途不可预存' } }
  // Refuses quotes for a chosen use and lets the first one pass. The row must then keep the former
  // use, because the amounts on show were quoted for that.
  await page.route(url => url.searchParams.has('balanceSchemeId'), route => route.fulfill({ json: refusal }))
  await pick(page, '预存用途', '车位管理费')
  await expect(toast(page)).toHaveText('该用途不可预存')
  await expect(top(page)).toContainText('预存用途物业服务费账户余额120元') // the use that the amounts are for
  await page.unrouteAll()
  await pick(page, '预存用途', '车位管理费')
  await expect(amount(page)).toContainText('￥ 2160.00')
  await tap(page, '立即预存')
  await tap(page, '立即支付')
  await atCashier(page, '支付')
  await expect(top(page)).toContainText('账户余额1380元')
  // The server holds the balance in hundredths: 138000 are the 1380 yuan on show.
  expect(await held(page, 'prestore balances')).toEqual([[561101, 138_000]])
})

test('every tab follows the house whose name is shown, however slow the server is', async ({ page }) => {
  await open(page, bills, people.owner)
  await tab(page, '费用预存').click()
  await top(page).getByLabel('其他金额').fill('50')
  await pick(page, '1幢', '2幢')
  await expect(amount(page)).toContainText('￥ 4752.00')
  await expect(top(page).getByLabel('其他金额')).toBeEmpty()
  await pick(page, '预存客户', '林可')
  await expect(button(page, '预存客户')).toContainText('林可')
  await tap(page, '立即预存')
  // The prepayment travels to the payment page as JSON inside its address. No use was picked here,
  // so it has no `prestore_cust_id`, which came with the terms of a use before.
  const { prestore } = await queryOnTop(page)
  expect(JSON.parse(prestore)).toMatchObject({ serv_code: 'O561-H5612302', customer: { cust_name: '林可' } })
  expect(JSON.parse(prestore)).not.toHaveProperty('prestore_cust_id')
  await tap(page, '返回')

  await tab(page, '待缴费用').click()
  // Both changes of house are made while no reply gets through. Once they all arrive, the bills of
  // the house chosen last must stand, in whatever order the replies come.
  const release = await hold(page, gateway)
  await pick(page, '2幢', '1幢')
  await expect(marks(page)).toHaveCount(0)
  await pick(page, '1幢', '2幢')
  release()
  await expect(amount(page)).toContainText('473.00')
})

test('houses that did not come are asked for again by their row, and by the retry of any tab', async ({ page }) => {
  for (const askAgain of ['选择地址', '点击重试']) {
    // The first round answers with an error in the body and is mended by the row, the second
    // breaks the connection and is mended by the retry button.
    await page.route(`**${gateway}?*`, route => (askAgain === '选择地址' ? route.fulfill({ json: { code: 500, message: '系统繁忙' } }) : route.abort()))
    await open(page, bills, people.owner)
    await tab(page, '缴费记录').click()
    await expect(button(page, '点击重试')).toBeVisible()
    await button(page, '选择地址').click()
    await expect(top(page).getByRole('dialog')).toContainText('还没有加载出来') // nobody has said that there are none
    await page.keyboard.press('Escape')
    await page.unrouteAll()
    await button(page, askAgain).click()
    await expect(top(page).locator('.house-row')).toHaveText('云杉里1幢1单元101')
  }
})

test('while the server is away, every tab says so and asks again', async ({ page }) => {
  // Meant for the two queries of the opening page. The poll below waits until both have been made,
  // so that the retry meets a server that works again.
  await fail(page, gateway, 2)
  await answer(page, '/getPayMethod', { code: 500, message: '系统繁忙' }, 3)
  await open(page, bills, people.owner)
  await expect(button(page, '点击重试')).toBeVisible()
  await expect.poll(() => asked(page, 'billPayListQuery')).toHaveLength(2)
  await button(page, '点击重试').click()
  await expect(button(page, '1幢1单元101')).toBeVisible()
  await tap(page, '立即缴费')
  await expect(toast(page)).toHaveText('后台获取缴费方式异常')

  for (const [name, content] of [['费用预存', '月均费用'], ['缴费记录', '缴费渠道']]) {
    // Set before the tab is opened, since opening it sends the query. One failure is used up by
    // that, and the retry gets the content.
    await fail(page, gateway)
    await tab(page, name).click()
    await expect(toast(page)).toHaveText('网络异常，请求失败')
    await button(page, '点击重试').click()
    await expect(top(page)).toContainText(content)
  }
})
