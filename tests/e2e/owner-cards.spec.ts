/*
 * Follows an owner's card application from the form to the decision of the staff, and back to the
 * owner who reads the result. Much of it is about replies that get lost: the sender can't know
 * whether the application or decision was stored, so the app has to warn before a repeat and must
 * not send twice on a double click. The exact lists of recorded requests prove that, since one too
 * many fails the comparison. Held, cut and failed replies are arranged before the tap they are
 * meant for.
 */
import type { Page } from '@playwright/test'
import {
  answer, answerDialog, backKey, bodies, button, changeReply, cutReply, expect, fail, hold, lastRequest, onTop, open, people, pretend, received, sent, tab, tap, tapIsRefused, test, toast, top,
} from './app'
import { choosePictures } from './files'

const form = '/page_vaziv_card/vaziv/apply_vaziv_card'
const list = '/page_vaziv_card/vaziv_card_list'
const insert = '/insertBillVazivCard'
const decision = '/billVazivCard/decide'
const staff = { service_id: '561', tokenObj: '***#21' }

/**
 * Waits until the pictures are marked as done, because the application carries their uploaded
 * addresses and not the files.
 */
async function addPictures(page: Page, count: number) {
  await choosePictures(page, count)
  await expect(top(page).locator('.tile.done')).toHaveCount(count)
}

test('an owner applies for a card, loses nothing to a failure or a refusal, and reads the application', async ({ page }) => {
  // Nine lines, long enough for the detail page to fold them behind 全文. The line breaks must also
  // reach the backend unchanged.
  const note = Array.from({ length: 9 }, (_, at) => `理由${at + 1}`).join('\n')
  // Puts a house with the same name but serv_id 1 before the owner's own. Choosing the second and
  // expecting 561101 shows that the choice goes by position or id, not by name.
  await changeReply(page, '/queryServInfoByCustId', ({ data }) => ({ data: { dataList: [{ serv_id: 1, serv_name: '云杉里1幢1单元101' }, ...Object(data).dataList] } }))
  await open(page, form, people.owner)
  await button(page, '房号').click()
  await top(page).getByRole('dialog').getByText('云杉里1幢1单元101').nth(1).click() // of two with the same name
  await tap(page, '确定')
  // Sex and relation are filled in without a choice being made. The s flag lets the dots run
  // across line breaks.
  await expect(top(page)).toContainText(/房号云杉里1幢1单元101.*性别男.*与业主的关系配偶/s)
  await top(page).getByLabel('姓名').fill('陈立')
  await top(page).getByLabel('联系方式').fill('12345')
  await top(page).getByPlaceholder('请输入申请理由～').fill(note)
  // The phone number is checked before the pictures: with both wrong, only the number is
  // complained about.
  await tapIsRefused(page, '提交', '请输入正确的联系电话')
  await top(page).getByLabel('联系方式').fill('19912345678')
  await tapIsRefused(page, '提交', '请上传图片')
  await addPictures(page, 2)
  await top(page).getByRole('switch').click()

  await fail(page, insert)
  await tap(page, '提交')
  await expect(toast(page)).toHaveText('没有收到回复，请先核对，以免重复')
  // The & and # would cut the message short if it were put unescaped into an address.
  await answer(page, insert, { status: 'fail', message: '证件A&B不符，请联系#1窗口' })
  await tap(page, '提交')
  await answerDialog(page, '再次提交')
  await expect(top(page)).toContainText('提交失败证件A&B不符，请联系#1窗口')
  await tap(page, '重新提交')
  // After a refusal the form is still filled in, and the double click may open one dialog and send
  // one application.
  await button(page, '提交').dblclick()
  await answerDialog(page, '再次提交')
  await expect(top(page)).toContainText('提交成功我们将尽快为您处理，请在我的-我的服务查看进度')
  // Three attempts with equal fields: the lost one, the refused one and the accepted one. A field
  // lost on the way or a fourth request would fail here.
  expect((await received(page, insert)).map(one => one.query)).toEqual(Array(3).fill({
    service_id: '561', token: '***#21', serv_id: '561101', serv_name: '云杉里1幢1单元101', use_user: '陈立', sex: '1', contact: '19912345678',
    vaziv_relation: '2', note, picture: expect.stringMatching(/^http[^,]+,http[^,]+$/), app_privilege: '0', mothodType: 'insertBillVazivCard',
  }))
  expect((await lastRequest(page, '/publicFileUpload')).query).toEqual({ moduleName: 'vazivCard' })

  await tap(page, '去查看')
  await button(page, '陈立的业主卡').click()
  await expect(top(page)).toContainText(/姓名陈立性别男与业主关系配偶联系电话19912345678/)
  await tap(page, '全文')
  await expect(button(page, '收起')).toBeVisible()
  await tap(page, '查看图片 1')
  await expect(page.getByRole('dialog', { name: '图片预览' })).toHaveText('1 / 2')
})

test('an application goes out with the choices that had not come when the form opened, and no second time unasked', async ({ page }) => {
  // Both look-ups of choices fail on opening, yet the application further down carries sex '1' and
  // relation '2', so they must be fetched again before it goes out.
  await fail(page, '/sysConfigQueryRest', 2)
  await open(page, form, people.owner)
  await expect(toast(page)).toHaveText('网络异常，请求失败')
  await top(page).getByLabel('姓名').fill('陈立')
  await top(page).getByLabel('联系方式').fill('19912345678')
  await top(page).getByPlaceholder('请输入申请理由～').fill('随迁')
  await addPictures(page, 1)
  await tap(page, '提交')
  await expect(top(page)).toContainText('提交成功')
  expect((await lastRequest(page, insert)).query).toMatchObject({ sex: '1', vaziv_relation: '2' })
  await backKey(page)
  // The form is still there behind the result. A further tap has to ask first, and here the answer
  // is no.
  await tap(page, '提交')
  await answerDialog(page, '取消')
})

test('a tenant has no house to apply for', async ({ page }) => {
  await open(page, form, people.tenant)
  await expect(toast(page)).toHaveText('您不是业主，请先进行房产认证')
  await expect(button(page, '房号')).toHaveText('房号请选择')
  await tapIsRefused(page, '提交', '请选择房号')
})

test('staff refuse one application with a reason that its owner reads, and approve another once', async ({ page }) => {
  await open(page, list, people.steward)
  await pretend(page, { nextSpeech: '请补充户口本照片' })
  await button(page, '周建国').click()
  await expect(top(page)).toContainText(/用卡人：周建国.*与业主关系父母.*为该用卡人开通APP权限是/s)
  await tap(page, '拨打电话')
  await expect.poll(() => sent(page, 'openOutside')).toEqual([{ kind: 'openOutside', url: 'tel:13700000001' }])
  await tap(page, '驳回')
  // Without a reason the refusal doesn't go out: the page stays, and the voice button can still be
  // tapped. The recorded decisions below hold only one refusal.
  await tap(page, '提交')
  await tap(page, '语音输入')
  // The spoken sentence has eight characters.
  await expect(top(page)).toContainText('8/1000')
  await tap(page, '提交')
  await onTop(page, list)
  await expect(button(page, '的业主卡')).toHaveText([/陆川/])

  await button(page, '陆川').click()
  // Keeps the decision pending during the double click, so that the second click falls into the
  // wait. Its reply is then cut off.
  const release = await hold(page, decision)
  await cutReply(page, decision)
  await button(page, '通过').dblclick()
  release()
  await expect(toast(page)).toHaveText('没有收到回复，请先核对，以免重复')
  // The approval took effect although its reply was lost, so the list is loaded again and is
  // empty.
  await expect(top(page).getByText('暂无数据～')).toBeVisible()
  expect(await bodies(page, decision)).toEqual([
    { card_id: '71001', ...staff, approved: false, note: '请补充户口本照片' },
    { card_id: '71002', ...staff, approved: true, note: '' },
  ])
  await tab(page, '已审批').click()
  await expect(button(page, '的业主卡').filter({ hasText: '已驳回' })).toHaveText([/周建国/, /王海/])
  await button(page, '周建国').click()
  await expect(top(page)).toContainText('用卡人：周建国')
  await expect(button(page, '通过')).toBeHidden()
  expect((await lastRequest(page, '/billVazivCard/list')).body).toEqual({ startNum: 0, pageSize: 10, ...staff, tabType: '2' })

  await open(page, '/page_vaziv_card/vaziv/vaziv_card_detail?id=71001', people.owner)
  await expect(top(page)).toContainText('审批备注已驳回：请补充户口本照片')
})

test('an application whose record has no state can be decided where the list says that it waits', async ({ page }) => {
  // With no state in the record itself, the tab that the reader came from has to decide whether
  // the buttons show.
  await changeReply(page, '/billVazivCard/detail', reply => ({ ...reply, result: { ...reply.result, status_name: null } }))
  await open(page, list, people.steward)
  await button(page, '周建国').click()
  await expect(button(page, '通过')).toBeVisible()
  await backKey(page)
  await tab(page, '已审批').click()
  await button(page, '王海').click()
  // Waits for the record first, since the button is hidden on a page that hasn't loaded as well.
  await expect(top(page)).toContainText('用卡人：王海')
  await expect(button(page, '通过')).toBeHidden()
})
