/*
 * Plays a steward who reminds customers of unpaid fees, first through the bill list of one
 * customer and then through the bulk page, and a customer who pays. Each test taps through the
 * page on top, then compares what was shown with the requests and native messages recorded so far.
 * Those records pile up within a test, so an expectation on a whole list also proves that nothing
 * extra was sent. Failures and held replies are set up before the tap whose request they should
 * meet.
 */
import type { Page } from '@playwright/test'
import {
  answerDialog, bodies, button, expect, fail, hold, lastRequest, onTop, open, people, queryOnTop, received, sent, tap, tapIsRefused, test, toast, top,
} from './app'
import { chatMessages, openInChat, popup } from './chat'

const BILLS = '/page_sporadicCollection/sendPayList'
const BULK = '/page_bulk_payment/bulk_payment'
const LIST = '/customerCharge/list'

/**
 * A string name matches any part of a row's accessible name, so the house is enough without the
 * customers and sums beside it.
 */
const row = (page: Page, house: string) => top(page).getByRole('row', { name: house })
const sheet = (page: Page) => top(page).getByRole('dialog').filter({ visible: true })

test('the oldest month goes into the chat as a link, and the customer pays it', async ({ page, context }) => {
  await openInChat(page, BILLS, people.owner)
  await expect(top(page)).toContainText('待缴总额￥ 900.00')
  await expect(top(page)).toContainText('费用: 300元(含违约金6元)')
  const steward = { tokenObj: expect.stringMatching(/#1[34]$/), service_id: '561' }
  expect((await lastRequest(page, '/queryBillAcctItemDetails')).query).toEqual({
    ...steward, ext_house_id: 'O561-H5611101', house_name: '云杉里1幢1单元101', object_charge_sum: '', object_latefee_sum: '',
    datetime: expect.stringMatching(/^\d\d月\d\d号$/), ext_cust_id: '20001',
  })
  // The page opens with 900.00 ticked. Unticking mark 1 takes off 600.00 and leaves 300.00;
  // unticking mark 2 as well leaves no bill, and the button then asks for one.
  const marks = top(page).getByRole('checkbox')
  await marks.nth(1).click()
  await expect(top(page)).toContainText('待缴总额￥ 300.00')
  await marks.nth(2).click()
  await tap(page, '发送缴费链接')
  await expect(toast(page)).toHaveText('请选择缴费账单')

  await marks.nth(2).click()
  await fail(page, '/steward/qrCode')
  await tap(page, '发送缴费链接')
  await expect(toast(page)).toHaveText('网络异常，请求失败')
  // The reply is held so that the second click of the double click lands while the first request
  // is still open. Together with the failed attempt before it that makes two requests; a third in
  // the list below would mean the double click had sent two.
  const release = await hold(page, '/steward/qrCode')
  await button(page, '发送缴费链接').dblclick()
  release()
  await lastRequest(page, '/opt/record/add')
  // Only the digits of the label are kept, because share_arry is the letter C, the customer's id
  // 20001 and those digits in one string.
  const month = (await marks.nth(2).getAttribute('aria-label'))!.replace(/\D/g, '')
  const query = { ...steward, serv_id: '561101', cust_id: '20001', share_status: '11', share_arry: `C20001${month}` }
  expect(await received(page, '/steward/qrCode')).toEqual([{ body: {}, query }, { body: {}, query }])
  const cards = await chatMessages(page) as { news: { link: string } }[]
  // toMatchObject overlooks further fields but not further entries, so exactly one card may have
  // reached the chat.
  expect(cards).toMatchObject([{ news: { link: expect.stringMatching(/&shareFlag=1$/), title: '"您有待支付的"1单元101"物业费账单，请点击查看账单明细并及时缴费哦"' } }])

  const customer = await context.newPage()
  await customer.goto(cards[0].news.link)
  await customer.getByRole('button', { name: '支付' }).click()
  await expect(customer.getByRole('status')).toHaveText('支付成功')
  await open(customer, '/page_sporadicCollection/billPayList', people.owner)
  // The 900.00 less the 300.00 that was just paid through the link.
  await expect(top(customer)).toContainText('应缴总额￥ 600.00')

  await button(page, '云杉里1幢1单元101').click()
  await tap(page, '确定')
  await expect(top(page)).toContainText('待缴总额￥ 600.00')
})

test('a customer without a house is sent nothing', async ({ page }) => {
  await openInChat(page, BILLS, people.newcomer)
  await expect(popup(page)).toContainText('无房产信息，不可催缴')
  await openInChat(page, BULK, 'stranger')
  await expect(popup(page)).toContainText('当前客户未关联房产，请先关联！')
  await tap(page, '关闭')
  await expect.poll(() => sent(page, 'closeChatWindow')).toHaveLength(1)
  // The bulk page must stop before it asks for any list when the chat partner has no house.
  expect(await received(page, LIST)).toEqual([])
})

test('signed out, the reminder page opens after the sign-in', async ({ page }) => {
  // The hash names the reminder page itself. The login form takes its place, and the row expected
  // at the end shows that no second navigation is needed.
  await page.goto(`/tq-vaziv/?app=manager#${BULK}`)
  await top(page).getByRole('textbox', { name: '账号' }).fill(people.steward)
  await top(page).getByRole('textbox', { name: '密码' }).fill('Heling#2024')
  await tap(page, '登录')
  await expect(row(page, '1幢1单元101')).toContainText('900.00')
})

test('one reminder goes to the recipients of two houses, and the window closes', async ({ page }) => {
  // The fake clock must be in place before the page loads, so that runFor at the end can pass the
  // three seconds before the window closes.
  await page.clock.install()
  await openInChat(page, BULK, people.owner)
  await tapIsRefused(page, '发送催缴', '请选择催费对象')
  await row(page, '1幢1单元202').getByRole('button', { name: '去聊天' }).click()
  await expect(toast(page)).toHaveText('这套房产没有可以聊天的客户')
  await row(page, '1幢1单元201').getByRole('button', { name: '去聊天' }).click()
  // House 201 opens its chat at once, while 102 has three people to choose from and asks first.
  // The two openChat messages below also prove that 202, with nobody to talk to, sent none.
  await row(page, '1幢1单元102').getByRole('button', { name: '去聊天' }).click()
  await expect(sheet(page).getByRole('radio')).toHaveText(['顾长林(业主)', '吴桐(租户)', '顾小北(家属)'])
  await sheet(page).getByRole('radio', { name: '吴桐' }).click()
  await sheet(page).getByRole('button', { name: '去聊天' }).click()
  await expect.poll(async () => (await sent(page, 'openChat')).map(one => one.externalUserIds)).toEqual([['wm-13800000013'], ['wm-wutong']])

  await row(page, '1幢1单元102').getByRole('checkbox').click()
  await row(page, '2幢1单元302').getByRole('checkbox').click()
  await expect(top(page)).toContainText('已选4人')
  await tap(page, '发送催缴')
  await top(page).getByRole('textbox', { name: '催缴内容' }).fill('请及时缴费')
  await tap(page, '发送')
  // A request that fails after sending leaves its outcome unknown, so the next tap has to be
  // confirmed in a dialog. Both attempts carry the same message, which is why it is expected
  // twice.
  await fail(page, '/addMsgTemplate')
  await tap(page, '确认发送')
  await expect(toast(page)).toHaveText('没有收到回复，请先核对，以免重复')
  await tap(page, '确认发送')
  await answerDialog(page, '再次提交')
  await expect(toast(page)).toHaveText('发送催缴成功')
  // Two people from each ticked house make the four. The family member offered in the sheet for
  // 102 is not among them. The order of these keys matters, since both lists built from them are
  // compared in order.
  const recipients = { 'wm-13800000012': '顾长林', 'wm-wutong': '吴桐', 'wm-13800000001': '周雨禾', 'wm-13800000002': '林可' }
  const message = {
    chatType: 'single', sender: 'chat-steward', weUserAccount: 'steward', serviceId: 561, content: '请及时缴费', externalUserid: Object.keys(recipients),
    unBillCallCustomers: Object.entries(recipients).map(([externalUserid, customerName]) => ({ externalUserid, customerName, remark: null })),
    msgtype: 'miniprogram', title: '您有待支付的物业费账单,请点击查收,一键缴费', appid: 'wxde00000000000000',
    page: 'pages/wr/wr.html?pay=yes&service_name=云杉里&miniProgramFlag=1&serviceId=561&type=qw&url=web-bus/mobile/proprietor/propertyPayManage/billPayList.html',
  }
  expect(await bodies(page, '/addMsgTemplate')).toEqual([message, message])
  await page.clock.runFor(3000)
  await expect.poll(() => sent(page, 'closeChatWindow')).toHaveLength(1)
})

test('filters drop the ticks; saved recipients show on a new reminder page', async ({ page, context }) => {
  await fail(page, '/getStewardInnerCustServices')
  await openInChat(page, BULK, people.owner)
  await expect(top(page)).toContainText('加载失败，点击重试')
  // Going offline and back fires the browser's online event. The list has to recover from that
  // alone, as nothing here taps the retry.
  await context.setOffline(true)
  await context.setOffline(false)
  await row(page, '1幢1单元101').getByRole('checkbox').click()
  await tap(page, '云杉里')
  await sheet(page).getByRole('radio', { name: '澄塘雅苑' }).click()
  await fail(page, '/getStewardBuildData')
  await tap(page, '确认')
  await expect(top(page)).toContainText('已选0人')
  await button(page, '点击重试').click()
  await expect(row(page, '1幢1单元101')).toContainText('韩松')

  await tap(page, '1幢,2幢,3幢')
  for (const name of ['1幢', '2幢', '3幢']) await sheet(page).getByRole('checkbox', { name }).click()
  await tap(page, '确认')
  await expect(toast(page)).toHaveText('必须选择楼栋')
  // The third building is ticked before the first, yet the request below lists 5621,5623: the
  // order of the ticks doesn't reach the query.
  for (const name of ['3幢', '1幢']) await sheet(page).getByRole('checkbox', { name }).click()
  await tap(page, '确认')
  await top(page).getByRole('searchbox').fill('无名氏')
  await page.keyboard.press('Enter')
  await expect(top(page)).toContainText('暂无数据')
  expect((await lastRequest(page, LIST)).body)
    .toEqual({ systemUserId: 9001, serviceId: 562, buildIds: '5621,5623', searchKey: '无名氏', weComUserId: 'chat-steward', pageNo: 1, pageSize: 20 })

  await tap(page, '常用设置')
  await expect(row(page, '1幢1单元101')).toContainText('韩松(业主)')
  expect(await queryOnTop(page)).toEqual({ serviceName: '澄塘雅苑' })
  await tap(page, '澄塘雅苑')
  await sheet(page).getByRole('radio', { name: '云杉里' }).click()
  await tap(page, '确认')
  await top(page).getByRole('searchbox').fill('吴桐')
  // Typing alone must not filter: this row is still there until Enter is pressed.
  await expect(row(page, '1幢1单元101')).toContainText('周雨禾')
  await page.keyboard.press('Enter')
  await expect(top(page).getByRole('row')).toHaveCount(2)
  await top(page).getByRole('checkbox', { name: '吴桐' }).click()
  await tap(page, '保存')
  await onTop(page, BULK)
  await expect(row(page, '1幢1单元102').getByRole('cell').nth(3)).toHaveText('顾长林')
  const { body, query } = await lastRequest(page, '/batchSave')
  expect(query).toEqual({ weComUserId: 'chat-steward', stewardWorkNo: 'steward', serviceId: '561' })
  // The click unticked the tenant, so only the owner is saved as a recipient, while chargeName
  // still lists both.
  expect(body.list).toEqual([{
    id: 561102, houseName: '1幢1单元102', houseVaziv: '顾长林', chargeName: '顾长林、吴桐', chargeFee: expect.any(String), chargeObjList: expect.any(Array),
    relationHouseCustomers: [{ externalUserid: 'wm-13800000012', customerName: '顾长林', relType: 1, checked: true }],
  }])
})

test('the switch on a customer’s card takes them off the reminders', async ({ page }) => {
  await openInChat(page, '/page_enterprises/customer_information/information', people.tenant)
  await top(page).getByRole('switch').click()
  await expect(toast(page)).toHaveText('设置成功')
  await openInChat(page, BULK, people.tenant)
  // toHaveText compares the whole cell, so the tenant, whom the bulk reminder above still counts
  // for this house, must be gone from it.
  await expect(row(page, '2幢1单元302').getByRole('cell').nth(3)).toHaveText('周雨禾')
})
