/*
 * Follows an owner's electronic invoices: reading and e-mailing those that exist, choosing
 * payments and requesting invoices for them, and meeting replies that fail, come late or carry a
 * refusal. The tests go through the list page, or straight to the request form, and then compare
 * what reached the server. Calls to answer, fail and hold stand right before the step that sends
 * the request they are meant for; moved elsewhere, they would meet a different one.
 */
import type { Page } from '@playwright/test'
import {
  answer, backKey, bodies, button, control, expect, fail, field, hold, onTop, open, people, queryOf, queryOnTop, received, tab, tap, tapIsRefused, test,
  toast, top,
} from './app'

const list = '/page_electronicInvoice/electronicInvoice'
const requestPath = '/assumed/requestInvoices'
/**
 * Spread into the expected requests. service_id is text here, and a request that carries it as a
 * number overrides it.
 */
const owner = { token: '***#21', service_id: '561' }
/**
 * Checks the form of a date and not its value, so the tests don't depend on the day they run.
 */
const aDay = expect.stringMatching(/^\d{4}-\d\d-\d\d$/)
const digits = expect.stringMatching(/^\d+$/)

/** Fills a box of the open date picker with today's day in a year so many years from now. */
async function fillBox(page: Page, box: string, years: number) {
  // The box is tapped first, because the wheels fill the one that was chosen last.
  await button(page, box).click()
  await tap(page, `${new Date().getFullYear() + years}年`)
}

async function chooseHouse(page: Page, shown: string, wanted: string) {
  await button(page, shown).click()
  await top(page).getByRole('dialog', { name: '房号' }).getByText(wanted).click()
  await tap(page, '确定')
}

test('an invoice shows its payments, and is e-mailed', async ({ page }) => {
  await open(page, list, people.owner)
  await button(page, '查看详情').click()
  expect(await queryOf(page, '/queryInvoiceType')).toEqual({
    ...owner, mothodType: 'queryInvoiceType', dataFlag: 'newData', nserv_id: '', begin_date: aDay, end_date: aDay, invoiceType: '-1', inputText: '', date: '',
  })
  await expect(top(page)).toContainText('销方名称禾邻物业服务有限公司购方名称周雨禾发票金额340.6')

  await button(page, '已开发票缴费记录').click()
  await button(page, '代收水费').click()
  await expect(top(page).getByRole('paragraph')).toHaveText(['物业服务费300', '代收水费读数：386,用量14吨'])
  expect(await queryOf(page, '/queryInvoiceLogByID'))
    .toEqual({ ...owner, mothodType: 'queryInvoiceLogByID', serv_id: '561101', invoiceNumber: digits, invoiceCode: '033002600111' })
  expect(await queryOf(page, '/queryInvoiceSerialNbr')).toEqual({ ...owner, mothodType: 'queryInvoiceSerialNbr', paySerialNbr: digits })
  await tap(page, '返回')

  await button(page, '发送到邮箱').click()
  await tap(page, '发送')
  await expect(toast(page)).toHaveText('请输入正确的邮箱地址')
  await field(page, '邮箱地址').fill('he@example.com')
  await tap(page, '发送')
  await expect(toast(page)).toHaveText('发送成功')
  const invoice = { ...owner, invoice_id: digits, email: 'he@example.com', serv_id: '561101' }
  expect(await queryOf(page, '/sendInvoiceToEmail')).toEqual({ ...invoice, mothodType: 'sendInvoiceToEmail', dataFlag: 'newData', INF_CODE: 'SEND_INVOICE_EMAIL' })
  // jsonStr is JSON inside a query parameter and is parsed before the comparison. phone has to be
  // there as null; leaving it out would fail.
  const IN_MESSAGE = { invoiceNumber: digits, email: 'he@example.com', phone: null }
  expect(JSON.parse((await queryOf(page, '/deliveryInf')).jsonStr)).toEqual(IN_MESSAGE)

  await tap(page, '返回')
  await button(page, '查看电子发票').click()
  // The address of the first sending is offered again.
  await expect(field(page, '邮箱地址')).toHaveValue('he@example.com')
  await control(page, 'invoice/undeliverable')
  await tap(page, '发送')
  await expect(toast(page)).toHaveText('发送失败')
  // With hasPush the sending counts as done without a delivery, so it leaves no report: four
  // sendings, three reports below. The answer serves one request, since the next sending reaches
  // /deliveryInf again.
  await answer(page, '/sendInvoiceToEmail', { hasPush: 1 })
  await tap(page, '发送')
  await expect(toast(page)).toHaveText('发送成功')
  await answer(page, '/deliveryInf', { code: 500, message: '系统繁忙' })
  await tap(page, '发送')
  await expect(toast(page)).toHaveText('发送失败')
  const reports = (await received(page, '/updateInfMessage')).map(({ query }) => ({ ...query, updateJson: JSON.parse(query.updateJson) }))
  // service_id is a number inside the message, though the query around it has text. OUT_MESSAGE
  // stays an unparsed string, so even the order of its keys counts.
  const message = { IN_MESSAGE, service_id: 561, Inf_message: 'SEND_INVOICE_EMAIL', tax_delivery_log_id: expect.any(Number) }
  expect(reports).toEqual([
    { result: '1', status_cd: '20', OUT_MESSAGE: '{"STATUS":"S","ERROR_CODE":"0000"}' },
    { result: '0', status_cd: '99', OUT_MESSAGE: '{"STATUS":"F","ERROR_CODE":"5001"}' },
    { result: '0', status_cd: '99', OUT_MESSAGE: '{"code":500,"message":"系统繁忙"}' },
  ].map(outcome => ({ ...invoice, mothodType: 'updateInfMessage', updateJson: { ...message, ...outcome } })))
})

test('two payments get their invoices, once', async ({ page }) => {
  await open(page, list, people.owner)
  await tab(page, '未开发票').click()
  await expect(top(page)).toContainText('您暂无发票数据')
  await expect(top(page)).toContainText('默认只显示今天的缴费')
  await tap(page, '筛选')
  await tap(page, '确定')
  await expect(toast(page)).toHaveText('请选择时间')
  // The start is a year ago and the end two years ago, which is refused. Moving just the end to
  // this year then gives a valid range, since the start is kept.
  await fillBox(page, '开始时间', -1)
  await fillBox(page, '结束时间', -2)
  await tap(page, '确定')
  await expect(toast(page)).toHaveText('结束时间不得小于开始时间')
  await fillBox(page, '结束时间', 0)
  await tap(page, '确定')

  const one = top(page).getByRole('checkbox', { name: '物业服务费' })
  const all = top(page).getByRole('checkbox', { name: '全选' })
  await expect(one).toBeVisible()
  await tab(page, '已开发票').click()
  // Coming back to the tab loads the list again, and this time it fails. The payments seen before
  // must not be selectable through the box for all.
  await fail(page, '/queryUninvoicedList')
  await tab(page, '未开发票').click()
  await expect(button(page, '点击重试')).toBeVisible()
  await all.click()
  await expect(top(page)).toContainText('已选0笔') // nobody sees what it would be
  await button(page, '点击重试').click()

  await one.click()
  await top(page).getByRole('checkbox', { name: '车位管理费' }).click()
  expect(await queryOf(page, '/queryUninvoicedList'))
    .toEqual({ ...owner, mothodType: 'queryUninvoicedList', serv_id: '561101', payDateStart: aDay, payDateEnd: aDay })
  // Choosing both payments one by one ticks the box for all as well. The sum is 318.2 + 80.1 =
  // 398.3, and the two sellers later split it into those same amounts.
  await expect(all).toBeChecked()
  await expect(top(page)).toContainText('合计 398.3元已选2笔')
  await tap(page, '下一步')
  await expect(top(page)).toContainText('系统将为您开具2张销售方不同的电子发票')
  await tap(page, '确定')

  await expect(top(page).getByRole('article')).toContainText(['发票抬头周雨禾邮箱开票金额80.1元', '开票金额318.2元'])
  // The serial numbers are taken from the form's own address, so the requests can be checked
  // without fixed numbers.
  const { paySerialNbrs } = await queryOnTop(page)
  expect(await queryOf(page, '/queryInvoiceDetailInfo')).toEqual({ ...owner, mothodType: 'queryInvoiceDetailInfo', sysId: '1001', paySerialNbrs })
  // This address goes to both invoices. The last one then gets its own, which must win over the
  // common one.
  await field(page, '邮箱地址').fill('all@example.com')
  await field(page, '邮箱').last().fill('own@')
  await tap(page, '提交')
  await expect(toast(page)).toHaveText('请输入正确的邮箱地址')
  await field(page, '邮箱').last().fill('own@example.com')
  await fail(page, requestPath)
  await tap(page, '提交')
  await expect(toast(page)).toHaveText('没有收到回复，请先核对，以免重复')
  // The choice outlasts the lost reply: the next tap leads on without ticking anything again.
  await onTop(page, list)
  await tap(page, '下一步')
  await tap(page, '确定')
  // The form comes back as it was left, the last invoice's own address included, as the second
  // request below shows.
  await expect(field(page, '邮箱地址')).toHaveValue('all@example.com')
  await field(page, '抬头名称').fill('雨禾工作室')
  // Held so that the customer can leave and return while the request is still under way. The
  // second attempt must then be refused, not sent.
  const release = await hold(page, requestPath)
  await tap(page, '提交')
  await backKey(page)
  await tap(page, '下一步')
  await tap(page, '确定')
  await tapIsRefused(page, '提交', '上次提交还在处理中，请稍候')
  // The new list is held before the submission is released. Otherwise the fresh list could remove
  // the payment, and the test wouldn't show that the success alone does.
  const releaseList = await hold(page, '/queryUninvoicedList')
  release()
  await expect(toast(page)).toHaveText('提交成功')
  await expect(one).toHaveCount(0) // what has its invoice isn't offered again beside that
  releaseList()
  await expect(top(page)).toContainText('您暂无发票数据')
  // Two bodies for three attempts, as the refused one sent nothing. The changed title reaches both
  // invoices, and service_id, spread first as text, is replaced by the number.
  expect(await bodies(page, requestPath)).toEqual(['周雨禾', '雨禾工作室'].map(title => ({
    ...owner, service_id: 561, paySerialNbrs, invoices: [{ title, email: 'all@example.com' }, { title, email: 'own@example.com' }],
  })))
  await tab(page, '已开发票').click()
  await expect(button(page, '雨禾工作室')).toHaveCount(2)
})

test('payments that come while a finger still draws their tab into sight can be chosen', async ({ page }) => {
  // log_list travels as JSON text inside the JSON reply, hence the stringify below.
  const resultList = [{ billingMonth: '2026年3月', billingDetail: [{ resInstName: '车位管理费', payAmont: 80.1, paySerialNbr: '1' }] }]
  await answer(page, '/queryUninvoicedList', { serv_list: [], log_list: JSON.stringify({ data: { resultList } }) })
  await open(page, list, people.owner)
  await expect(button(page, '查看详情')).toBeVisible()
  // Playwright's own touchscreen can tap but not drag, so the touches go through the DevTools
  // protocol, which ties this test to Chromium.
  const finger = await page.context().newCDPSession(page)
  // Places are x positions at a fixed height. touchEnd is called without any, as the protocol
  // wants an empty list there.
  const draw = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...places: number[]) =>
    finger.send('Input.dispatchTouchEvent', { type, touchPoints: places.map(x => ({ x, y: 500 })) })
  await draw('touchStart', 350)
  await draw('touchMove', 320)
  await draw('touchMove', 250)
  // This wait has to stand between two moves: the payments must arrive while the finger is still
  // down.
  await expect(top(page)).toContainText('车位管理费')
  await draw('touchMove', 30)
  await draw('touchEnd')
  await top(page).getByRole('checkbox', { name: '车位管理费' }).click()
  await expect(top(page)).toContainText('合计 80.1元已选1笔')
})

test('each invoice keeps its buyer until somebody changes the title', async ({ page }) => {
  const buyers = ['周雨禾', null, '林可']
  await answer(page, '/queryInvoiceDetailInfo', { code: '0', data: { invoiceInfo: buyers.map(custName => ({ custName, totalMoney: 100 })) } })
  await open(page, '/page_electronicInvoice/make_invoice', people.owner)
  const shown = top(page).getByRole('article').locator('.buyer span')
  // An invoice without a buyer shows the name 周雨禾, while 林可 keeps its own.
  await expect(shown).toHaveText(['周雨禾', '周雨禾', '林可'])
  // The title ends as it began, but it was changed on the way, and from then on it applies to all
  // three. Filling in the same name at once might not count as a change.
  await field(page, '抬头名称').fill('周')
  await field(page, '抬头名称').fill('周雨禾')
  await expect(shown).toHaveText(['周雨禾', '周雨禾', '周雨禾'])
})

test('the records belong to the house that is shown, and a refusal is told', async ({ page }) => {
  await open(page, list, people.owner)
  await expect(button(page, '查看详情')).toBeVisible()
  // The reply for the first house is let go after the second was chosen. If it were still taken,
  // its invoices would appear under the wrong house.
  const release = await hold(page, '/queryInvoiceType')
  await chooseHouse(page, '云杉里1幢', '1幢')
  await chooseHouse(page, '云杉里1幢', '2幢')
  release()
  await expect(top(page)).toContainText('您暂无发票数据')
  await expect(button(page, '云杉里2幢')).toBeVisible()

  // The refusal sits inside the text of log_list, while the reply around it looks normal. Its own
  // message has to reach the toast.
  await answer(page, '/queryUninvoicedList', { serv_list: [], log_list: '{"code":-1,"message":"账务系统维护中"}' })
  await tab(page, '未开发票').click()
  await expect(toast(page)).toHaveText('账务系统维护中')
  // Without log_list there is nothing to read, which must end in the general error and a retry,
  // not in an empty list.
  await answer(page, '/queryUninvoicedList', { serv_list: [] })
  await button(page, '点击重试').click()
  await expect(toast(page)).toHaveText('网络异常，请求失败')
  await expect(button(page, '点击重试')).toBeVisible()
  // Nothing is chosen, yet the form opens; it is the form that refuses to submit.
  await tap(page, '下一步')
  await tap(page, '确定')
  await expect(top(page)).toContainText('共0张发票，合计0元')
  await tapIsRefused(page, '提交', '请先选择要开票的缴费')
  await tap(page, '帮助')
  await onTop(page, '/pages/base_info/prompt')
  expect(await queryOnTop(page)).toEqual({ config_code: 'wddzfp', title: '我的电子发票' })
})
