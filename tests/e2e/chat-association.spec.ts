/*
 * Ties a customer from a WeCom chat to a house, on behalf of the steward who is chatting. There
 * are three outcomes: a customer without a house is filed with a new application, a stranger is
 * bound to a resident already known, and one with houses goes straight to the success page. Which
 * one applies depends on what the server knows of the chat's contact, so each test chooses or
 * pretends that contact before the page opens. The requests are compared field by field, as they
 * carry the identity of customer, steward and house.
 */
import type { Page } from '@playwright/test'
import { answerDialog, bodies, button, changeReply, expect, fail, lastRequest, onTop, open, people, pretend, received, tap, test, toast, top } from './app'
import { LOOKUP, openInChat, pick, popup, search } from './chat'

const SUCCESS = '/page_enterprises/operation_success/success'
const FILE = '/valetHouseAuthHandle'

/**
 * Takes the long way through the quick links, where a customer without a house is offered the
 * association, and ends on the form with its notice confirmed.
 */
async function begin(page: Page, who: string) {
  await openInChat(page, '/page_enterprises/quick_link/link', who)
  await button(page, '自助报事').click()
  await tap(page, '去代客关联')
  await onTop(page, '/page_house/association')
  await expect(popup(page)).toContainText('温馨提示')
  await top(page).getByRole('checkbox', { name: '不在提示此类消息' }).click()
  await tap(page, '现在关联')
}

async function understood(page: Page, words: string) {
  await expect(page.getByText(words)).toBeVisible()
  await page.getByRole('button', { name: '知道了' }).click()
}

test('a newcomer is filed as a tenant, and then for a further house', async ({ page }) => {
  await begin(page, people.newcomer)
  await expect(top(page)).toContainText(/杭州市.*云杉里/)
  // The form names one gap at a time: first the building, and the role only after the house is
  // chosen.
  await tap(page, '认证房产')
  await expect(toast(page)).toHaveText('请先选择楼栋')
  await search(page, '楼栋', '3', '3幢')
  await search(page, '房号', '10', '1单元101')

  const phone = top(page).getByLabel('住户手机号')
  await phone.fill('13800000011')
  // A key press, because fill would replace the whole value. The number is full at eleven digits
  // and must not change.
  await phone.press('x')
  await expect(phone).toHaveValue('13800000011')
  await tap(page, '认证房产')
  await expect(toast(page)).toHaveText('请先选择身份')
  await pick(page, '申请身份', '租户')
  await tap(page, '认证房产')
  // Here the steward denies that both are the same resident, which ends in a conflict. Nothing is
  // filed: the list of requests below holds only the two later tries.
  await tap(page, '不是同一住户')
  await understood(page, '存在冲突')

  await phone.fill(people.newcomer)
  // The first filing fails on the network, so the steward is asked before it is sent once more.
  // Both requests must be identical.
  await fail(page, FILE)
  await tap(page, '认证房产')
  await expect(toast(page)).toHaveText('网络异常')
  await tap(page, '认证房产')
  await answerDialog(page, '再次提交')
  await onTop(page, SUCCESS)
  await expect(top(page).getByRole('listitem')).toHaveText([/客户已认证房产\s*租户\s*云杉里3幢1单元101/])
  // Name and sex are empty because nobody filled them in. The house's own service_id is 561, while
  // serviceId is 0, so the two must not be confused.
  const fields = {
    type: '8', source: '2', wxCom: 'wxCom', systemUserCode: 'steward', impower_cust_name: '', impower_sex_name: '', impower_sex: '',
    impower_contact: people.newcomer, impower_rel_type: '2', service_id: '561', service_name: '云杉里', houseCode: 'H5613101',
    unionId: 'union-wm-13800000004', serviceId: '0',
  }
  expect((await received(page, FILE)).map(one => one.query)).toEqual([fields, fields])

  await tap(page, '代客认证其他房产')
  // Name and number are carried over, so for a further house only the place and the role are
  // asked.
  await expect(top(page).getByLabel('住户姓名')).toHaveValue('许安')
  await expect(top(page).getByLabel('住户手机号')).toHaveValue(people.newcomer)
  await pick(page, '小区', '柚木星筑')
  await search(page, '楼栋', '公寓', '青年公寓')
  await search(page, '房号', '4050', '4050室')
  await pick(page, '申请身份', '家属')
  await tap(page, '认证房产')
  await expect(top(page).getByRole('listitem')).toHaveCount(2)
  // Compares just what sets this request apart from the first: the flag, the known customer, and
  // the new values, such as role 3 for 家属 after 2 for 租户.
  expect((await lastRequest(page, FILE)).query)
    .toMatchObject({ addOtherHouseFlag: '1', weComApplyCustId: '20004', impower_sex: '2', impower_rel_type: '3', service_id: '640' })

  // Seen from the resident's side now, to prove that the filing reached the customer's own
  // account.
  await open(page, '/page_house/my_house', people.newcomer)
  await expect(top(page)).toContainText('云杉里3幢1单元101')
})

test('a customer whom the server knows without a house can be tied to a resident, or filed as a new one', async ({ page }) => {
  // The customer's id is known but the list of houses is empty. Reply and contact must be set
  // before the page opens, since it looks the customer up at once.
  await changeReply(page, LOOKUP, reply => ({ ...reply, data: { cust_id: 20004, service_id: 561, relList: [] } }))
  await pretend(page, { chatContact: `wm-${people.newcomer}` })
  await open(page, '/page_house/association?backtype=false', people.steward)
  await onTop(page, SUCCESS)
  await tap(page, '代客认证其他房产')
  await tap(page, '现在关联')
  await expect(top(page)).toContainText('选择住户')
  await tap(page, '新住户，认证房产')
  await search(page, '楼栋', '3', '3幢')
  await search(page, '房号', '10', '1单元101')
  await top(page).getByLabel('住户手机号').fill(people.newcomer)
  await pick(page, '申请身份', '租户')
  await tap(page, '认证房产')
  await onTop(page, SUCCESS)
  // The id from the changed lookup, 20004, has to come along, or a known customer would be filed
  // as somebody new.
  expect((await lastRequest(page, FILE)).query).toMatchObject({ addOtherHouseFlag: '1', weComApplyCustId: '20004' })
})

test('a stranger is tied to a resident only by that resident’s number', async ({ page }) => {
  await begin(page, 'stranger')
  await tap(page, '关联')
  await expect(toast(page)).toHaveText('请先选择用户')
  await search(page, '楼栋', '2', '2幢')
  await search(page, '房号', '302', '1单元302')
  await top(page).getByRole('radio', { name: '林可（租户）' }).click()
  const phone = top(page).getByLabel('林可的电话号码')
  // A valid number, but not this resident's. It is turned down before /bindCustomerRelation is
  // called, as the single body below shows.
  await phone.fill(people.owner)
  await tap(page, '关联')
  await understood(page, '客户手机号与系统预留不一致！')

  // Typed with blanks; the request must carry the bare digits.
  await phone.fill('138 0000 0002')
  await tap(page, '关联')
  await onTop(page, SUCCESS)
  expect(await bodies(page, '/bindCustomerRelation')).toEqual([{
    hourseId: 5612302, unionId: 'union-wm-stranger', zizCustomerId: 20002, serviceId: 561, phoneNumber: people.tenant,
    systemUserCode: 'steward', wxCom: 'wxCom', source: 1,
  }])
  // Opened anew, so the link is read from the server and not left over from the form.
  await openInChat(page, '/page_enterprises/customer_information/information', 'stranger')
  await expect(top(page)).toContainText(/林可.*已关联/)
})

test('a customer with houses is handed over without a form', async ({ page }) => {
  // Opened by its address, without the quick links before it.
  await page.goto('/?app=manager&as=steward&open=/page_house/association')
  await onTop(page, SUCCESS)
  await expect(top(page).getByRole('listitem')).toHaveCount(3)
  expect(await received(page, '/getCustomInfoByWeComParams')).toEqual([])
})
