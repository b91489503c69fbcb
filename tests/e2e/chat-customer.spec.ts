/*
 * Covers what a steward does beside a WeCom chat: reading the customer card, switching and editing
 * it, sending cards, and recovering when something fails. The chat's contact is pretended per
 * page, while tabs of one context share their local storage, so several tests open a second chat
 * to show that a page sticks to its own customer. Failures and delays are laid on before the step
 * that meets them, and the chat's messages are read back to see what the customer would receive.
 */
import {
  answer, backKey, bodies, button, changeReply, cutReply, expect, fail, hold, lastRequest, onTop, open, people, pretend, queryOnTop, received,
  tap, tapIsRefused, test, toast, top,
} from './app'
import { chatMessages, identity, LOOKUP, openInChat, popup, search } from './chat'

const CARD = '/page_enterprises/customer_information/information'
const LINKS = '/page_enterprises/quick_link/link'
const SWITCH = '/editCommonCollectionObjStatus'

test('the card shows the customer’s houses, and its switch goes back when the server refuses', async ({ page }) => {
  await openInChat(page, CARD, people.owner)
  await expect(top(page)).toContainText(/小禾.*13800000001.*周雨禾.*已关联/)
  await expect(top(page).getByRole('listitem')).toContainText([/业主云杉里1幢1单元101.*报事14欠费（元）900.00/, '2幢1单元302', '澄塘雅苑'])
  // In a query serviceId is the string 0, whereas the JSON body of the switch below has it as a
  // number.
  expect((await lastRequest(page, '/getCustomerInfo')).query).toEqual({ ...identity(people.owner), serviceId: '0' })

  const turn = top(page).getByRole('switch')
  await turn.click()
  await expect(toast(page)).toHaveText('设置成功')
  // One entry per house on the card, all with the same customer.
  const relationCustomers = [561101, 561206, 562103].map(servId => ({ externalUserid: 'wm-13800000001', customerId: 20001, servId, remark: null }))
  expect(await bodies(page, SWITCH)).toEqual([{ ...identity(people.owner), customerId: 0, status: 0, relationCustomers, serviceId: 0 }])

  await answer(page, SWITCH, { code: 0, message: '本月已不能修改' })
  // The first tap had switched it off. This one would switch it on, but the server refuses, so it
  // must fall back to off.
  await turn.click()
  await expect(toast(page)).toHaveText('本月已不能修改')
  await expect(turn).not.toBeChecked()

  // The second house on the card, hence the second of the ids listed above: 561206.
  await button(page, '报事').nth(1).click()
  await onTop(page, '/page_repair/repair_list')
  expect(await queryOnTop(page)).toEqual({ serv_id: '561206' })
})

test('the switch and the note change the customer on show, also after another chat’s card was opened', async ({ page, context }) => {
  await openInChat(page, CARD, people.owner)
  await expect(top(page)).toContainText('小禾')
  // A tab of the same context, so whatever it stores about its customer is visible to the first
  // page as well.
  const other = await context.newPage()
  await pretend(other, { chatContact: `wm-${people.tenant}` })
  await other.goto(`/tq-vaziv/?app=manager#${CARD}`)
  await expect(top(other)).toContainText('已关联')
  await top(page).getByRole('switch').click()
  await expect(toast(page)).toHaveText('设置成功')
  await tap(page, '编辑')
  await tap(page, '保存')
  await expect(toast(page)).toHaveText('编辑成功')
  expect([...await bodies(page, SWITCH), ...await bodies(page, '/editCustomer')].map(body => body.externalUserId))
    .toEqual(['wm-13800000001', 'wm-13800000001'])
  // The change belongs to the first chat's customer; the other card keeps its own state.
  await expect(top(other).getByRole('switch')).toBeChecked()
})

test('what a steward sends and sees is about the chat’s own customer, also after another chat’s tools were opened', async ({ page, context }) => {
  // Waits for the page to show its customer before returning, so that the chats are opened
  // strictly one after another.
  const beside = async (who: string, address: string, shows: string) => {
    const chat = await context.newPage()
    await pretend(chat, { chatContact: `wm-${who}` })
    await chat.goto(`/tq-vaziv/?app=manager#${address}`)
    await expect(top(chat)).toContainText(shows)
    return chat
  }
  await openInChat(page, LINKS, people.owner)
  await expect(button(page, '自助报事')).toBeVisible()
  const orders = await beside(people.owner, '/page_repair/repair_list', '厨房水槽')
  const repair = await beside(people.owner, '/page_repair/repair_add', '云杉里')
  const form = await beside('stranger', LINKS, '自助报事')
  await button(form, '自助报事').click()
  await tap(form, '去代客关联')
  await tap(form, '现在关联')
  await search(form, '楼栋', '1', '1幢')
  await search(form, '房号', '101', '1单元101')
  await top(form).getByRole('radio', { name: '周雨禾' }).click()
  await top(form).getByLabel('周雨禾的电话号码').fill(people.owner)
  // Opened last on purpose: from here on the most recently opened chat is the tenant's, and
  // everything sent below must still be about the customer of its own page.
  await beside(people.tenant, '/page_repair/repair_list', '待派单')

  await button(page, '自助报事').click()
  await button(orders, '厨房水槽').first().click()
  await tap(orders, '发送进度')
  await expect(orders.getByText('进度发送成功')).toBeVisible()
  // The closing & matters: without it, an id that merely begins with 20001 would pass too.
  for (const chat of [page, orders]) expect(JSON.stringify(await chatMessages(chat))).toContain('cust_id=20001&')
  await tap(form, '关联')
  // The form was filled in before the tenant's chat opened and is sent after it. It must end with
  // the three houses of the resident it chose.
  await expect(top(form).getByRole('listitem')).toHaveText([/云杉里1幢1单元101/, /云杉里2幢1单元302/, /澄塘雅苑/])
  await search(repair, '小区', '澄塘', '澄塘雅苑')
  // Changing the estate fills in this customer's house there, not one of the tenant's.
  await expect(top(repair)).toContainText(/小区澄塘雅苑.*楼栋1幢.*房号1单元201/)
})

test('a saved note shows in the card, which has no form behind it', async ({ page }) => {
  await page.clock.install()
  // The blanks in this number have to be gone when the form shows it.
  await changeReply(page, '/getCustomerInfo', reply => ({ ...reply, data: { ...reply.data, phone: '+86 138 0000 0001' } }))
  await openInChat(page, CARD, people.owner)
  await expect(top(page)).toContainText('已关联')
  // The form needs nothing of the client, and keeps to the card's customer.
  await pretend(page, { chatContact: 'wm-stranger' })
  // With the ticket held back, the client can't name its contact yet; the form must be filled in
  // regardless.
  const release = await hold(page, '/getJsapiTicket')
  await tap(page, '编辑')
  await expect(top(page).getByLabel('电话')).toHaveValue('+8613800000001')
  release()
  await top(page).getByLabel('住户姓名').fill('周姐')
  await top(page).getByLabel('描述').fill('家里有猫')
  // 家里有猫 has four characters.
  await expect(top(page)).toContainText('4/200')
  // Waits until the other contact has really been stored. Saving earlier would prove nothing about
  // keeping to the card's customer.
  await expect.poll(() => page.evaluate(() => Object.values(localStorage).join())).toContain('wm-stranger')
  await pretend(page, { chatContact: `wm-${people.owner}` })
  await tap(page, '保存')
  await expect(toast(page)).toHaveText('编辑成功')
  // The id is read from the form's address, so this check has to come before the clock moves on
  // and the form closes.
  expect(await bodies(page, '/editCustomer')).toEqual([{
    weUserAccount: 'steward', externalUserId: 'wm-13800000001', id: (await queryOnTop(page)).id,
    remarkName: '周姐', phone: '+8613800000001', description: '家里有猫', serviceId: 0,
  }])
  await page.clock.runFor(1000)
  await onTop(page, CARD)
  await expect(top(page)).toContainText(/周姐.*家里有猫/)
  // The form was left by going back; a card opened on top of it would make two pages.
  expect(await page.evaluate(() => window.standins!.pages())).toHaveLength(1)
})

test('a note whose reply gets lost hasn’t failed: the card shows it', async ({ page }) => {
  await openInChat(page, CARD, people.owner)
  await tap(page, '编辑')
  await top(page).getByLabel('住户姓名').fill('周姐')
  // The note is saved and only the reply is lost, so the steward is told to check first instead of
  // simply saving again.
  await cutReply(page, '/editCustomer')
  // Keeps the card's reload pending, to look at the moment when it could still offer the old note.
  const release = await hold(page, '/getCustomerInfo')
  await tapIsRefused(page, '保存', '没有收到回复，请先核对，以免重复')
  await backKey(page)
  await onTop(page, CARD)
  await expect(button(page, '编辑')).toHaveCount(0) // it would bring the old note back
  release()
  await expect(top(page)).toContainText('周姐')
})

test('the panel beside the app opens the quick links and shows their cards', async ({ page, baseURL }) => {
  // Wide enough for the chat panel to stand beside the app.
  await page.setViewportSize({ width: 1200, height: 812 })
  await open(page, '/pages/manager/home', people.steward)
  const chat = page.getByRole('region', { name: '企业微信聊天' })
  await chat.getByRole('button', { name: '快捷链接' }).click()
  await button(page, '自主关联').click()
  await button(page, '自助报事').click()
  await expect(chat.getByRole('listitem')).toHaveText(['关联房产信息，轻松管理生活', '快速报事报修，轻松管理生活'])
  // Index 1 is the second card sent, the one for reports. It names the customer and the estate in
  // its page address, which is how the resident lands in the right place.
  expect((await chatMessages(page))[1]).toEqual({
    enterChat: true,
    msgtype: 'miniprogram',
    miniprogram: {
      appid: 'wxde00000000000000', title: '快速报事报修，轻松管理生活', imgUrl: `${baseURL}/public/app/images/wechat/reportForRepair.png`,
      page: 'pages/wr/wr.html?cust_id=20001&miniProgramFlag=1&serviceId=561&type=qw&url=web-cust/mobile/proprietor/mine/service/repairAdd.html',
    },
  })
  expect((await lastRequest(page, LOOKUP)).query).toEqual({ ...identity(people.owner), serviceId: '0' })
  expect(await received(page, '/opt/record/add')).toEqual([])

  await chat.getByRole('button', { name: '客户资料' }).click()
  // Another contact is chosen in the running panel, and the card has to follow without being
  // opened again.
  await chat.getByRole('combobox').selectOption(`wm-${people.newcomer}`)
  await expect(top(page)).toContainText(/许安.*未关联/)
  await top(page).getByRole('switch').click()
  await expect(toast(page)).toHaveText('请先关联房产')
  await expect(top(page).getByRole('switch')).not.toBeChecked()
})

// The newcomer is known but has no house, the stranger isn't linked at all: different words, and a
// different backtype handed to the association page. The contact is part of the title, because
// titles within a file must differ.
for (const [who, words, backtype] of [[people.newcomer, '无房产信息，不可自助报事', 'false'], ['stranger', '当前客户未关联房产，请先关联！', 'true']]) {
  test(`no report card goes to ${who}, who has no house`, async ({ page }) => {
    await openInChat(page, LINKS, who)
    await button(page, '自助报事').click()
    await expect(popup(page)).toContainText(words)
    await tap(page, '去代客关联')
    await onTop(page, '/page_house/association')
    expect(await queryOnTop(page)).toEqual({ backtype })
    // The refusal comes before the sending, so the chat stays empty.
    expect(await chatMessages(page)).toEqual([])
  })
}

test('signed out, the card opens after the sign-in', async ({ page }) => {
  // No user is given in the address, so the sign-in comes first, and the card must follow without
  // a second visit.
  await page.goto(`/tq-vaziv/?app=manager#${CARD}`)
  await top(page).getByRole('textbox', { name: '账号' }).fill(people.steward)
  await top(page).getByRole('textbox', { name: '密码' }).fill('Heling#2024')
  await tap(page, '登录')
  await expect(top(page)).toContainText('已关联')
})

test('whatever keeps the card from loading is said, and can be tried again', async ({ page }) => {
  // Each cause is set up before the call, then met by the tap on 重试.
  const retry = async (words: string) => {
    await tap(page, '重试')
    await expect(top(page)).toContainText(words)
  }
  await pretend(page, { chatUser: '' })
  await openInChat(page, CARD, people.owner)
  await expect(top(page)).toContainText('请在企业微信中打开')
  // Without a chat user the page stops early, before any request to the chat's interface.
  expect(await received(page, '/web-wechat/*')).toEqual([])

  await pretend(page, { chatUser: 'chat-steward', chatContact: '' })
  await retry('未能获取当前聊天的客户')
  await pretend(page, { chatContact: `wm-${people.owner}` })
  // A reply without a message gets the page's own words in the toast; the ticket's reply further
  // down brings a message, which is shown as it is.
  await answer(page, '/getCustomerInfo', { code: 500 })
  await retry('客户信息加载失败')
  await expect(toast(page)).toHaveText('获取客户资料失败')
  // Without a ticket the client can't be asked for its contact, so the card shows the same words
  // as for a missing one.
  await fail(page, '/getJsapiTicket')
  await retry('未能获取当前聊天的客户')
  await answer(page, '/getJsapiTicket', { code: 500, message: '应用已停用' })
  await retry('未能获取当前聊天的客户')
  await expect(toast(page)).toHaveText('应用已停用')
  // Nothing is left in the way, and the same button that met all the failures now loads the card.
  await retry('已关联')
})
