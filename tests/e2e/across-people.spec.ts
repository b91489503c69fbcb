/*
 * Lets several people act in one shared world and checks that the deed of one reaches the pages of
 * another: approvals, payments, repairs, complaints, rewards and decisions. A second resident gets
 * a browser context of their own, which joins the world by name, while the staff's page is a
 * further tab in the context of the first. The tests depend on the order of the steps, since a
 * page is often left open on purpose while somebody else changes what it shows.
 */
import type { Browser, Page } from '@playwright/test'
import { backKey, bodies, button, control, enterWorld, expect, inside, onTop, open, people, tab, tap, test, toast, top } from './app'
import { openInChat, pick } from './chat'
import { post } from './community'
import { chooseColleague, pick as pickForStaff } from './staff-forms'

// What one person does shows where another expects it. These tests start on a tab and tap their way, as the README's tour does.

const { owner, tenant, visitor, newcomer, steward } = people
const [PROPERTY, MINE, STAFF_HOME] = ['/pages/vaziv/property', '/pages/vaziv/mine', '/pages/manager/home']

/** The staff's app in a second tab of the same browser. */
async function stewardBeside(page: Page) {
  // Both tabs share cookies and local storage, and the resident's page is used again afterwards,
  // so the staff's sign-in mustn't disturb the resident's. The context is already in the right
  // world, so there is no `enterWorld` here.
  const second = await page.context().newPage()
  await open(second, STAFF_HOME, steward)
  return second
}

/** Another resident's phone in the same world. */
async function phoneBeside(browser: Browser, world: string, baseURL = '') {
  // A context has its own storage, so two residents can be signed in at once. It must enter the
  // world before its first page opens, and the caller closes it through `context().close()`.
  const context = await browser.newContext({ baseURL })
  await enterWorld(context, world, baseURL)
  return context.newPage()
}

test('a visitor whose house the owner has approved reports a repair without a new sign-in', async ({ page, browser, world, baseURL }) => {
  await open(page, MINE, visitor)
  await tap(page, '我的房产')
  await tap(page, '添加房产')
  await top(page).getByRole('radio', { name: '租户' }).click()
  // The building comes first and the room second, as the room is picked within the building.
  for (const [row, place] of [['楼栋', '1幢'], ['房号', '1单元101']]) {
    await button(page, row).click()
    await button(page, place).first().click()
  }
  // The number leads the application to this owner, who later finds it by the visitor's phone.
  await top(page).getByLabel('业主预留手机号').fill(owner)
  await tap(page, '提交认证')
  await expect(toast(page)).toHaveText('提交成功')
  await page.evaluate(() => window.standins!.backToTab())
  // The application alone changes nothing: until the approval the person remains a visitor.
  await expect(top(page).getByAltText('游客')).toBeVisible()
  // The tab is opened before the owner approves, so the app still holds the visitor's state when
  // the repair is tapped. It has to notice the approval without a restart.
  await tap(page, '物业服务')

  const owners = await phoneBeside(browser, world, baseURL)
  await open(owners, '/page_household/house_impower_list', owner)
  await top(owners).getByRole('article').filter({ hasText: visitor }).getByRole('button', { name: '同意' }).click()
  await expect(toast(owners)).toHaveText('操作成功')
  await owners.context().close()

  await tap(page, '报事报修')
  await top(page).getByLabel('问题详情').fill('厨房的灯不亮')
  await tap(page, '提交')
  await expect(top(page).getByText('提交成功')).toBeVisible()
  await page.evaluate(() => window.standins!.backToTab())
  await tap(page, '我的')
  await expect(top(page).getByAltText('租客')).toBeVisible()
  // A snapshot for the comparison at the end. Visiting the service tab again as a tenant must not
  // add another request.
  const asked = await bodies(page, '/getEsmpServiceList')
  await tap(page, '物业服务')
  await tap(page, '业主卡')
  await expect(toast(page)).toHaveText('当前功能仅供业主使用')
  expect(await bodies(page, '/getEsmpServiceList'), 'only visitors are asked for').toEqual(asked)
})

test('a newcomer whom an owner has added is in the estate at the next start', async ({ page, browser, world, baseURL }) => {
  await open(page, '/page_house/select_identity?fromLogin=1', newcomer)
  const owners = await phoneBeside(browser, world, baseURL)
  await open(owners, '/page_household/add_household?serv_id=561101', owner)
  await top(owners).getByLabel('姓名').fill('夏天')
  await top(owners).getByLabel('手机号').fill(newcomer)
  await tap(owners, '保存')
  await expect(toast(owners)).toHaveText('添加住户成功')
  await owners.context().close()
  // A full load, not a move within the app: the start itself must find the house and lead to the
  // estate instead of the choice of identity.
  await page.goto('/')
  await expect(top(page).getByRole('button', { name: '云杉里', exact: true })).toBeVisible()
})

test('a payment reaches the payer’s messages and invoices, and the steward’s card', async ({ page }) => {
  await open(page, PROPERTY, owner)
  await tap(page, '物业缴费')
  await expect(top(page)).toContainText('费用合计: 900.00元')
  await tap(page, '立即缴费')
  await page.getByRole('alertdialog').getByRole('button', { name: '是的' }).click()
  // The voucher takes 50 off: 900.00 yuan are due above, and 850.00 appear in the message, its
  // details and the invoice.
  await top(page).getByLabel('抵扣码').fill('HL20260088')
  await tap(page, '立即支付')
  await page.frameLocator('iframe[title="收银台"]').getByRole('button', { name: '支付' }).click()
  await expect(toast(page)).toHaveText('支付成功')
  await onTop(page, '/page_sporadicCollection/billPayList')

  await backKey(page)
  await button(page, /^消息/).click()
  await button(page, '物业服务费 850.00 元').click()
  await tap(page, '点击查看')
  await expect(inside(page).getByText('￥850.00')).toBeVisible()

  await page.evaluate(() => window.standins!.backToTab())
  await tap(page, '我的')
  await tap(page, '物业费抵用券')
  // The voucher has to be marked as used, so that it can't be chosen again.
  await expect(button(page, '已使用')).toBeDisabled()
  await backKey(page)
  await tap(page, '电子发票')
  await tab(page, '未开发票').click()
  await expect(top(page).getByRole('checkbox', { name: /物业服务费.*850/ })).toBeVisible()

  await openInChat(page, '/page_enterprises/customer_information/information', owner)
  // The steward's card for the same resident must show arrears of 0.00 once the bill is paid.
  await expect(top(page).getByRole('listitem').first()).toContainText(/1幢1单元101.*欠费（元）0\.00/)
})

test('a new repair reaches the steward, and its handler the resident', async ({ page }) => {
  await open(page, PROPERTY, owner)
  await tap(page, '报事报修')
  await top(page).getByLabel('问题详情').fill('阳台的水龙头关不紧')
  await tap(page, '提交')
  await expect(top(page).getByText('提交成功')).toBeVisible()

  const staff = await stewardBeside(page)
  await tap(staff, '维修列表')
  await button(staff, '阳台的水龙头').click()
  await pick(staff, '工单类型', '给排水', '管道漏水')
  await chooseColleague(staff, '处理人', '何嘉宁')
  await top(staff).getByLabel('补充说明').fill('下午上门')
  await tap(staff, '提交')
  await expect(toast(staff)).toHaveText('派单成功')
  // Names no person, so the steward stays signed in; the home page is loaded anew before the list
  // is opened.
  await open(staff, STAFF_HOME)
  await tap(staff, '诉求单')
  await expect(button(staff, '阳台的水龙头')).toBeVisible()

  // The resident's page has stood on the success screen all along. It asks for the repair only
  // now, after the dispatch, and so has to show the handler.
  await tap(page, '去查看')
  await button(page, '待处理 阳台的水龙头').click()
  await expect(top(page).getByRole('listitem').first()).toContainText('已派单给管家何嘉宁')
})

test('a complaint that the steward has started is under "处理中" for the resident', async ({ page }) => {
  // Puts the complaint straight into the world, without the resident's form. `page` itself isn't
  // open yet and only lends its context to the steward.
  await control(page, 'complaint/add', { content: '楼道里堆满了纸箱' })
  const staff = await stewardBeside(page)
  await tap(staff, '投诉')
  await button(staff, '楼道里堆满了纸箱').click()
  await pickForStaff(staff, '处理方', '地产')
  await tap(staff, '开始')
  await expect(toast(staff)).toHaveText('提交成功')

  await open(page, MINE, owner)
  await button(page, '处理中').click()
  await expect(top(page).getByRole('tabpanel', { name: '处理中' }).getByText('楼道里堆满了纸箱')).toBeVisible()
})

test('a neighbour’s reward and a campaign’s coupon arrive under "我的"', async ({ page }) => {
  await open(page, post(2, 2), tenant)
  await tap(page, '打赏')
  await tap(page, '5 禾豆')
  await tap(page, '确认打赏')
  await expect(toast(page)).toHaveText('打赏成功')
  await control(page, 'campaign/win', { who: owner, code: 'FESTIVAL_RAFFLE', name: '八元尝鲜券', yuan: 8 })

  await open(page, MINE, owner)
  // The 105 already includes the 5 just given, so the owner is expected to start with 100.
  await tap(page, '105禾豆')
  await tab(page, '禾豆明细').click()
  await expect(top(page).getByText('收到打赏')).toBeVisible()
  for (const entry of ['我的优惠券', '中奖记录']) {
    // Each round begins one page above the "我的" tab, first on the beans and then on the coupons,
    // so the way leads back before it leads on.
    await backKey(page)
    await button(page, entry).click()
    await expect(top(page).getByText('八元尝鲜券').first()).toBeVisible()
  }
})

// Each entry gives a name for the test, the list to open and the text of the row; the body is the
// same for both apart from one extra confirmation.
for (const [what, list, row] of [
  ['a vacant room', '/page_vacant/manage_check/vacant_index', '1幢1单元101 周雨禾'], ['an owner card', '/page_vaziv_card/vaziv_card_list', '周建国'],
]) {
  test(`who comes second with a decision on ${what} isn't offered another`, async ({ page, context }) => {
    await open(page, list, steward)
    const colleague = await context.newPage()
    await colleague.goto(`/?app=manager&open=${list}`)
    // Both tabs open the application before either decides, so the second one acts on a state that
    // is out of date.
    for (const one of [page, colleague]) await button(one, row).click()
    for (const [one, words] of [[colleague, '提交成功'], [page, '该申请已处理']] as const) {
      await tap(one, '通过')
      // Approving a room asks once more, while approving a card is done with the first tap.
      if (what === 'a vacant room') await tap(one, '确定')
      await expect(toast(one)).toHaveText(words)
    }
    await expect(button(page, '通过')).toBeHidden()
    // The page of whoever came second must still show the application, only without the button,
    // rather than go blank.
    await expect(top(page)).toContainText('周')
  })
}
