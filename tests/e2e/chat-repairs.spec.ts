/*
 * Drives the repair pages that staff use beside a customer's chat, from the list and the dispatch
 * to the handler's work and the resident's rating. Every test but the last enters through
 * openInChat, which sets the chat partner and then opens the page as the steward. chooseHandler
 * and carryOut hold the longer steps, the latter moving on to the handler's and the resident's own
 * apps. The tests check the page on top as well as the requests received, so a changed label or
 * field name shows up here.
 */
import type { Page } from '@playwright/test'
import {
  answer, answerDialog, backKey, bodies, button, changeReply, expect, fail, lastRequest, onTop, open, people, queryOnTop, received, tab, tap,
  tapIsRefused, test, toast, top,
} from './app'
import { chatMessages, openInChat, pick, popup, search } from './chat'
import { chooseFiles, pictures } from './files'
import { addPhotos, uploadsEnded } from './staff-forms'

const LIST = '/page_repair/repair_list'
const ADD = '/page_repair/repair_add'
const ROWS = '/stewardWorkEventListQuery'
const DISPATCH = '/paidanBatch'
const FILE = '/steward/workEventRestModify/addRepair'
/**
 * Names the report's button until it is dispatched. From then on the steward's list shows the work
 * content "换软管", while the resident's own list keeps this text.
 */
const LEAK = '厨房水槽下面的软管接头'

/**
 * Both levels of the work type that picking "给排水", then "管道漏水" must put into a request, whether it
 * dispatches a report or files a new one.
 */
const waterLeak = { work_type_parent: '101', work_type_name_parent: '给排水', work_type: '10101', work_type_name: '管道漏水' }

async function chooseHandler(page: Page, row: string) {
  // Matched by its beginning only, because the button's name also holds the chosen value: the same
  // pattern must find the row again once "马大勇" stands in it.
  await button(page, new RegExp(`^${row}`)).click()
  // The form underneath has a "提交" of its own, so the person page must be on top before that word
  // is tapped.
  await onTop(page, '/pages/common/select_person')
  await top(page).getByText('马大勇').click()
  await tap(page, '提交')
  await expect(button(page, new RegExp(`^${row}`))).toContainText('马大勇')
}

test('the list follows the ticked houses', async ({ page }) => {
  await openInChat(page, `${LIST}?serv_id=561206`, people.owner)
  await expect(top(page)).toContainText(/云杉里2幢1单元302.*燃气报警器/)
  await tap(page, '筛选')
  const house = (name: string) => top(page).getByRole('checkbox', { name })
  // The address named house 561206, so this one starts out ticked and the click leaves no house at
  // all, which the page has to refuse.
  await house('2幢1单元302').click()
  await tap(page, '确认')
  await expect(toast(page)).toHaveText('必须选择一条房产')
  await house('云杉里1幢1单元101').click()
  await house('2幢1单元302').click()
  await tap(page, '确认')
  await expect(top(page).getByRole('tabpanel').getByRole('button')).toHaveCount(2)
  // Two ticked houses make one request with both ids joined by a comma, not a request for each
  // house.
  expect((await lastRequest(page, ROWS)).query).toEqual({
    work: '10', system_user_id: '9001', is_end: '0', customerId: '20001', serv_id: '561101,561206', relType: '1,1',
    startNum: '0', pageSize: '10', event_type: '1', status_cd: '900', service_id: '561',
  })
})

/** The handler does the work in "诉求单"; the resident accepts and rates it. */
async function carryOut(page: Page, work: string, report: string) {
  await open(page, '/page_appeal/appeal_list', 'repairer')
  await button(page, work).click()
  await pick(page, '材料类型', '管材管件')
  await top(page).getByRole('textbox', { name: '材料费合计' }).fill('50')
  await top(page).getByRole('textbox', { name: '维修金额' }).fill('80')
  await top(page).getByRole('textbox', { name: '备注' }).fill('更换软管')
  await tap(page, '开始')
  await tap(page, '完成')
  // The remark is filled a second time because "完成" asks for one of its own, apart from the remark
  // given before the start.
  await top(page).getByRole('textbox', { name: '备注' }).fill('已试水')
  await addPhotos(page, 1)
  // Without this wait the form could go out while the photo is still on its way.
  await uploadsEnded(page)
  await tap(page, '提交')
  await expect(toast(page)).toHaveText('提交成功!')

  await open(page, '/page_myService/myService', people.owner)
  await button(page, report).click()
  await tap(page, '确认验收')
  // The button's name begins with the state of the report, so finding it under "待评价" and then
  // "已完成" proves that each step moved it on.
  await button(page, `待评价 ${report}`).click()
  await top(page).getByRole('textbox').fill('换得很快')
  await tap(page, '提交评价')
  await expect(button(page, `已完成 ${report}`)).toBeVisible()
}

test('a report is dispatched once, its progress goes into the chat, and it ends under "已完成"', async ({ page, baseURL }) => {
  test.slow() // three people, each in an app of their own
  // Months count from zero, so this is 4 March 2030, and "05日" below becomes 2030-03-05. The clock
  // must be in place before the page opens.
  await page.clock.install({ time: new Date(2030, 2, 4, 9, 30) })
  await openInChat(page, LIST, people.owner)
  await button(page, LEAK).click()
  await expect(top(page)).toContainText(/联系人周雨禾.*指定处理人无/)
  // Read while the report is open, since both the dispatch and the link in the chat message must
  // carry this id later.
  const { event_id } = await queryOnTop(page)
  // The handler can be chosen only after the work type; before that the row answers with a toast
  // and opens nothing.
  await button(page, /^处理人/).click()
  await expect(toast(page)).toHaveText('请选择工单类型')
  await pick(page, '工单类型', '给排水', '管道漏水')
  await chooseHandler(page, '处理人')
  await pick(page, '预约上门日期', '05日')
  await pick(page, '开始时间', '08时', '15分')
  await pick(page, '结束时间', '11时', '00分')
  // Differs from the report's text on purpose: the dispatched work is looked up by these words in
  // the lists below.
  await top(page).getByLabel('工单内容').fill('换软管')
  await tapIsRefused(page, '提交', '请填写补充说明')
  await top(page).getByLabel('补充说明').fill('带上生料带')

  // The request gets no reply, so the page cannot know whether the dispatch was booked. It must
  // remember that even after the form is left and opened again, and ask before sending once more.
  await fail(page, DISPATCH)
  await tap(page, '提交')
  await expect(toast(page)).toHaveText('没有收到回复，请先核对，以免重复')
  await backKey(page)
  await button(page, LEAK).click()
  await button(page, '提交').dblclick()
  await answerDialog(page, '再次提交')
  await expect(toast(page)).toHaveText('派单成功')
  // This is compared as text, so the order of the keys counts, including the place where waterLeak
  // is spread. The picked hours 08, 15 and 11, 00 become "08:15-11:00".
  const allParam = JSON.stringify([{
    work_content: '换软管', emergency_degree: '1', emergency_degree_name: '非常紧急', bulletin_type: '1', bulletin_type_name: '户内维修',
    responsible_party: '1', responsible_party_name: '物业', ...waterLeak, service_date: '2030-03-05', service_time: '08:15-11:00',
    person_liable: '9002', person_liable_name: '马大勇', need_visit: '1', need_visit_name: '是', note: '带上生料带',
    time: '2030-03-05', orderType: '给排水❯管道漏水',
  }])
  const fields = { service_id: '561', event_id, allParam, system_user_id: '9001', system_user_name: '何嘉宁' }
  // Two requests in all: the one without a reply and a single one for the double click. They are
  // equal although nothing was filled in again, so the form came back complete.
  expect((await received(page, DISPATCH)).map(one => one.query)).toEqual([fields, fields])

  // Moves the page's timers on by three seconds, so that the return to the list need not be waited
  // for in real time.
  await page.clock.runFor(3000)
  await onTop(page, LIST)
  await expect(top(page)).toContainText('暂无数据～')
  await tab(page, '待处理').click()
  await button(page, '换软管').click()
  await expect(top(page)).toContainText(/欠费900.00.*给排水>管道漏水.*处理人马大勇.*处理进度.*带上生料带/)
  await tap(page, '发送进度')
  await page.getByText('进度发送成功').waitFor()
  // An array must match in length too, so exactly one message may have gone into the chat.
  expect(await chatMessages(page)).toMatchObject([{
    enterChat: false,
    miniprogram: {
      title: 'zor，快速查询报事进度',
      page: `pages/wr/wr.html?cust_id=20001&typeshow=false&serviceId=561&id=${event_id}&type=qw`
        + `&searm=/page_repair/vaziv/repair_detail&url=${baseURL}/zuz-ar-izuz/`,
    },
  }])
  // Polled, because the record of the sharing is a request of its own and may arrive after the
  // toast.
  await expect.poll(() => bodies(page, '/opt/record/add')).toEqual([
    { title: 'wk_order_share', operatorType: '2', createBy: '何嘉宁', createUserId: 'steward', receiver: 'wm-13800000001', serviceId: 561 },
  ])

  await carryOut(page, '换软管', LEAK)
  await openInChat(page, LIST, people.owner)
  await tab(page, '已完成').click()
  await button(page, '换软管').click()
  await expect(top(page)).toContainText(/维修金额80(\.00)?元支付方式现金物料物业提供材料类型管材管件材料费合计￥50(\.00)?元/)
})

test('a dispatch begins with the day and the hour that the resident asked for', async ({ page }) => {
  const visit = { service_date: '2030-03-05', service_time: '09:00-10:00' }
  // Only the two visit fields are replaced and the rest of the reply stays. This has to be set up
  // before the report is opened, as the form takes its first values from that reply.
  await changeReply(page, '/steward/workevent/queryDetail', ({ work_event }) => ({ work_event: { ...Object(work_event), ...visit } }))
  await openInChat(page, LIST, people.owner)
  await button(page, LEAK).click()
  await pick(page, '工单类型', '给排水', '管道漏水')
  await chooseHandler(page, '处理人')
  await top(page).getByLabel('补充说明').fill('带上生料带')
  await tapIsRefused(page, '提交', '派单成功')
  expect(JSON.parse((await lastRequest(page, DISPATCH)).query.allParam)).toMatchObject([visit])
})

test('without the privilege nothing can be dispatched', async ({ page }) => {
  await answer(page, '/steward/workevent/getButtonPri', { code: '9999', result_msg: '无权限' })
  await openInChat(page, LIST, people.owner)
  await button(page, LEAK).click()
  // Waits until the form is there: a count of zero would also hold on a page that has not loaded
  // yet.
  await expect(top(page).getByLabel('补充说明')).toBeVisible()
  await expect(button(page, '提交')).toHaveCount(0)
})

test('a repair filed for the customer reaches their own list', async ({ page }) => {
  const refused = async (words: string) => {
    await tap(page, '提交')
    await expect(toast(page)).toHaveText(words)
  }
  await openInChat(page, ADD, people.owner)
  await expect(top(page)).toContainText(/小区云杉里.*楼栋1幢.*房号1单元101/)
  // A new choice fills in the levels below it: "澄塘雅苑" brings its own building and room without
  // further taps. In the same way the contact follows the house, from "沈知夏" here to "周雨禾" in the
  // request.
  await search(page, '小区', '澄塘', '澄塘雅苑')
  await expect(top(page)).toContainText(/小区澄塘雅苑.*楼栋1幢.*房号1单元201/)
  await search(page, '小区', '云杉', '云杉里')
  await search(page, '楼栋', '2', '2幢')
  await expect(top(page).getByLabel('联系人')).toHaveValue('沈知夏')
  await search(page, '房号', '302', '1单元302')

  // The checks run in a fixed order, and each call fills just enough to reach the next one: type,
  // handler, then the text.
  await refused('请选择工单类型')
  await pick(page, '工单类型', '给排水', '管道漏水')
  await refused('请选择维修工')
  await chooseHandler(page, '维修工')
  await refused('请填写报修问题!')
  await top(page).getByLabel('报事内容').fill('阳台水管渗水')
  // Two clicks bring the switch back to where it began, which the request reports as need_visit
  // "0".
  await top(page).getByRole('switch').click()
  await top(page).getByRole('switch').click()
  await chooseFiles(page, () => button(page, '添加图片').click(), await pictures(page, 2)) // the album opens at once
  await expect(button(page, '删除图片')).toHaveCount(2)
  await uploadsEnded(page)
  expect((await lastRequest(page, '/publicFileUpload')).query).toEqual({ moduleName: 'work', expire: '365' })
  await tap(page, '提交')
  await expect(top(page)).toContainText('提交成功')
  // The clock is not fixed in this test, so only the form of service_time can be checked. The two
  // pictures travel as one string, their addresses joined by a semicolon.
  expect((await received(page, FILE)).map(one => one.query)).toEqual([{
    event_channel: '12', appoint_person_liable: '9001', service_id: '561', emergency_degree: '1', emergency_degree_name: '非常紧急',
    responsible_party: '1', responsible_party_name: '物业', bulletin_type: '1', bulletin_type_name: '户内维修',
    cust_id: '20001', cust_name: '周雨禾', link_man: '周雨禾', link_phone: people.owner, ...waterLeak,
    serv_id: '561206', serv_name: '1单元302', service_date: '', service_time: expect.stringMatching(/^\d\d:\d\d-\d\d:\d\d$/),
    person_liable: '9002', person_liable_name: '马大勇', need_visit: '0', need_visit_name: '否', event_content: '阳台水管渗水',
    picture: expect.stringMatching(/^http[^;]+;http[^;]+$/),
    system_user_id: '9001', system_user_name: '何嘉宁', system_user_code: 'steward', status_cd: '1000',
  }])

  await open(page, '/page_myService/myService', people.owner)
  await button(page, '阳台水管渗水').click()
  await expect(button(page, '查看图片')).toHaveCount(2)
})

test('what the end of the sign-in cuts short is there again, for the same customer alone', async ({ page }) => {
  await openInChat(page, ADD, people.owner)
  await pick(page, '工单类型', '给排水', '管道漏水')
  await chooseHandler(page, '维修工')
  await top(page).getByLabel('报事内容').fill('阳台水管渗水')
  // Code 9900 ends the sign-in in the middle of the filing, and the page gives way to the login.
  await answer(page, FILE, { code: 9900 })
  await tap(page, '提交')
  await onTop(page, '/pages/login/login')
  // The tenant comes first, to show that the kept text stays out of another customer's form and
  // that opening that form does not wipe it for the owner.
  await openInChat(page, ADD, people.tenant)
  await expect(top(page).getByLabel('报事内容')).toHaveValue('')
  await openInChat(page, ADD, people.owner)
  await expect(top(page).getByLabel('报事内容')).toHaveValue('阳台水管渗水')
})

test('a customer without a house is led to the association', async ({ page }) => {
  await openInChat(page, ADD, people.newcomer)
  await expect(popup(page)).toContainText('无房产信息，不可报事')
  await tap(page, '去代客关联')
  await onTop(page, '/page_house/association')
})

test('staff read up on a house’s repairs, the rules and the warranty', async ({ page }) => {
  await open(page, '/page_repair/more_detail?type=1&cust_id=20001&serv_id=561206', people.steward)
  await expect(top(page)).toContainText('次卧窗户密封条老化')
  expect((await lastRequest(page, '/queryWorkListForServId')).query)
    .toEqual({ pageSize: '10', service_id: '561', tokenObj: '***#21', serv_id: '561206', cust_id: '20001', event_type: '1', status_cd: '2000' })
  await open(page, '/page_repair/more_detail?type=3', people.steward)
  // A list of texts must match in number and order, so a further heading of this level would fail
  // too.
  await expect(top(page).getByRole('heading', { level: 2 })).toHaveText(['上门之前', '入户维修', '完工之后'])
  await open(page, '/pages/manager/home', people.steward)
  await button(page, '地产保修通知书').click()
  await expect(top(page)).toContainText(/5 年.*依据：/)
})
