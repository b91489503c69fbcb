/*
 * Walks a complaint through its life in a real browser: dispatched or started, finished, handed
 * over, accepted and audited. The tests act as a user would, by visible Chinese labels, and then
 * compare the recorded requests with the exact fields they should carry. Refused, changed or held
 * replies are arranged before the tap that asks for them, since a request already on its way would
 * miss them. What one step does is checked on the next page too, so the order of steps within a
 * test can't be changed freely.
 */
import type { Page } from '@playwright/test'
import {
  answer, answerDialog, backKey, bodies, button, changeReply, cutReply, expect, fail, hold, onTop, open, people, pretend, queryOf, received, sent, tab, tap, test, toast, top,
} from './app'
import { addPhotos, anId, chooseColleague, firstPage, pick, staff } from './staff-forms'

/**
 * The label 联系人： belongs to the opened complaint, so waiting for it keeps the caller's next tap
 * from landing on the list. The audit tests pass complaint_audit, because the same complaint opens
 * there with other controls.
 */
async function openComplaint(page: Page, words: string, list = 'complaint_list') {
  await open(page, `/page_complaint/${list}`, people.steward)
  await button(page, words).click()
  await expect(top(page).getByText('联系人：')).toBeVisible()
}

// On Android the note about 电话权限 has to be answered with 允许 before the tel: address goes out.
// Going back closes the picture preview only: the call button tapped next is still that of the
// same complaint.
test('a complaint shows its photos, and explains the call on Android before it dials', async ({ page }) => {
  await pretend(page, { platform: 'android' })
  await openComplaint(page, '垃圾桶')
  await tap(page, '查看图片 2')
  await expect(page.getByRole('dialog', { name: '图片预览' })).toHaveText('2 / 3')
  await page.goBack()
  await tap(page, '拨打电话')
  await expect(page.getByRole('note')).toContainText('电话权限')
  await page.getByRole('button', { name: '允许' }).click()
  // The click doesn't wait for what the app sends afterwards, hence the poll. Comparing the whole
  // list also proves that one tap opens one call.
  await expect.poll(() => sent(page, 'openOutside')).toEqual([{ kind: 'openOutside', url: 'tel:13800000011' }])
})

test('a dispatch outlasts a failure, and creates its order once', async ({ page }) => {
  const path = '/dispatchWorkOther'
  // The picker offers times relative to now. With the clock fixed on Tuesday 4 March, 10:30,
  // picking without a choice gives Wednesday, 03-05 from 08:00 to 09:00, and the request below can
  // name that day.
  await page.clock.setFixedTime('2025-03-04T10:30:00+08:00')
  await openComplaint(page, '垃圾桶')
  await tap(page, '分派')
  await tap(page, '提交')
  await expect(toast(page)).toHaveText('请选择第1个的工单类型')
  await pick(page, '工单类型')
  // Choosing another 诉求类型 clears the 工单类型 picked just before, which is why the button asks for it
  // again and the test has to pick it a second time.
  await pick(page, '诉求类型', '公区维修')
  await expect(button(page, '工单类型* 请选择')).toBeVisible()
  await pick(page, '工单类型', '园林绿化', '补种')
  await pick(page, '紧急程度', '紧急')
  await pick(page, '预约上门时间')
  await expect(button(page, '03-05（星期三）08:00-09:00')).toBeVisible()
  await chooseColleague(page, '处理人', '马大勇')
  await top(page).getByRole('switch').click()

  await tap(page, '添加工单')
  // With two orders in the form, the message counts them and the page scrolls to the one with the
  // gap. That order is deleted again, so a single group is left to send.
  await tap(page, '提交')
  await expect(toast(page)).toHaveText('请选择第2个的工单类型')
  await expect(button(page, '删除工单2')).toBeInViewport()
  await tap(page, '删除工单2')
  await fail(page, path)
  await tap(page, '提交')
  await expect(toast(page)).toHaveText('没有收到回复，请先核对，以免重复')
  await tap(page, '分派') // the complaint lists no new order
  await expect(button(page, '园林绿化>补种')).toBeVisible()
  await tap(page, '提交')
  // After an unanswered attempt the order may or may not exist, so the second submission waits for
  // this confirmation. The list of the other handlers then holds exactly one entry: nothing was
  // created twice.
  await answerDialog(page, '再次提交')
  await expect(toast(page)).toHaveText('提交成功')
  await tab(page, '其他处理人').click()
  await expect(top(page).getByRole('listitem')).toHaveText([/马大勇\s*公区维修/])

  // The order of these keys matters: both texts made from them below are compared character by
  // character. The degree and the staff id are numbers here, while the other codes are strings.
  const group = {
    boxviewId: '1', emergencyDegree: 3, emergencyDegreeName: '紧急', bulType: '2', bulTypeName: '公区维修',
    responsibleParty: '1', responsiblePartyName: '物业', workType: '801', workTypeName: '园林绿化', workTypeId: '80102', workTypeIdName: '补种',
    serviceDate: '2025-03-05', serviceTimeB: '08:00', serviceTimeE: '09:00', staffId: 9002, staffName: '马大勇',
    needVisit: '2', needVisitName: '否', note: '',
  }
  // The same order once more, but not as JSON: pairs are parted by semicolons and every value is
  // quoted, so the number 3 turns into "3". The text begins
  // {"boxviewId":"1";"emergencyDegree":"3";
  const allPc = `{${Object.entries(group).map(([name, value]) => `"${name}":"${value}"`).join(';')}}`
  expect(await queryOf(page, path)).toEqual({ ...staff, work_id: anId, allParam: [JSON.stringify(group)], allPc })

  // Seen by another user, the dispatched complaint has to turn up in the repairer's own list,
  // once.
  await open(page, '/page_complaint/complaint_list', 'repairer')
  await expect(button(page, '垃圾桶')).toHaveCount(1)
})

// The reply is held back so that the form stays in its submitting state for as long as the test
// needs to tap on it.
test('while a complaint is split, its form takes no changes: there is one order', async ({ page }) => {
  await openComplaint(page, '垃圾桶')
  await tap(page, '分派')
  await pick(page, '工单类型')
  await chooseColleague(page, '处理人', '马大勇')
  const release = await hold(page, '/dispatchWorkOther', { booked: true })
  await tap(page, '提交')
  // Without force, Playwright would wait until the button can take a click, which it can't during
  // the submission, and the test would run into its timeout.
  await button(page, '处理人').click({ force: true })
  release()
  await expect(toast(page)).toHaveText('提交成功')
  await onTop(page, '/page_complaint/complaint_detail')
  await tap(page, '分派')
  // The next dispatch starts with an empty handler: neither 马大勇 nor the forced tap has left
  // anything behind.
  await expect(button(page, '处理人* 请选择')).toBeVisible()
})

test('a complaint whose status the server leaves out can be handled', async ({ page }) => {
  // Object(work) makes a value of unknown type fit for spreading. The other fields stay as they
  // are, so the null status is the only thing the page has to cope with.
  await changeReply(page, '/workevent/queryDetail', ({ work, ...reply }) => ({ ...reply, work: { ...Object(work), status_cd: null } }))
  await openComplaint(page, '电动车')
  await pick(page, '处理方', '地产')
  await expect(button(page, /^(分派|开始|转办)$/)).toHaveCount(3)
})

test('a complaint is classified, started and finished with a note and photos', async ({ page }) => {
  // The refused lookup stays silent while the page opens and shows its message only when 服务边界 is
  // tapped. No dialog opens then, as there would be nothing to choose from.
  await answer(page, '/sysConfigQueryRest', { status: 'f', msg: '配置维护中' }, 2)
  await openComplaint(page, '电动车')
  await expect(toast(page)).toBeHidden()
  await button(page, '服务边界').click()
  await expect(toast(page)).toHaveText('配置维护中')
  await expect(top(page).getByRole('dialog')).toHaveCount(0)
  expect(await queryOf(page, '/workEventQueryList')).toEqual({ ...firstPage, status_cd: '1', event_type: '2', is_end: '0' })
  await pick(page, '处理方', '地产')
  await button(page, '服务边界').click()
  // 物业管理 is ticked from the start, so one more tick makes two. The request joins both names with a
  // comma, as 物业管理,邻里纠纷.
  await top(page).getByRole('checkbox', { name: '邻里纠纷' }).click()
  await tap(page, '确认')
  await expect(button(page, '您选择了2项')).toBeVisible()
  await pick(page, '责任判断', '服务责任')
  await tap(page, '开始')
  await expect(toast(page)).toHaveText('提交成功')
  await expect(top(page).getByRole('listitem').first()).toContainText('何嘉宁开始处理')
  // Finishing has to repeat the classification that was sent with the start, so both expectations
  // are built from this object.
  const order = { ...staff, work_id: anId, responsible_party_name: '地产', service_boundary_name: '物业管理,邻里纠纷', duty_judge_name: '服务责任' }
  expect(await queryOf(page, '/startDealing')).toEqual(order)

  await tap(page, '完成')
  await tap(page, '提交')
  await expect(toast(page)).toHaveText('请填写处理说明')
  await top(page).getByRole('textbox').fill('已移走。')
  // Speech is added behind the typed words and doesn't replace them: 已移走。 grows to 已移走。已到现场核实情况。
  await tap(page, '语音输入')
  await expect(top(page).getByRole('textbox')).toHaveValue('已移走。已到现场核实情况。')

  // One of the two uploads is refused and both checks need it: while uploads run, submitting is
  // put off; once one has failed, its tile must be deleted before the complaint can be finished.
  await answer(page, '/inspection/fileupload', { status: 'f' })
  const release = await hold(page, '/inspection/fileupload')
  await addPhotos(page, 2)
  await tap(page, '提交')
  await expect(toast(page)).toHaveText('上传图片中，请稍等')
  release()
  await expect(toast(page)).toHaveText('上传失败')
  await top(page).getByRole('listitem').filter({ hasText: '上传失败' }).getByRole('button', { name: '删除' }).click()
  await tap(page, '确认')
  await expect(top(page).getByRole('status')).toBeEmpty()
  await tap(page, '提交')

  await expect(tab(page, '已处理')).toHaveAttribute('aria-selected', 'true')
  await expect(top(page).getByRole('tabpanel', { name: '已处理' }).getByRole('button', { name: '电动车' })).toBeInViewport()
  expect(await queryOf(page, '/inspection/fileupload')).toEqual({ n: '56120012', d: 'inspection' })
  // The pattern for end_picture allows no semicolon, so it fits a single address: the deleted
  // photo isn't sent along. The finished complaint shows one picture button to match.
  expect(await queryOf(page, '/doneDealing'))
    .toEqual({ ...order, event_id: anId, end_note: '已移走。已到现场核实情况。', end_picture: expect.stringMatching(/^http[^;]+$/) })
  expect(await queryOf(page, '/staffWorkLogListQuery')).toEqual({ ...firstPage, status_cd: '3', event_type: '2', is_end: '0' })
  await button(page, '电动车').click()
  await expect(top(page).getByRole('listitem').first().getByRole('button', { name: '查看图片' })).toHaveCount(1)
  await expect(button(page, '转办')).toBeHidden()
})

// Finishing normally switches the list to 已处理, as the test above shows. Someone already back on
// the list when the reply comes must not have the tab changed under their hands, though the
// success is still reported.
test('the list keeps its tab for whoever has left before the completion’s reply', async ({ page }) => {
  await openComplaint(page, '电动车')
  await tap(page, '开始')
  await tap(page, '完成')
  await top(page).getByRole('textbox').fill('已移走。')
  const release = await hold(page, '/doneDealing', { booked: true })
  await tap(page, '提交')
  await expect(page.getByText('提交中...')).toBeVisible()
  // Two steps lead back, first out of the completion's form and then out of the complaint.
  await backKey(page)
  await backKey(page)
  await onTop(page, 'page_complaint/complaint_list')
  release()
  await expect(toast(page)).toHaveText('提交成功')
  await expect(tab(page, '待处理')).toHaveAttribute('aria-selected', 'true')
})

test('a complaint that is handed over leaves the list', async ({ page }) => {
  await openComplaint(page, '广场舞')
  await tap(page, '转办')
  await tap(page, '提交')
  await expect(toast(page)).toHaveText('请选择责任人')
  await chooseColleague(page, '责任人', '石磊')
  await tap(page, '提交')
  await expect(toast(page)).toHaveText('请填写备注')
  await top(page).getByRole('textbox').fill('请夜班跟进')
  await tap(page, '提交')
  await expect(toast(page)).toHaveText('转派成功')
  await onTop(page, 'page_complaint/complaint_list')
  // An array compares the complete list in its order, so it also proves that 广场舞 is gone.
  await expect(button(page, '【投诉】')).toHaveText([/垃圾桶/, /电动车/])
  // Party, boundary and judgement are never touched in this test: they come from the complaint
  // itself and have to be passed on. The colleague's id travels as the text 9004, unlike the
  // number in a dispatch.
  expect(await queryOf(page, '/switchOther')).toEqual({
    fuc_type: '2', ...staff, work_id: anId, responsible_party_name: '物业', service_boundary_name: '物业管理', duty_judge_name: '管理责任',
    person_liable_name: '石磊', person_liable: '9004', note: '请夜班跟进',
  })
})

test('finished complaints are rejected with a note, or accepted all at once', async ({ page }) => {
  // A locator is looked up anew at each use, so it can be made before the page is open and follows
  // the list as it shrinks from three rows to two.
  const rows = top(page).getByRole('checkbox')
  await open(page, '/page_complaint/complaint_all_list', people.steward)
  await tab(page, '待验收').click()
  await tap(page, '编辑')
  await expect(rows).toHaveCount(3)
  await tap(page, '全选')
  await tap(page, '取消')
  // Leaving the edit mode drops the selection. Were the rows from 全选 still chosen, accepting would
  // go through here instead of being refused.
  await tap(page, '编辑')
  await tap(page, '验收通过')
  await expect(toast(page)).toHaveText('请选择投诉')

  await rows.filter({ hasText: '道闸' }).click()
  await tap(page, '验收不通过')
  // Blanks alone count as an empty reason.
  await top(page).getByRole('textbox').fill('  ')
  await tap(page, '提交')
  await expect(toast(page)).toHaveText('请填写验收意见')
  await top(page).getByRole('textbox').fill('今早仍然失灵')
  // The rejection takes effect and only its answer is lost. The page therefore asks for the list
  // again, and the rejected row is missing from it.
  await cutReply(page, '/batchCheck')
  await tap(page, '提交')
  await expect(toast(page)).toHaveText('没有收到回复，已重新查询')
  await expect(rows).toHaveCount(2)
  await tap(page, '取消')
  await tap(page, '编辑')
  await rows.first().click()
  await tap(page, '验收不通过')
  await expect(top(page).getByRole('textbox'), 'the reason was for another complaint').toHaveValue('')
  await backKey(page)
  await rows.first().click()
  await tap(page, '全选')
  await expect(button(page, '取消全选')).toBeVisible()
  await tap(page, '验收通过')
  await expect(toast(page)).toHaveText('提交成功!')
  await expect(top(page).getByText('暂无数据～')).toBeVisible()
  await tab(page, '待评价').click()
  await expect(button(page, '【投诉】')).toHaveText([/遛狗/, /电梯/, /门岗/])

  // A rejection carries its reason and check_result 2, an acceptance check_result 1 and no note.
  // Accepting both remaining rows takes one request with two ids and a comma between them.
  expect(await bodies(page, '/batchCheck')).toEqual([
    { work_ids: anId, ...staff, check_result: '2', note: '今早仍然失灵' },
    { work_ids: expect.stringMatching(/^\d+,\d+$/), ...staff, check_result: '1' },
  ])
  expect(await queryOf(page, '/headWorkQueryAll'))
    .toEqual({ ...firstPage, event_type: '2', tabType: 'dpj', note: '', person_liable_name: '', work_ids: '' })
})

test('an audit outlasts the sign-in; once taken it keeps its judgement, and offers no pickers any more', async ({ page }) => {
  await openComplaint(page, '垃圾桶', 'complaint_audit')
  await tap(page, '提交')
  await expect(toast(page)).toHaveText('请至少选择一项判定')
  await pick(page, '责任判定', '服务责任')
  await top(page).getByRole('textbox').fill('清运单位漏收')
  // The limit is 150 characters and 清运单位漏收 has six, which leaves 144.
  await expect(top(page).getByText('您还可以输入144字')).toBeVisible()
  await answer(page, '/auditComplaint', { code: 9900 })
  await tap(page, '提交')
  await onTop(page, '/pages/login/login')

  // Opened again after the sign-in, the form still holds the note, and also the judgement:
  // submitting works without picking 责任判定 once more.
  await openComplaint(page, '垃圾桶', 'complaint_audit')
  await expect(top(page).getByRole('textbox')).toHaveValue('清运单位漏收')
  await tap(page, '提交')
  await expect(toast(page)).toHaveText('提交成功')
  await expect(button(page, '【投诉】').first()).toContainText('电动车')
  await tab(page, '已审核').click()
  await button(page, '垃圾桶').click()
  // The s flag lets the dots run across line breaks, so the pattern checks that address, judgement
  // and note appear in this order.
  await expect(top(page)).toContainText(/杭州市.*云杉里.*责任判定\s*服务责任.*清运单位漏收/s)
  await expect(button(page, /判定|提交/)).toHaveCount(0)

  expect((await bodies(page, '/auditComplaint')).slice(1))
    .toEqual([{ work_id: expect.any(Number), ...staff, audit: { duty_judge_name: '服务责任', note: '清运单位漏收' } }])
  // The waiting list is asked for three times, at the first opening, at the one after the sign-in
  // and after the submission; the tab 已审核 adds the fourth query. The slice above leaves out the
  // attempt that ended at the sign-in.
  expect((await received(page, '/tsShQuery')).map(one => one.query)).toEqual(['dsh', 'dsh', 'dsh', 'ysh'].map(tabType => ({ ...firstPage, tabType })))
})

test('who comes second with an audit sees the colleague\'s judgement, not their own', async ({ page }) => {
  await openComplaint(page, '垃圾桶', 'complaint_audit')
  await pick(page, '责任判定', '服务责任')
  // Changed only now, after the complaint has been opened: had the judgement been there from the
  // start, the page would have offered no picker. The refusal makes the page load the complaint
  // again, and the colleague's 第三方责任 replaces the 服务责任 chosen here.
  await changeReply(page, '/workevent/queryDetail', reply => ({ ...reply, work_audit: { duty_judge_name: '第三方责任' } }))
  await answer(page, '/auditComplaint', { status: 'f', msg: '该投诉已审核' })
  await tap(page, '提交')
  await expect(toast(page)).toHaveText('该投诉已审核')
  await expect(top(page)).toContainText(/责任判定\s*第三方责任/)
})
