/*
 * Staff work on repair orders here: they dispatch, start, finish, hand over and close them, and
 * each test compares what the screen says with the requests that the demo server has noted. Most
 * of the effort goes into lost, late or refused replies, where an order must neither be started
 * twice nor be finished by accident. Troubles and held paths are set up before the tap that meets
 * them. `openOrder` leads from the list to an order's details, and `dispatchLeak` first turns the
 * owner's report into such an order.
 */
import type { Page } from '@playwright/test'
import {
  answer, backKey, bodies, button, changeReply, cutReply, expect, fail, field, hold, onTop, open, people, queryOf, queryOnTop,
  received, tab, tap, tapIsRefused, test, toast, top,
} from './app'
import { openInChat, pick as pickInChat } from './chat'
import { addPhotos, anId, chooseColleague, firstPage, pick, staff, uploadsEnded } from './staff-forms'

/**
 * What starting, finishing and closing an order have in common. Handing over sends no event_id, so
 * its test spells its fields out.
 */
const order = { work_id: anId, event_id: anId, ...staff }

/**
 * Waits for the contact's label after the tap, so that the next step looks at the order and not
 * still at the list. `words` has to fit one button of the list, since Playwright refuses to click
 * when several match.
 */
async function openOrder(page: Page, words: string, as = people.steward) {
  await open(page, '/page_appeal/appeal_list', as)
  await button(page, words).click()
  await expect(top(page).getByText('联系人：')).toBeVisible()
}

/** The steward hands the owner's waiting report to the repairer. */
async function dispatchLeak(page: Page) {
  await openInChat(page, '/page_repair/repair_list', people.owner)
  await button(page, '软管接头').click()
  await expect(field(page, '补充说明')).toBeVisible()
  // Read while the report is still on top, because `queryOnTop` knows just the topmost page. The
  // first test needs this id at its end, to open the same repair as the resident.
  const { event_id } = await queryOnTop(page)
  await pickInChat(page, '工单类型', '给排水', '管道漏水')
  await chooseColleague(page, '处理人', '马大勇')
  await field(page, '补充说明').fill('带上生料带')
  // `tapIsRefused` does no more than tap and wait for the toast's words, so it serves for a
  // success as well.
  await tapIsRefused(page, '提交', '派单成功')
  return event_id
}

test('a dispatched indoor repair is started with its charge, finished with photos, and its resident can accept it', async ({ page }) => {
  const event_id = await dispatchLeak(page)
  await openOrder(page, '软管接头', 'repairer')
  await expect(top(page)).toContainText(/欠费\s*\d+\.\d\d.*给排水管道漏水/s)
  await expect(button(page, '物料 物业提供')).toBeVisible()
  await expect(button(page, '支付方式 现金')).toBeVisible()
  expect(await queryOf(page, '/workEventQueryList')).toEqual({ ...firstPage, event_type: '1', is_end: '0', status_cd: '1' })
  expect((await bodies(page, '/queryDetail')).at(-1)).toEqual({ ...staff, work_id: anId })
  // The whole list is compared, so a second request for the charge would fail the test too.
  expect(await bodies(page, '/getServCharge')).toEqual([{ ...staff, serv_id: '561101' }])
  expect(await bodies(page, '/workevent/getPayMethod')).toEqual([{ ...staff, buss_type: '1' }])

  // The form names one problem at a time: the material type, its cost, a cost above the repair's
  // price (50.50 against 30), then the note. Each step mends just the one that was named, which
  // pins down the order of the checks.
  await tapIsRefused(page, '开始', '请选择材料类型！')
  await pick(page, '材料类型', '管材管件')
  await tapIsRefused(page, '开始', '材料费合计必填')
  // Typed key by key, so that the field can filter each one: the x is dropped, and so is the 9 as
  // a third decimal, which leaves 50.50.
  await field(page, '材料费合计').pressSequentially('5x0.509')
  await expect(field(page, '材料费合计')).toHaveValue('50.50')
  await field(page, '维修金额').fill('30')
  await tapIsRefused(page, '开始', '材料费合计不能大于维修费用!')
  await field(page, '维修金额').fill('80')
  await tapIsRefused(page, '开始', '请填写备注!')
  await field(page, '备注').fill('更换软管')
  // The server books the start but its reply is lost. The app has to find that out by asking
  // again, and the double tap must still leave a single request, as the comparison below demands.
  await cutReply(page, '/startDealing')
  await button(page, '开始').dblclick()
  await expect(toast(page)).toHaveText('没有收到回复，已重新查询')
  await expect(top(page).getByRole('region', { name: '维修记录' })).toContainText(/80.*现金.*物业提供.*管材管件.*50\.50.*更换软管/s)
  expect((await received(page, '/startDealing')).map(one => one.query)).toEqual([{
    ...order, maintain_mode: '1', maintain_mode_name: '立即维修', next_service_time: '', next_service_date: '', status_cd: '0',
    maintain_money: '80', pay_method: '2', pay_method_name: '现金', maintain_material: '1', maintain_material_name: '物业提供',
    material_type: '2', material_type_name: '管材管件', material_total_money: '50.50', begin_note: '更换软管',
  }])

  await tap(page, '完成')
  await expect(top(page).getByRole('heading', { name: '完成处理' })).toBeVisible()
  await tapIsRefused(page, '提交', '请填写维修备注！')
  await field(page, '维修备注').fill('已试水')
  await tapIsRefused(page, '提交', '请上传维修图片！')
  // One upload of the three is refused, as `answer` counts one request by default; that one brings
  // the button for uploading again. The hold has to stand before the photos are added, or the
  // refusal for running uploads might never show.
  await answer(page, '/inspection/fileupload', { status: 'f' })
  const release = await hold(page, '/inspection/fileupload')
  await addPhotos(page, 3)
  await tapIsRefused(page, '提交', '图片上传中，请稍等')
  release()
  await button(page, '重新上传').click()
  await uploadsEnded(page)
  await tapIsRefused(page, '提交', '提交成功!')
  await tab(page, '已处理').click()
  await expect(top(page).getByRole('tabpanel', { name: '已处理' }).getByRole('button', { name: '软管接头' })).toBeVisible()
  expect((await received(page, '/inspection/fileupload'))[0]).toEqual({ query: { n: '', d: 'inspection' }, body: { user: 'test' } })
  // Finishing goes to the same path as starting, so this is the second request there. A start that
  // is sent twice would therefore finish the order, which the later tests guard against.
  expect((await bodies(page, '/startDealing'))[1]).toEqual({
    url: '/web-cust/mobile/staff/WorkEventHandle/startDealing', ...order, begin_note: '已试水',
    begin_picture: expect.stringMatching(/^http[^,]+,http[^,]+,http[^,]+$/), picture: expect.stringMatching(/^http[^,]+$/),
  })

  await open(page, `/page_repair/vaziv/repair_detail?id=${event_id}`, people.owner)
  await expect(button(page, '验收')).toBeVisible()
})

test('a repair in the public area starts on a page of its own, and one that was not heard of shows in the order', async ({ page }) => {
  await openOrder(page, '路灯')
  await expect(top(page).getByRole('textbox')).toHaveCount(0)
  await tap(page, '开始')
  await expect(top(page).getByRole('heading', { name: '开始处理' })).toBeVisible()
  await field(page, '维修备注').fill('已到现场')
  await addPhotos(page, 1)
  await uploadsEnded(page)
  await cutReply(page, '/startDealing')
  // Two detail queries fail, and two taps end with the network's message before the third speaks
  // of an unheard reply. However often it was tapped, one start may have reached the server.
  await fail(page, '/queryDetail', 2)
  await tapIsRefused(page, '提交', '网络异常，请求失败')
  await tapIsRefused(page, '提交', '网络异常，请求失败')
  await tapIsRefused(page, '提交', '没有收到回复，请先核对，以免重复')
  await expect(button(page, '完成')).toBeVisible()
  await expect(top(page).getByRole('listitem').first()).toContainText(/已到现场.+[前内]$/)
  expect(await received(page, '/startDealing')).toHaveLength(1)
})

test('a tap on "开始" finishes no repair that a colleague has started meanwhile', async ({ page }) => {
  await openOrder(page, '角阀')
  await pick(page, '物料', '业主自备')
  await field(page, '备注').fill('更换角阀')
  await changeReply(page, '/queryDetail', ({ work, ...reply }) => ({ ...reply, work: { ...Object(work), status_cd: 1100 } }))
  // Playwright asks the newest route first. The hold therefore keeps the query waiting, and its
  // fallback then hands it to `changeReply`, which reports the order as started. The tap on "开始"
  // falls into that wait, when the app can't know the new state yet.
  const release = await hold(page, '/queryDetail')
  await tap(page, '转办')
  await tap(page, '返回')
  await tap(page, '开始')
  release()
  await expect(toast(page)).toHaveText('工单状态已更新，请返回查看')
  expect(await received(page, '/startDealing')).toHaveLength(0)
})

test('a repair that still shows as waiting after its start can\'t be started again: that would finish it', async ({ page }) => {
  await openOrder(page, '角阀')
  await pick(page, '物料', '业主自备')
  await field(page, '备注').fill('更换角阀')
  // Every detail reply keeps the old state, even after the start has been booked. The button has
  // to go on the strength of the record that the order shows.
  await changeReply(page, '/queryDetail', ({ work, ...reply }) => ({ ...reply, work: { ...Object(work), status_cd: 1000 } }))
  await tapIsRefused(page, '开始', '提交成功')
  await expect(top(page).getByText('何嘉宁开始处理')).toBeVisible()
  await expect(button(page, '开始')).toHaveCount(0)
})

test('refused payment methods are told in the server\'s words, and the next tap asks for them again', async ({ page }) => {
  // The first refusal meets the request made while the order opens, and stays silent. The second
  // meets the tap on the row and is shown. The tap inside `pick` then gets the server's real
  // methods.
  await answer(page, '/workevent/getPayMethod', { status: 'f', msg: '支付方式维护中' }, 2)
  await openOrder(page, '角阀')
  await expect(toast(page)).toBeHidden()
  await button(page, '支付方式').click()
  await expect(toast(page)).toHaveText('支付方式维护中')
  await expect(top(page).getByRole('dialog')).toHaveCount(0)
  await pick(page, '支付方式', '线上支付')
  await expect(button(page, '支付方式 线上支付')).toBeVisible()
})

test('nobody starts a repair while they are still handing it over', async ({ page }) => {
  await openOrder(page, '角阀')
  await tap(page, '转办')
  await chooseColleague(page, '选择人', '马大勇')
  await field(page, '转派说明').fill('请带角阀上门')
  // The handover stays on its way while the back key returns to the order, so the start is
  // attempted before anyone knows who is in charge of it.
  const release = await hold(page, '/switchOther')
  await tap(page, '提交')
  await backKey(page)
  await pick(page, '物料', '业主自备')
  await field(page, '备注').fill('更换角阀')
  await tapIsRefused(page, '开始', '上次提交还在处理中，请稍候')
  release()
  expect(await received(page, '/startDealing')).toHaveLength(0)
})

test('orders that are handed over or closed leave the list; a failure keeps the text', async ({ page }) => {
  await openOrder(page, '角阀')
  await tap(page, '转办')
  await tapIsRefused(page, '提交', '请选择责任人！')
  await chooseColleague(page, '选择人', '马大勇')
  await tapIsRefused(page, '提交', '请填写转派说明！')
  await field(page, '转派说明').fill('请带角阀上门')
  await tapIsRefused(page, '提交', '提交成功!')
  // Given a list, `toHaveText` checks number and order as well, so the order with the 角阀 must be
  // gone.
  await expect(button(page, /户内维修|公区维修/)).toHaveText([/路灯.*紧急/, /纱窗/, /现场整改/, /复查回访/])
  expect(await queryOf(page, '/switchOther'))
    .toEqual({ ...staff, work_id: anId, bulletin_type: '1', person_liable: ',9002,', person_liable_name: '马大勇', note: '请带角阀上门' })

  await button(page, '纱窗').click()
  await tap(page, '关闭')
  await tapIsRefused(page, '提交', '请选择关闭原因')
  await top(page).getByRole('radio', { name: '重复报修' }).click()
  // The second choice replaces the first, and the request at the end carries this reason alone.
  await top(page).getByRole('radio', { name: '业主已自行解决' }).click()
  await tapIsRefused(page, '提交', '请填写备注')
  await field(page, '请输入备注～').fill('电话确认')
  await fail(page, '/closeWork')
  await tapIsRefused(page, '提交', '没有收到回复，请先核对，以免重复')
  await tap(page, '关闭') // the order is open still
  await expect(field(page, '请输入备注～')).toHaveValue('电话确认')
  // The note outlived the failure, but the reason is chosen again before submitting.
  await top(page).getByRole('radio', { name: '业主已自行解决' }).click()
  await tapIsRefused(page, '提交', '提交成功')
  await onTop(page, 'page_appeal/appeal_list')
  await expect(button(page, /户内维修|公区维修/)).toHaveText([/路灯/, /现场整改/, /复查回访/])
  expect(await queryOf(page, '/closeWork')).toEqual({ ...order, close_note: '11', close_note_name: '业主已自行解决', note: '电话确认' })
})

test('the menu of an order shows the earlier repairs of its house', async ({ page }) => {
  await openOrder(page, '角阀')
  await tap(page, '更多')
  await tap(page, '历史维修记录')
  await expect(top(page).getByRole('article')).toHaveText([/洗手盆的龙头/])
  expect(await queryOnTop(page)).toEqual({ type: '1', cust_id: '20011', serv_id: '561201' })
})
