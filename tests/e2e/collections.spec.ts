/*
 * Tests the form for sporadic collections in both of its kinds: one shows a code that a payer
 * opens and pays, the other books the charges on a house. fillTwoCharges brings the form to a
 * fixed total of 12.55 yuan, and several tests go on from there by losing replies, ending the
 * sign-in or changing the customer. scan turns the code on the screen back into its link, which
 * the payer's own page then opens. The last two tests start from a host's page, which hands the
 * customer over through localStorage.
 */
import type { Locator, Page } from '@playwright/test'
import zxing from '@zxing/library'
import sharp from 'sharp'
import { answer, answerDialog, bodies, button, expect, fail, hold, inside, lastRequest, onTop, open, openAbove, people, received, sent, tap, test, toast, top } from './app'
import { enterHost } from './host'

const form = '/page_sporadicCollection/sporadicCollection'
const gateway = '/billPayManage/allPost'

/**
 * The match must be exact, or "款项1" would also find "款项10".
 */
const charge = (page: Page, ordinal: number) => top(page).getByRole('region', { name: `款项${ordinal}`, exact: true })

async function pick(page: Page, row: Locator, choice: string) {
  await row.click()
  await top(page).getByRole('dialog').getByText(choice, { exact: true }).click()
  await tap(page, '确定')
}

async function chooseHouse(page: Page, room: string, name: string) {
  // The row shows "请选择房号" at first and the chosen house later. Both are accepted, so that a house
  // can be changed or a preset one replaced.
  await button(page, /请选择房号|云杉里/).click()
  await top(page).getByRole('searchbox').fill(room)
  await tap(page, '搜索')
  await expect(top(page).getByRole('dialog').getByRole('button', { name: '云杉里' })).toHaveCount(3)
  await tap(page, name)
  // A new house clears the customer, so choosePayer has to come after chooseHouse, also when only
  // the house changes.
  await expect(button(page, '客户')).toContainText('请选择')
}

/** The choices of a house open only once the server has sent them. */
const choosePayer = (page: Page, name: string) => expect(async () => {
  await button(page, '客户').click()
  // The short timeout ends an attempt in which the name is not there yet, and toPass starts again
  // from the row.
  await top(page).getByRole('dialog').getByText(name).click({ timeout: 2000 })
  await tap(page, '确定')
}).toPass()

async function fillTwoCharges(page: Page, kind: string) {
  await chooseHouse(page, '0102', '云杉里1幢1单元0102')
  await choosePayer(page, '顾长林')
  await top(page).getByRole('radio', { name: kind }).click()
  await top(page).getByLabel('收款备注').fill('补办门禁卡')
  // The form begins with one charge, so a single tap makes the two that the loop fills.
  await tap(page, '添加款项')
  for (const ordinal of [1, 2]) {
    await pick(page, charge(page, ordinal).getByRole('button', { name: '费用类型' }), '门禁卡工本费')
    await pick(page, charge(page, ordinal).getByRole('button', { name: '规格' }), '个')
  }
  const price = charge(page, 1).getByLabel('单价(元)')
  await price.fill('12.359')
  // Sets the field from within the page, since fill would replace the text instead of adding to
  // it. The field must drop the added character and the third decimal: 12.359 is cut to 12.35, not
  // rounded to 12.36.
  await price.evaluate((input: HTMLInputElement) => {
    input.value += '元' // as at the end of a composed word
    input.dispatchEvent(new Event('input'))
  })
  await expect(price).toHaveValue('12.35')
  // Charge 1 passes with its quantity untouched, which counts as 1, so the refusal names charge 2.
  // The total is then 1 × 12.35 + 2 × 0.1 = 12.55.
  await tap(page, '确定收款')
  await expect(toast(page)).toHaveText('款项2 请输入单价')
  await charge(page, 2).getByLabel('数量').fill('2')
  await charge(page, 2).getByLabel('单价(元)').fill('0.1')
  await expect(top(page)).toContainText('合计 ￥12.55')
}

/**
 * What the code on the screen says, with its centre picture. The reader gets one dot for each module: its own search for
 * the grid goes astray on some flawless codes, with or without a centre picture.
 */
async function scan(code: Locator) {
  // The picture has 12 pixels for each module, so a width of 348 would mean 29 modules a side.
  const side = await code.evaluate((picture: HTMLImageElement) => picture.naturalWidth / 12) // as qr-picture draws it
  // The white border has to go first, because the resizing below lays the grid over the whole
  // picture and any border left would shift every module.
  const picture = sharp(await code.screenshot()).trim({ background: 'white', threshold: 128 })
  const dots = await picture.resize(side, side, { fit: 'fill' }).greyscale().threshold().raw().toBuffer()
  const bitmap = new zxing.BinaryBitmap(new zxing.HybridBinarizer(new zxing.RGBLuminanceSource(new Uint8ClampedArray(dots), side, side)))
  return new zxing.QRCodeReader().decode(bitmap, new Map([[zxing.DecodeHintType.PURE_BARCODE, true]])).getText()
}

// Three device pixels for each CSS pixel give scan a sharper screenshot to work from.
test.use({ deviceScaleFactor: 3 })

test('whoever scans the code pays the collection, once', async ({ page, context }) => {
  await open(page, form, people.steward)
  await tap(page, '确定收款')
  await expect(toast(page)).toHaveText('请选择房号')
  await fillTwoCharges(page, '即时收款')
  await fail(page, '/incidentaQrCode')
  await tap(page, '确定收款')
  await expect(top(page)).toContainText('生成二维码失败')
  // Coming back online must not ask for a code by itself. The count of two below covers this event
  // and the cancelled sharing as well.
  await page.evaluate(() => window.dispatchEvent(new Event('online')))
  await tap(page, '分享')
  await tap(page, '取消')
  await tap(page, '确定收款')
  await expect(top(page).getByAltText('收款二维码')).toBeVisible()
  await expect(toast(page)).toBeHidden()
  expect(await bodies(page, '/incidentaQrCode'), 'one for each tap').toHaveLength(2)
  const link = await scan(top(page).getByAltText('收款二维码'))
  await tap(page, '分享')
  expect(await sent(page, 'shareOpen')).toMatchObject([{ url: `${link}&shareFlag=1`, imgUrl: expect.stringContaining('/share.png') }])

  const payer = await context.newPage()
  await payer.clock.install()
  // Puts the time in the link back to one second after the start of 1970. The page must see by
  // itself that the link has expired, without asking the server, hence the empty list.
  await payer.goto(link.replace(/Millis=\d+/, 'Millis=1000'))
  await expect(top(payer)).toContainText('您好，当前缴费链接已失效')
  expect(await received(page, '/queryIncidentaInfo')).toEqual([])
  // Goes through a blank page because a browser does not reload when two addresses differ only
  // behind the #.
  await payer.goto('about:blank')
  const release = await hold(payer, '/queryIncidentaInfo')
  // The wait is set up before the page opens, so the request cannot slip by. Its reply is held
  // while the clock runs a minute ahead, which makes the page give up and offer "重试".
  await Promise.all([payer.waitForRequest('**/queryIncidentaInfo'), payer.goto(link)])
  await payer.clock.runFor(60_000)
  await expect(top(payer)).toContainText('查询缴费失败')
  release()
  await tap(payer, '重试')
  await expect(top(payer)).toContainText('缴费金额￥ 12.55缴费信息房号云杉里1幢1单元0102客户顾长林备注补办门禁卡')
  await expect(top(payer)).toContainText('门禁卡工本费￥0.2数量2规格个单价￥0.1')
  // The reply names a script instead of a web address. The page must not open it but report bad
  // payment parameters, and the next tap starts afresh.
  await answer(page, gateway, { startPay: 'startPay', data: '"javascript:alert(1)"' })
  await tap(payer, '立即支付')
  await expect(toast(payer)).toHaveText('获取支付参数异常')
  // As long as the provider's page is on its way, there is no second order.
  await payer.route('**/outside/question?*', route => route.fulfill({ status: 204 }), { times: 1 })
  // A 204 leaves the browser on the page it has, so the payer's page stays up with its loading
  // sign. The route serves one request only, and the tap after the 30 seconds gets through to the
  // provider.
  const leaving = payer.waitForRequest('**/outside/question?*')
  await tap(payer, '立即支付')
  await leaving
  await expect(payer.getByText('加载中', { exact: true })).toBeVisible()
  await payer.clock.runFor(30_000)
  await tap(payer, '立即支付')
  await payer.getByRole('button', { name: '支付', exact: true }).click()
  await expect(payer.getByRole('status')).toHaveText('支付成功')
  const [, incidenta_id] = /incidenta_id=(\d+)/.exec(link)!
  // The same sum appears as "12.55" in yuan and as "1255" in cents. The serial number is derived
  // from the collection's id, so a repeated order for one collection carries the same number.
  expect((await lastRequest(page, gateway)).body).toEqual({
    optType: 'insertBillPaySubmit', segiPayConfirmService: 'segiPayConfirmService', total: 'total', pay_method: '18', pay_method_type: '80',
    create_scan_user: '9001', scanFlag: '1', service_id: '561', serv_id: '561102', acct_item_ids: '561102', cust_id: '20012',
    incidenta_id, incidenta_flag: '1', pay_serial_nbr: `LX${incidenta_id}`, title: '零星收款', note: '零星收款',
    pay_amount: '12.55', total_money: '12.55', notPayNum: '1255', afterVoucherNeedPay: '1255', voucherFlag: '0', voucher_code: '', deductionAmount: '0',
  })
  await payer.goto(link)
  await tap(payer, '立即支付')
  await expect(toast(payer)).toHaveText('该订单已经支付成功，请勿重复支付')
})

test('inside the app, too, a guest pays a collection without a sign-in', async ({ page, baseURL }) => {
  const link = `${baseURL}/tq-vaziv/#/page_sporadicCollection/sporadicPay?service_id=561&incidenta_id=74001&serv_id=561101&scanFlag=1`
  // The link has its own ?, & and #, so it must be encoded to arrive whole as the value of url.
  await open(page, `/pages/common/pv_webview?url=${encodeURIComponent(link)}`)
  await inside(page).getByRole('button', { name: '立即支付' }).click()
  await expect(inside(page).getByRole('button', { name: '支付', exact: true })).toBeVisible() // the provider's page
})

test('a merged collection is booked once, every charge on the house chosen last', async ({ page }) => {
  await open(page, form, people.steward)
  await fillTwoCharges(page, '合并收款')
  // The charges were filled in for 0102 and stay when the house changes. Each row of the record
  // must still carry the house and the customer chosen last.
  await chooseHouse(page, '0101', '云杉里1幢1单元0101')
  await choosePayer(page, '周雨禾')
  await fail(page, '/mergePayment')
  await tap(page, '确定收款')
  await expect(toast(page)).toHaveText('没有收到回复，请先核对，以免重复')
  // A refusal by the server shows the form's own words, not the message of the reply. The question
  // about sending again still comes after it, as the first attempt remains unsettled.
  await answer(page, '/mergePayment', { code: 500, message: '无关' })
  await tap(page, '确定收款')
  await answerDialog(page, '再次提交')
  await expect(toast(page)).toHaveText('收款项添加失败！')
  await button(page, '确定收款').dblclick()
  await answerDialog(page, '再次提交')
  await expect(toast(page)).toHaveText('收款项添加成功！')
  await onTop(page, '/pages/manager/home')

  const extHouseId = 'O561-H5611101'
  // Quantity, unit price and price of each charge, in cents: 1 × 1235 and 2 × 10, together the
  // total_price of 1255.
  const amounts = [[1, 1235, 1235], [2, 10, 20]]
  const record = {
    tokenObj: '***#21', service_id: '561', serv_code: extHouseId, extOrganId: 'O561', serv_name: '云杉里1幢1单元0101', hourse_code: '',
    cust_id: 20001, cust_name: '周雨禾', businessType: '1', pay_type: '02', note: '补办门禁卡', total_price: 1255,
    incidentaOrderMap: amounts.map(([num_unit, fee_unit, price]) => ({
      extHouseId, business_type: '1', fee_item_type_id: 71, acct_item_type_id: 901, fee_item_type_name: '门禁卡工本费', tax_rate: 0.06,
      billing_unit: '01', billing_unit_name: '个', num_unit, fee_unit, price,
    })),
    housePayFeeInfo: [{
      extHouseId,
      feeInfos: amounts.map(([numUnit, feeUnit]) => ({ acctItemTypeId: 901, feeItemTypeId: 71, numUnit, feeUnit, taxRate: 0.06, billingUnit: '01' })),
    }],
  }
  // Three records: the lost one, the refused one and a single one for the double click.
  expect(await bodies(page, '/mergePayment')).toEqual([record, record, record])
  await open(page, '/page_sporadicCollection/billPayList', people.owner)
  // The 900.00 that this customer owed before, plus 12.55 once.
  await expect(top(page)).toContainText('应缴总额￥ 912.55')
})

test('a collection that the end of the sign-in cuts short is there again', async ({ page }) => {
  await open(page, form, people.steward)
  await fillTwoCharges(page, '合并收款')
  await answer(page, '/mergePayment', { code: 9900 })
  await tap(page, '确定收款')
  await top(page).getByRole('textbox', { name: '账号' }).fill(people.steward)
  await top(page).getByRole('textbox', { name: '密码' }).fill('Heling#2024')
  await tap(page, '登录')
  await onTop(page, '/pages/manager/home')
  await openAbove(page, form)
  await expect(top(page)).toContainText('合计 ￥12.55')
  // No question comes up this time: the server did answer the first attempt, by ending the
  // sign-in, so nothing is in doubt.
  await tap(page, '确定收款')
  await expect(toast(page)).toHaveText('收款项添加成功！')
  expect(await bodies(page, '/mergePayment')).toMatchObject(Array(2).fill({ cust_name: '顾长林', note: '补办门禁卡', total_price: 1255 }))
})

test('what was written for one customer of a host stays out of the next one\'s form', async ({ page }) => {
  await enterHost(page, people.steward)
  const come = async (customer: object) => {
    // Storage belongs to an origin, so a page of the same origin is opened first and the customer
    // is written there before the app starts and reads it.
    await page.goto('/yhxy')
    await page.evaluate(preset => (localStorage.currentUserInfo = JSON.stringify(preset)), customer)
    await page.goto(`/tq-vaziv/?app=manager#${form}?backToMain=0`)
  }
  const first = { extHouseId: 'O561-H5611101', custName: '周雨禾', extCustId: '20001' }
  await come(first)
  await fillTwoCharges(page, '合并收款')
  await fail(page, '/mergePayment')
  await tap(page, '确定收款')
  await expect(toast(page)).toHaveText('没有收到回复，请先核对，以免重复')
  // What is kept goes by the customer the host named, not by the house picked in the form: the
  // first one's entry was filled in for 0102 and is still found under 0101.
  await come({ extHouseId: 'O561-H5611102', custName: '顾长林', extCustId: '20002' })
  await expect(top(page)).toContainText('合计 ￥0.00')
  await come(first)
  await expect(top(page)).toContainText('合计 ￥12.55')
})

test("a host's page presets the customer, and finds what was collected; there are ten charges at most", async ({ page }) => {
  await enterHost(page, people.steward)
  await page.goto('/yhxy') // stands for that page
  await page.evaluate(() => {
    localStorage.currentUserInfo = JSON.stringify({ extHouseId: 'O561-H5611101', custName: '周雨禾', extCustId: '20001' })
  })
  await page.goto(`/tq-vaziv/?app=manager#${form}?backToMain=0`)
  await expect(button(page, '云杉里1幢1单元0101')).toBeVisible()
  // With one charge there from the start, nine taps reach ten and the tenth is refused.
  for (let count = 1; count <= 10; count++) await tap(page, '添加款项')
  await expect(toast(page)).toHaveText('最多添加10条')
  await charge(page, 3).getByLabel('单价(元)').fill('7')
  await charge(page, 2).getByRole('button', { name: '删除' }).click()
  await page.getByRole('alertdialog').getByRole('button', { name: '确定' }).click()
  // Deleting charge 2 moves the later ones up, so the 7 typed into charge 3 is now found in charge
  // 2, and number 10 is gone.
  await expect(charge(page, 2).getByLabel('单价(元)')).toHaveValue('7')
  await expect(charge(page, 10)).toHaveCount(0)

  // Deletes from the end, so that the numbers of the charges still to go do not shift. Only the
  // empty first charge is left.
  for (let count = 9; count > 1; count--) {
    await charge(page, count).getByRole('button', { name: '删除' }).click()
    await page.getByRole('alertdialog').getByRole('button', { name: '确定' }).click()
  }
  await pick(page, charge(page, 1).getByRole('button', { name: '费用类型' }), '门禁卡工本费')
  await pick(page, charge(page, 1).getByRole('button', { name: '规格' }), '个')
  await charge(page, 1).getByLabel('单价(元)').fill('5')
  await top(page).getByRole('radio', { name: '合并收款' }).click()
  await tap(page, '确定收款')
  await page.waitForURL('/yhxy')
  // The token is taken out before comparing, because what the host's page finds in callItem is the
  // record without it.
  const { tokenObj, ...collected } = (await lastRequest(page, '/mergePayment')).body
  expect(tokenObj).toBe('***#11')
  expect(JSON.parse(await page.evaluate(() => localStorage.callItem))).toEqual(collected)
})
