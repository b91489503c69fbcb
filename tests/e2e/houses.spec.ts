import type { Page } from '@playwright/test'
import {
  answer, answerDialog, backKey, bodies, button, cutReply, expect, fail, hold, lastRequest, onTop, open, openAbove, people, received, tab, tap, test,
  toast, top,
} from './app'

const houses = '/page_house/my_house'
const household = '/page_household/house_impower_list'
const asker = { service_id: '561', tokenObj: '***#21' }

const card = (page: Page, text: string) => top(page).getByRole('article').filter({ hasText: text })
const tapIn = (page: Page, text: string, name: string) => card(page, text).getByRole('button', { name }).click()
const houseRequests = async (page: Page, type: string) =>
  (await received(page, '/queryMyHouse')).map(one => one.query).filter(query => query.type === type)

async function pick(page: Page, row: string, place: string) {
  await button(page, row).click()
  await button(page, place).first().click()
}

test('a tenant applies for a house, its owner agrees, and it is the tenant\'s until deleted', async ({ page }) => {
  await open(page, houses, people.tenant)
  await tap(page, '添加房产')
  await expect(top(page).getByRole('radio')).toHaveCount(2)
  await top(page).getByRole('radio', { name: '家属' }).click()
  await expect(top(page)).toContainText(/城市杭州市\s*小区云杉里/)
  await button(page, '房号').click()
  await expect(toast(page)).toHaveText('请选择楼栋')
  await pick(page, '楼栋', '2幢')
  await pick(page, '房号', '1单元201')
  await pick(page, '楼栋', '1幢')
  await expect(button(page, '房号')).toHaveText('房号')
  await pick(page, '房号', '1单元101')
  await top(page).getByLabel('业主预留手机号').fill('13800000099')
  await tap(page, '提交认证')
  await expect(toast(page)).toHaveText('业主预留手机号不正确')
  await top(page).getByLabel('业主预留手机号').fill(people.owner)
  await button(page, '提交认证').dblclick()
  await expect(toast(page)).toHaveText('提交成功')
  await onTop(page, houses)
  await tab(page, '待认证').click()
  await expect(card(page, '1幢1单元101')).toHaveText(/家属$/)
  expect((await houseRequests(page, '8')).slice(1)).toEqual([{
    type: '8', ...asker, inp_area_id: '330100', inp_service_id: '561', inp_build_id: '5611', inp_hourse_id: '5611101',
    inp_contact: people.owner, inp_rel_type: '3', apply_source: '1',
  }])
  expect(await houseRequests(page, '5')).toEqual([{ type: '5', state: '2', startNum: '0', pageSize: '10', ...asker, cache_cust_id: '20002' }])
  expect(await bodies(page, '/taskComplete')).toEqual(Array(2).fill({ userId: people.tenant, taskCode: '' })) // at each look

  await open(page, household, people.owner)
  await tapIn(page, '郑远', '拒绝')
  await expect(toast(page)).toHaveText('租户有效期已过期')
  await fail(page, '/identitySubmit')
  await tapIn(page, '林可', '同意')
  await expect(toast(page)).toHaveText('没有收到回复，已重新查询')
  await answer(page, '/identitySubmit', { result_code: '1001', result_msg: '系统繁忙' })
  await tapIn(page, '林可', '同意')
  await expect(toast(page)).toHaveText('系统繁忙')
  const release = await hold(page, '/identitySubmit')
  await tapIn(page, '林可', '同意')
  await tapIn(page, '林可', '拒绝')
  await expect(toast(page)).toHaveText('上次提交还在处理中，请稍候')
  const renewList = await hold(page, '/queryHouseholdInfo')
  release()
  await expect(toast(page)).toHaveText('操作成功')
  await expect(card(page, '林可').getByRole('button'), 'no opposite answer follows').toHaveCount(0)
  renewList()
  await expect(card(page, '林可')).toBeHidden()
  expect(await bodies(page, '/addPoints')).toContainEqual({ userPhone: people.owner, userName: '周雨禾', type: 0, taskCode: 'QD00017' })
  const { query } = await lastRequest(page, '/identitySubmit')
  expect(query).toEqual({
    client_type: '2', ...asker, household_privilege_id: expect.stringMatching(/^\d+$/), household_service_id: '561',
    household_serv_id: '561101', household_serv_name: '云杉里1幢1单元101', vaziv_cust_name: '周雨禾', vaziv_cust_id: '20001',
    vaziv_contact: people.owner, household_cust_id: '20002', household_cust_name: '林可', household_cust_contact: people.tenant,
    household_apply_type: '3', household_apply_source: '1', household_status_cd: '2000', household_approval_note: '',
  })
  await tab(page, '成员清单').click()
  await expect(card(page, '林可')).toContainText('身份：家属')

  await open(page, houses, people.tenant)
  await card(page, '1幢1单元101').getByRole('radio', { name: '设为默认房产' }).click()
  await expect(card(page, '1幢1单元101').getByRole('radio')).toBeChecked()
  await expect(card(page, '2幢1单元302').getByRole('radio')).not.toBeChecked()
  await tapIn(page, '1幢1单元101', '删除')
  await expect(top(page)).toContainText('您确定要删除次房产关系？')
  await tap(page, '确定')
  await expect(top(page).getByRole('article')).toHaveText([/2幢1单元302/])
  expect(await houseRequests(page, '4'))
    .toEqual([{ type: '4', ...asker, rel_id: query.household_privilege_id, obj_id: '5611101', impower_cust_id: '20002' }])
})

test('an owner adds a tenant, and answers somebody who has asked already', async ({ page }) => {
  await open(page, `${household}?current=0`, people.owner)
  await tap(page, '添加住户')
  await tap(page, '保存')
  await expect(top(page).getByRole('alert')).toHaveText(['请填写姓名', '请输入手机号'])
  await top(page).getByLabel('姓名').fill(' 高远 ')
  await top(page).getByLabel('手机号').fill('12012345678')
  await tap(page, '保存')
  await expect(top(page).getByRole('alert')).toHaveText(['手机号码不正确'])
  await top(page).getByLabel('手机号').fill('19912345678')
  await button(page, '租户有效期').click()
  const nextYear = new Date().getFullYear() + 1
  await tap(page, `${nextYear}年`)
  await tap(page, '确认')
  await fail(page, '/addSubmit')
  await tap(page, '保存')
  await expect(toast(page)).toHaveText('没有收到回复，请先核对，以免重复')
  await tap(page, '保存')
  await answerDialog(page, '再次提交')
  await expect(toast(page)).toHaveText('添加住户成功')
  await expect(card(page, '高远')).toContainText(`有效期：${nextYear}-`)
  expect((await lastRequest(page, '/addSubmit')).query).toEqual({
    impower_cust_name: '高远', impower_contact: '19912345678', impower_sex: '1', impower_sex_name: '男', impower_rel_type: '2',
    lease_term_date: expect.stringMatching(`^${nextYear}-\\d\\d-\\d\\d 00:00:00$`), serv_id: '561101', ...asker,
  })

  await page.goBack()
  await expect(top(page).getByLabel('姓名')).toHaveValue('')
  await top(page).getByLabel('姓名').fill('周子航')
  await top(page).getByLabel('手机号').fill('13800000024')
  await top(page).getByRole('radio', { name: '家属' }).click()
  await tap(page, '保存')
  await expect(top(page).getByRole('alertdialog', { name: '温馨提示' })).toContainText('周子航家属')
  expect((await lastRequest(page, '/addSubmit')).query).not.toHaveProperty('lease_term_date')
  await fail(page, '/identitySubmit')
  await tap(page, '同意')
  await expect(toast(page)).toHaveText('没有收到回复，请先核对，以免重复')
  await tap(page, '拒绝')
  await answerDialog(page, '取消')
  await tap(page, '同意')
  await answerDialog(page, '再次提交')
  await expect(toast(page)).toHaveText('提交成功')
  await expect(card(page, '周子航')).toContainText('身份：家属')
})

test('"none" that comes with an error code is no failure', async ({ page }) => {
  const none = { code: '9999', result_code: '9999', result_msg: '暂无数据' }
  await answer(page, '/queryMyHouse', none)
  await open(page, houses, people.owner)
  await expect(top(page).getByText('暂无数据～')).toBeVisible()
  await answer(page, '/queryHouseholdInfo', none)
  await openAbove(page, household)
  await expect(top(page).getByText('暂无数据～')).toBeVisible()
  await answer(page, '/custAddressList', none)
  await openAbove(page, '/page_repair/vaziv/repair_add')
  await expect(toast(page)).toHaveText('请先认证房产')
})

test('the house on show is the one whose members have just changed', async ({ page }) => {
  await open(page, `${household}?current=0`, people.owner)
  await top(page).getByRole('heading', { name: '云杉里1幢1单元101' }).hover()
  await page.mouse.wheel(400, 0)
  await expect(top(page).getByRole('heading', { name: '云杉里2幢1单元302' })).toBeInViewport({ ratio: 1 })
  await tapIn(page, '方晓', '删除')
  await expect(tab(page, '成员清单')).toHaveAttribute('aria-selected', 'true')
  const release = await hold(page, '/deleteImpower')
  await tap(page, '确认')
  await expect(button(page, '确认')).toBeDisabled()
  const renewList = await hold(page, '/queryHouseImpowerListWithCust')
  release()
  await expect(toast(page)).toHaveText('删除成功')
  await expect(card(page, '方晓')).toBeHidden()
  renewList()
  await expect(top(page).getByRole('article')).toHaveText([/林可/])
  await expect(top(page).getByRole('heading', { name: '云杉里2幢1单元302' })).toBeInViewport()
  expect((await lastRequest(page, '/deleteImpower')).query)
    .toEqual({ ...asker, rel_id: expect.any(String), impower_cust_id: expect.any(String), obj_id: '5612302' })

  await tap(page, '添加住户')
  await top(page).getByLabel('姓名').fill('高远')
  await top(page).getByLabel('手机号').fill('19912345678')
  await tap(page, '保存')
  await expect(card(page, '高远')).toBeVisible()
  await expect(top(page).getByRole('heading', { name: '云杉里2幢1单元302' })).toBeInViewport({ ratio: 1 })
  await tab(page, '待处理').click()
  await tapIn(page, '周子航', '同意')
  await expect(toast(page)).toHaveText('操作成功')
  await tab(page, '成员清单').click()
  await expect(card(page, '周子航')).toBeVisible()
  await expect(top(page).getByRole('heading', { name: '云杉里1幢1单元101' })).toBeInViewport({ ratio: 1 })
})

test('a newcomer who turns back is signed out; as a visitor they enter an estate with one application', async ({ page }) => {
  const choice = '/page_house/select_identity?fromLogin=1'
  await open(page, choice, people.newcomer)
  await expect(top(page).getByRole('radio')).toHaveCount(3)
  await tap(page, '返回')
  await expect(button(page, '退出登录')).toBeVisible()
  await tap(page, '继续认证')
  await expect(top(page).getByRole('alertdialog')).toBeHidden()
  await page.goBack()
  await onTop(page, '/pages/vaziv/commerce')
  expect(await page.evaluate(() => localStorage['app.vaziv.accessToken'])).toBeUndefined()

  await open(page, choice, people.newcomer)
  await top(page).getByRole('radio', { name: /^游客/ }).click()
  await pick(page, '城市', '成都市')
  await pick(page, '小区', '桐语溪园')
  await fail(page, '/getEsmpServiceList')
  await tap(page, '提交认证')
  await expect(toast(page)).toHaveText('网络异常，请求失败')
  await tap(page, '提交认证')
  await onTop(page, '/pages/vaziv/commerce')
  expect(await houseRequests(page, '8')).toEqual([{
    type: '8', service_id: '0', tokenObj: '***#21', inp_area_id: '510100', inp_service_id: '618', inp_build_id: '', inp_hourse_id: '',
    inp_contact: '', inp_rel_type: '4', apply_source: '1',
  }])
  expect(await bodies(page, '/setDefService.app')).toEqual([{ token: '***#21', phone: people.newcomer, cust_id: 20004, service_id: 618 }])
  await openAbove(page, '/page_house/new_auth?type=2')
  await expect(button(page, '小区')).toContainText('桐语溪园')
})

test('a newcomer whose accepted application was not heard of gets in all the same', async ({ page }) => {
  await open(page, '/page_house/new_auth?type=4&fromLogin=1', people.newcomer)
  await pick(page, '城市', '成都市')
  await pick(page, '小区', '桐语溪园')
  await cutReply(page, '/queryMyHouse')
  await tap(page, '提交认证')
  await onTop(page, '/pages/vaziv/commerce')
  expect(await houseRequests(page, '8')).toHaveLength(1)
})

test('a newcomer without an estate until the approval is told that the application waits', async ({ page }) => {
  await open(page, '/page_house/new_auth?type=4&fromLogin=1', people.newcomer)
  await pick(page, '城市', '成都市')
  await pick(page, '小区', '桐语溪园')
  await answer(page, '/getEsmpServiceList', { result: { body: [{ service_id: 0, rel_type: 4 }] } })
  await tap(page, '提交认证')
  await expect(toast(page)).toHaveText('提交成功，请等待审核')
  await tap(page, '提交认证')
  await onTop(page, '/pages/vaziv/commerce')
  expect(await houseRequests(page, '8')).toHaveLength(1)
})

test('a newcomer who is refused, but has an estate by now, gets in and isn\'t told that it was accepted', async ({ page }) => {
  await open(page, '/page_house/new_auth?type=4&fromLogin=1', people.newcomer)
  await pick(page, '城市', '成都市')
  await pick(page, '小区', '桐语溪园')
  await cutReply(page, '/queryMyHouse')
  await fail(page, '/getEsmpServiceList')
  await tap(page, '提交认证')
  await expect(toast(page)).toHaveText('没有收到回复，请先核对，以免重复')
  await tap(page, '提交认证')
  await answerDialog(page, '再次提交')
  await expect(toast(page)).toHaveText('您已添加过该小区')
  await onTop(page, '/pages/vaziv/commerce')
  await expect(page.getByText('提交成功')).toHaveCount(0)
})

test('the late reply to a newcomer who has turned back leads nowhere', async ({ page }) => {
  await open(page, '/page_house/select_identity?fromLogin=1', people.newcomer)
  await top(page).getByRole('radio', { name: /^游客/ }).click()
  await pick(page, '城市', '成都市')
  await pick(page, '小区', '桐语溪园')
  const release = await hold(page, '/queryMyHouse')
  await tap(page, '提交认证')
  await backKey(page)
  await page.goBack()
  await onTop(page, '/pages/vaziv/commerce')
  const asked = await received(page, '/getEsmpServiceList')
  const late = page.waitForResponse('**/queryMyHouse*')
  release()
  await (await late).finished()
  await page.waitForTimeout(300)
  await onTop(page, '/pages/vaziv/commerce')
  expect(await received(page, '/getEsmpServiceList')).toEqual(asked)
})

test('an application whose reply got lost is not sent again unasked', async ({ page }) => {
  await open(page, '/page_house/new_auth?type=3', people.tenant)
  await cutReply(page, '/queryMyHouse')
  await tap(page, '提交认证')
  await expect(toast(page)).toHaveText('没有收到回复，请先核对，以免重复')
  await tap(page, '提交认证')
  await answerDialog(page, '取消')
  expect(await houseRequests(page, '8')).toHaveLength(1)
})
