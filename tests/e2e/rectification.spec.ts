/*
 * Drives the rectification pages of the quality inspection area through a browser and checks both
 * what a user sees and what the pages send. The small helpers find cards and people on the top
 * page and bundle the steps that come back, and the tests chain them. Request bodies are mostly
 * compared whole, so an extra or missing field fails too. Within a test each step starts from the
 * state that the last one left on the server, as when an order is dispatched, repaired, confirmed
 * and checked, so steps cannot be reordered freely.
 */
import type { Page } from '@playwright/test'
import sharp from 'sharp'
import {
  answer, answerDialog, backKey, bodies, button, changeReply, expect, fail, hold, inside, lastRequest, onTop, open, openAbove, people, queryOf, received, scrollToEnd, sent, tab, tap, tapIsRefused, test, toast, top,
} from './app'
import { addPhotos, pick, staff, uploadsEnded } from './staff-forms'

const area = '/page_quality_inspection'
const lists = `${area}/quality_rectify`
const { tokenObj } = staff
const asker = { userId: '9001', serviceId: '561' }
/**
 * Common to the bodies expected for the actions on order 7001. A test about another order spreads
 * it and overrides workId, as the transfer of 7002 does.
 */
const paving = { workId: 7001, serviceId: '561', requestClient: '2' }
/**
 * Matches any string with this path in it, since the name under which a photo is stored is not
 * known beforehand.
 */
const aPhoto = expect.stringContaining('/upload/')

const cards = (page: Page) => top(page).getByRole('article')
/**
 * Matches a part of the card's text. The words must single out one card, because a click on a
 * locator with several matches is an error.
 */
const card = (page: Page, words: string) => cards(page).filter({ hasText: words })
const person = (page: Page, name: string) => top(page).getByRole('radio', { name })
const lastBody = async (page: Page, path: string) => (await lastRequest(page, path)).body

/** A tap that is tried while the page still slides in would scroll the lists sideways. */
async function openLists(page: Page, as: string) {
  await open(page, lists, as)
  // evaluate waits for the promise that its callback returns, so this helper ends only after the
  // frame's own animations have finished.
  await top(page).evaluate(frame => Promise.all(frame.getAnimations().map(one => one.finished)))
}

/**
 * Without exact, '完成' would also match '确认完成', because names are otherwise compared as substrings.
 */
const act = (page: Page, words: string, name: string) => card(page, words).getByRole('button', { name, exact: true }).click()

async function choose(page: Page, row: string, ...names: string[]) {
  // A form with several work orders repeats its rows. The last one belongs to the order added
  // last, and with a single row it is that row.
  await button(page, row).last().click()
  for (const name of names) await person(page, name).click()
  await tap(page, '确认')
}

/**
 * Serves the actions whose form asks for a note. It ends on the lists, so the next act can follow
 * at once.
 */
async function confirmWith(page: Page, note: string, done: string) {
  await top(page).getByRole('textbox').fill(note)
  await tap(page, '确认')
  await expect(toast(page)).toHaveText(done)
  await onTop(page, lists)
}

test('the lists follow their tabs and filters, and a detail leads to its work order', async ({ page }) => {
  await openLists(page, people.steward)
  await expect(button(page, '待办(3)')).toHaveAttribute('aria-pressed', 'true')
  await expect(cards(page).getByRole('button')).toHaveCount(9)
  await expect(card(page, '楼梯间')).toContainText('超时')

  await button(page, '已办').click()
  // Five orders make a page. Bringing the fifth card into view fetches page 2 with two more, hence
  // seven.
  await cards(page).nth(4).scrollIntoViewIfNeeded()
  await expect(cards(page)).toHaveCount(7)
  await expect(cards(page).getByRole('button')).toHaveCount(7)
  await tab(page, '我创建的').click()
  await expect(cards(page)).toHaveCount(1)
  // Sets the WAIT_CHECK filter. A tap on the tab that is already open then puts it back to
  // WAIT_SEND, which the third CREATE request below shows.
  await tap(page, '待验收(0)')
  await expect(top(page).getByText('暂无数据')).toBeVisible()
  await tab(page, '我创建的').click()
  await expect(cards(page)).toHaveCount(1)
  await tab(page, '我经办的').click()
  await button(page, '楼梯间').click()
  await tap(page, '查看图片 2')
  await expect(page.getByRole('dialog', { name: '图片预览' })).toHaveText('2 / 2')
  await page.goBack()
  // The whole trail in order: first tab, its 已办 filter with two pages, three filters of the
  // created orders, and the first tab again, back on UNFINISHED. The filter is spread last so that
  // its pageNum 2 replaces the 1.
  expect(await bodies(page, '/getWorks')).toEqual([
    { queryType: 'UNFINISHED' }, { queryType: 'FINISHED' }, { queryType: 'FINISHED', pageNum: 2 },
    ...['WAIT_SEND', 'WAIT_CHECK', 'WAIT_SEND'].map(statusMark => ({ queryType: 'CREATE', statusMark })), { queryType: 'UNFINISHED' },
  ].map(filter => ({ ...asker, pageNum: 1, pageSize: 5, ...filter })))
  // A single entry: changing tabs and filters does not ask for the counts again.
  expect(await bodies(page, '/getWorkCount')).toEqual([asker])

  await expect(top(page).getByRole('heading', { name: '整改中' })).toHaveCSS('color', 'rgb(255, 80, 0)')
  await button(page, '公区维修').click()
  await expect(inside(page).getByText('更换防火门的闭门器')).toBeVisible()
  await tap(page, '关闭')
  await expect(top(page)).toContainText('指派跟进人：何嘉宁')
  // The ids are strings here but numbers in the bodies of the actions, and toEqual tells the two
  // apart.
  expect(await lastBody(page, '/getAppWorkDetails')).toEqual({ workId: '7002', eventId: '8002', serviceId: '561' })
  await tap(page, '返回')
  await tap(page, '返回')
  await onTop(page, '/pages/manager/home')
})

test('a tab keeps its filter until it is out of sight', async ({ page }) => {
  await openLists(page, people.steward)
  await button(page, '已办').click()
  await expect(cards(page)).toHaveCount(5)
  // The place is counted in widths of the strip: 0 is the first tab, 1 the second. Snapping has to
  // be off, or the browser would not let the strip rest between two tabs.
  const drawTo = (place: number) => top(page).locator('.strip').evaluate((strip, to) => {
    strip.style.scrollSnapType = 'none' // as under a finger
    strip.scrollTo({ left: to * strip.clientWidth, behavior: 'instant' })
  }, place)

  // At 0.7 the second tab is already the selected one, but almost a third of the first is still in
  // sight. So 已办 must still be pressed after drawing back, whereas the later jump to 全部 hides the
  // first tab completely and resets it to 待办.
  await drawTo(0.7)
  await expect(tab(page, '我创建的')).toHaveAttribute('aria-selected', 'true')
  await drawTo(0)
  await expect(button(page, '已办')).toHaveAttribute('aria-pressed', 'true')
  await tab(page, '全部').click()
  await tab(page, '我经办的').click()
  await expect(button(page, '待办')).toHaveAttribute('aria-pressed', 'true')
  await expect(cards(page)).toHaveCount(3)
})

test('detail and list both hear of an action that was left before its reply', async ({ page }) => {
  await openLists(page, people.steward)
  await button(page, '楼梯间').click()
  await tap(page, '完成')
  await top(page).getByRole('textbox').fill('已清理')
  // Keeps the reply back until the form has been left. The detail below the form must then show
  // the note, and the list below that must drop from three orders to two.
  const release = await hold(page, '/handleWork')
  await tap(page, '确认')
  await backKey(page)
  await onTop(page, `${area}/rectification_detail`)
  release()
  await expect(top(page).getByText('补充说明：已清理')).toBeVisible()
  await backKey(page)
  await expect(button(page, '待办(2)')).toBeVisible()
  await expect(cards(page)).toHaveCount(2)
})

test('an order goes from hand to hand until it is closed', async ({ page }) => {
  await openLists(page, people.steward)
  await act(page, '地砖', '派单')
  await tap(page, '确认')
  await expect(toast(page)).toHaveText('请选择责任人')
  await button(page, '责任人').click()
  // This first choice must not survive. After the filter and the search another person is picked,
  // and the row and the request hold that one alone.
  await person(page, '石磊').click()
  await tap(page, '全部')
  await tap(page, '维修工程师')
  await tap(page, '搜索')
  await top(page).getByRole('searchbox').fill('马')
  // Polled, because the request may go out a moment after the text is filled in. The role chosen
  // before must still be part of it.
  await expect.poll(() => lastBody(page, '/queryQualityCheckHandlePersonByQuestionType')).toEqual(
    { qualityCheckTypeCode: 'PAVING', serviceId: '561', tokenObj, pageNum: 1, pageSize: 20, roleCode: 'ROLE_2', fuzzyQuery: '马' })
  await person(page, '马大勇').click()
  await tap(page, '确认')
  await expect(button(page, '责任人 马大勇')).toBeVisible()
  // The second click must not send the order twice, which the single /sendWork body below proves.
  await button(page, '确认').dblclick()
  await expect(toast(page)).toHaveText('派单成功')
  await expect(button(page, '待办(2)')).toBeVisible()
  await expect(cards(page)).toHaveCount(2)
  expect(await bodies(page, '/sendWork')).toEqual([{ ...paving, description: '', nextHandleUserId: '9002', nextHandleUserName: '马大勇' }])

  // Signs in as the one who got the order. The server still holds the dispatch made above.
  await openLists(page, 'repairer')
  await button(page, '地砖').click()
  await tap(page, '完成')
  await expect(top(page).getByRole('heading', { name: '完成处理' })).toBeVisible()
  // Blanks alone count as an empty note.
  await top(page).getByRole('textbox').fill('  ')
  await tap(page, '确认')
  await expect(toast(page)).toHaveText('请填写备注')
  await top(page).getByRole('textbox').fill('已重铺。')
  // Speech is added behind the typed text and does not replace it, as the description in the body
  // shows.
  await tap(page, '语音输入')
  await addPhotos(page, 1)
  // The body expected below holds the address of the stored photo, which exists only once the
  // upload is done.
  await uploadsEnded(page)
  await tap(page, '确认')
  await expect(toast(page)).toHaveText('完成处理成功')
  await onTop(page, lists)
  expect(await bodies(page, '/handleWork')).toEqual([{ ...paving, description: '已重铺。已到现场核实情况。', picture: [aPhoto] }])

  // Takes an order that was reported as done through its last two steps: the confirmation, sent to
  // /confirmWork, and the verdict, sent to /checkWork. A failed check hands the order back to the
  // repairer, so 完成 has to come again before the next call.
  async function judge(verdict: string, note: string) {
    await openLists(page, people.steward)
    await act(page, '地砖', '确认完成')
    await confirmWith(page, '已复核', '确认完成成功')
    await act(page, '地砖', verdict)
    await confirmWith(page, note, `${verdict}成功`)
  }
  await judge('验收不通过', '还有一块松动')
  await openLists(page, 'repairer')
  await act(page, '地砖', '完成')
  await confirmWith(page, '已补好', '完成处理成功')
  await judge('验收通过', '合格')
  // The confirmation names the current user, while the check below does not.
  expect(await lastBody(page, '/confirmWork'))
    .toEqual({ ...paving, description: '已复核', judgeResult: 'PASS', currentUserId: '9001', currentUserName: '何嘉宁' })
  expect(await bodies(page, '/checkWork'))
    .toEqual([{ ...paving, description: '还有一块松动', judgeResult: 'RESTART' }, { ...paving, description: '合格', judgeResult: 'PASS' }])

  await tab(page, '全部').click()
  await button(page, /^已关闭/).click()
  await expect(card(page, '地砖').getByText('已关闭')).toHaveCSS('color', 'rgb(252, 80, 81)')
  await button(page, '地砖').click()
  // An array asks for exactly these entries in this order, newest first. From the end: repaired,
  // confirmed, failed the check, repaired again, confirmed, passed. The dispatch had an empty
  // description and adds no line.
  await expect(top(page).getByText(/^补充说明：/)).toHaveText([/合格/, /已复核/, /已补好/, /还有一块松动/, /已复核/, /已重铺/])
  await expect(top(page).getByRole('listitem').getByRole('button')).toHaveCount(1)
})

test('an action that fails or is refused keeps its form', async ({ page, context }) => {
  await openLists(page, people.steward)
  await act(page, '楼梯间', '转单')
  await choose(page, '责任人', '江伟')
  await top(page).getByRole('textbox').fill('请接手')
  // Offline, the request does not leave the browser, so nothing can have happened on the server.
  // The form stays open and the next tap sends without asking, which leaves one body in the
  // record.
  await context.setOffline(true)
  await tap(page, '确认')
  await expect(toast(page)).toHaveText('网络异常，请求失败')
  await context.setOffline(false)
  await tap(page, '确认')
  await expect(toast(page)).toHaveText('转单成功')
  expect(await bodies(page, '/changeWork'))
    .toEqual([{ ...paving, workId: 7002, description: '请接手', nextHandleUserId: '9003', nextHandleUserName: '江伟' }])

  await act(page, '地砖', '直接处理')
  // A refusal can come with code 200. The page has to show the message and keep the form, as the
  // next tap on 确认 relies on that.
  await answer(page, '/directProcessing', { code: 200, message: '该整改单已被处理' })
  await top(page).getByRole('textbox').fill('已压实')
  await tap(page, '确认')
  await expect(toast(page)).toHaveText('该整改单已被处理')
  // Here the request went out and its outcome is unknown, so the page returns to the list, where
  // the user can see whether the order was handled.
  await fail(page, '/directProcessing')
  await tap(page, '确认')
  await expect(toast(page)).toHaveText('没有收到回复，请先核对，以免重复')
  await act(page, '地砖', '直接处理') // the list shows that it is still to do, and the form has kept its text
  await tap(page, '确认')
  await expect(toast(page)).toHaveText('直接处理成功')
  expect(await lastBody(page, '/directProcessing')).toEqual({ ...paving, description: '已压实', tokenObj })

  // Once it has been processed directly, the order waits for confirmation. Turning it down there
  // goes to /confirmWork with RESTART, not to /checkWork.
  await act(page, '地砖', '重新整改')
  await confirmWith(page, '再补一次', '重新整改成功')
  expect(await bodies(page, '/confirmWork'))
    .toEqual([{ ...paving, description: '再补一次', judgeResult: 'RESTART', currentUserId: '9001', currentUserName: '何嘉宁' }])
})

test('a picker that is opened early waits for its list, and opens at what the row shows', async ({ page }) => {
  // Has to be set before the page opens, or the list could arrive before the tap.
  const release = await hold(page, '/CREATE')
  await open(page, `${area}/addRectification`, people.steward)
  await button(page, '问题程度').click()
  await expect(page.getByText('加载中...')).toBeVisible()
  await expect(top(page).getByRole('dialog')).toHaveCount(0)
  release()
  await expect(top(page).getByRole('dialog').getByRole('button', { name: '一般' })).toHaveAttribute('aria-pressed', 'true')
})

test('a problem is reported once, with marked photos', async ({ page }) => {
  // The first failure meets the opening of the page, the second the first tap on 问题类型. The pick
  // after that asks once more and succeeds.
  await fail(page, '/CREATE', 2)
  await open(page, `${area}/addRectification`, people.steward)
  await button(page, '处理人').click()
  await expect(toast(page)).toHaveText('请选择问题类型')
  await button(page, '问题类型').click()
  await expect(toast(page)).toHaveText('网络异常，请求失败')
  await pick(page, '问题类型', '秩序安全', '车辆乱停')
  await expect(button(page, '处理人')).toContainText('石磊')
  await pick(page, '问题类型', '环境卫生', '绿化缺株') // nobody is proposed for it
  await expect(button(page, '处理人')).toContainText('石磊')
  await tap(page, '提交')
  await expect(toast(page)).toHaveText('请输入具体地址')
  // The second type was asked about too, so the handler stayed because the reply proposed nobody,
  // not because the question was left out.
  expect(await lastBody(page, '/queryDefaultQualityCheckHandlePersonByQuestionType'))
    .toEqual({ serviceId: '561', tokenObj, qualityCheckTypeCode: 'GREENERY' })
  await button(page, '处理人').click()
  await person(page, '江伟').click()
  await tap(page, '确认')

  await top(page).getByLabel('具体地点').fill('北门花坛')
  await top(page).getByLabel('问题描述').fill('月季枯死两株')
  // The text has six characters, and 600 - 6 = 594.
  await expect(top(page).getByText('您还可以输入594字')).toBeVisible()
  // The address found for the position is written on the photos, so it has to be there before they
  // are added.
  await lastRequest(page, '/geocode/regeo')
  await addPhotos(page, 2)
  await uploadsEnded(page)
  expect(await lastBody(page, '/pictureUpload'))
    .toMatchObject({ user: '何嘉宁', project: '云杉里', address: '中心花园东侧', moduleName: 'QualityCheck', watermark: '1' })
  await top(page).getByRole('spinbutton').fill('3')
  await button(page, '来源').click()
  await tap(page, '确定')

  // When a reply has two messages, the inner one is the one to show, as it gives the reason.
  await answer(page, '/createWork', { code: 500, message: '创建失败', data: { message: '处理人已离职' } })
  await tap(page, '提交')
  await expect(toast(page)).toHaveText('处理人已离职')
  const release = await hold(page, '/createWork')
  await button(page, '提交').dblclick()
  release()
  await onTop(page, `${area}/submit_success`)
  // Two in all: the refused one and one from the double click. Their bodies are equal, so the
  // refusal changed nothing in the form.
  const orders = await bodies(page, '/createWork')
  expect(orders).toEqual(Array(2).fill({
    workTypeName: '绿化缺株', workType: 'GREENERY', degree: 'GENERAL', serviceId: '561', addr: '云杉里 北门花坛', description: '月季枯死两株',
    nextHandleUserId: '9003', nextHandleUserName: '江伟', timeLimit: 3, source: 'CITY',
    createUserId: '9001', createUserName: '何嘉宁', createUserClient: '2', picture: [aPhoto, aPhoto],
  }))
  // The photo is one of this page, whose lower left corner is white until the mark's dark band covers it.
  const stored = await sharp(await (await page.request.get(orders[1].picture[0])).body()).greyscale().flip().raw().toBuffer()
  // flip turns the image upside down, which makes the lower left pixel the first one, and
  // greyscale leaves one value for it. White would be 255, so a value below 180 means that the
  // band is there.
  expect(stored[0]).toBeLessThan(180)

  // The form below the success page is still filled in. Sending the same problem again needs a yes
  // first, and 继续新增 then empties the form.
  await backKey(page)
  await tap(page, '提交')
  await answerDialog(page, '再次提交')
  await tap(page, '继续新增')
  await expect(button(page, '问题类型')).toContainText('请选择分类')
  await pick(page, '问题类型', '秩序安全', '车辆乱停')
  await expect(button(page, '处理人')).toContainText('石磊')
  await top(page).getByLabel('具体地点').fill('南门')
  await top(page).getByLabel('问题描述').fill('占用消防通道')
  await fail(page, '/createWork')
  await tap(page, '提交')
  await expect(toast(page)).toHaveText('没有收到回复，请先核对，以免重复')
  await tap(page, '返回')
  await onTop(page, '/pages/manager/home')
  await openAbove(page, `${area}/addRectification`) // whoever has looked for it in vain finds it filled in
  await tap(page, '提交')
  await answerDialog(page, '再次提交')
  await tap(page, '返回首页')
  await onTop(page, '/pages/manager/home')
  await openAbove(page, `${area}/addRectification`)
  await expect(button(page, '问题类型'), 'neither order is left as a draft').toContainText('请选择分类')
  await tap(page, '返回')
  await onTop(page, '/pages/manager/home')
  await openAbove(page, lists)
  await tab(page, '我创建的').click()
  // One was there from the start and three were created: the one from the double click and the two
  // sent after the question. The refused attempt and the one without a reply add none.
  await expect(button(page, '待整改(4)')).toBeVisible()
})

test('a search is narrowed by its panels, and what it finds can be acted on', async ({ page }) => {
  await openLists(page, people.steward)
  await tab(page, '全部').click()
  await tap(page, '搜索')
  await top(page).getByRole('searchbox').fill('地砖')
  await tap(page, '搜索')
  await expect(cards(page)).toHaveCount(1)
  await tap(page, '问题分类')
  await person(page, '工程维护').click()
  await person(page, '路面破损').click()
  // A second tap on the category drops the type chosen under it, so the type has to be picked
  // again.
  await person(page, '工程维护').click()
  await expect(person(page, '路面破损')).not.toBeChecked()
  await person(page, '路面破损').click()
  await tap(page, '确定')
  await expect(top(page).getByRole('dialog')).toHaveCount(0)
  await tap(page, '问题来源')
  await person(page, '项目自检').click()
  await tap(page, '确定')
  await expect(top(page).getByText('暂无搜索数据')).toBeVisible()
  // The range was not touched, but both of its ends are sent all the same, as plain days.
  const aDay = expect.stringMatching(/^\d{4}-\d\d-\d\d$/)
  expect(await lastBody(page, '/getWorks')).toEqual({
    ...asker, queryType: 'ALL', startTime: aDay, endTime: aDay, fuzzyQuery: '地砖', sourceCode: 'PROJECT', workType: 'PAVING', pageNum: 1, pageSize: 5,
  })
  expect((await sent(page, 'statistics')).at(-1))
    .toMatchObject({ event: 'Um_Event_SearchSuc', fields: { Um_Key_SearchKeyword: '地砖', Um_key_SearchRecommend: '搜索无结果' } })
  // A panel's button shows the choice made in it. 重置 takes the source back, closes the panel and
  // searches again without a tap on 确定.
  await tap(page, '项目自检')
  await tap(page, '重置')
  await expect(cards(page)).toHaveCount(1)
  await expect(top(page).getByRole('dialog')).toHaveCount(0)

  const year = new Date().getFullYear()
  await button(page, /^\d{4}\./).click()
  // Years are counted from today so that the test does not age. This end lies before the start and
  // is refused, and the picker stays open for the next taps.
  await tap(page, `${year - 2}年`)
  await tap(page, '确定')
  await expect(toast(page)).toHaveText('结束时间不得小于开始时间')
  await tap(page, `${year - 1}年`)
  await tap(page, `${year + 1}年`)
  await tap(page, '确定')
  await expect.poll(async () => (await lastBody(page, '/getWorks')).endTime).toMatch(`${year + 1}-`)

  await act(page, '地砖', '派单')
  await choose(page, '责任人', '马大勇')
  await tap(page, '确认')
  await expect(toast(page)).toHaveText('派单成功')
  await expect(card(page, '地砖')).toContainText('整改中')
  // The list that is loaded again after the action must keep the chosen range and not fall back to
  // the default one.
  expect((await lastBody(page, '/getWorks')).endTime).toMatch(`${year + 1}-`)
})

test('a search that was left open overnight finds the new day\'s orders', async ({ page }) => {
  await page.clock.setFixedTime('2030-03-04T22:00:00+08:00')
  await open(page, `${area}/quality_search_page`, people.steward)
  await expect(button(page, '2030.03.04')).toBeVisible()
  // Puts another page on top, so that 返回 brings the search back into view. That is when it has to
  // notice the new day, move its end and ask once more.
  await openAbove(page, '/pages/common/select_person')
  await page.clock.setFixedTime('2030-03-05T08:00:00+08:00')
  await tap(page, '返回')
  await expect(button(page, '2030.03.05')).toBeVisible()
  await expect.poll(async () => (await bodies(page, '/getWorks')).map(({ endTime }) => endTime)).toEqual(['2030-03-04', '2030-03-05'])
})

test('results go on with their own range after a visit to a detail', async ({ page }) => {
  // Five copies fill a whole page, which makes the list expect another one and ask for it at its
  // end.
  await changeReply(page, '/getWorks', reply => ({ ...reply, data: Array(5).fill(reply.data[0]) }))
  await open(page, `${area}/quality_search_page`, people.steward)
  const nextYear = new Date().getFullYear() + 1
  await button(page, /^\d{4}\./).click()
  await tap(page, `${nextYear}年`)
  await tap(page, '确定')
  await cards(page).first().getByRole('button').first().click()
  await onTop(page, `${area}/rectification_detail`)
  await tap(page, '返回')
  await onTop(page, `${area}/quality_search_page`)
  await scrollToEnd(page)
  await expect.poll(() => lastBody(page, '/getWorks')).toMatchObject({ pageNum: 2, endTime: expect.stringMatching(`^${nextYear}-`) })
})

test('an order is split into work orders', async ({ page }) => {
  const splitPath = '/dispatchWorkOther'
  const form = `${area}/assign_page?params=${JSON.stringify({ workId: 7001, eventId: 8001, serviceId: '561' })}`
  await open(page, `${area}/rectification_detail?workId=7001&eventId=8001`, people.steward)
  // Opened above the detail, because a successful split returns there and the new work orders are
  // looked for on it.
  await openAbove(page, form)
  await tap(page, '提交')
  await expect(toast(page)).toHaveText('请选择工单类型')
  await pick(page, '工单类型', '给排水', '下水堵塞')
  // Confirms the picker as it opens, which gives tomorrow from 08:00 to 09:00.
  await pick(page, '预约上门时间')
  // A repair inside a home takes one handler, so the second name replaces the first and staffId is
  // '9002' alone.
  await choose(page, '处理人', '江伟', '马大勇')
  expect(await queryOf(page, '/queryPeopleStaffList')).toEqual({ ...staff, startNum: '0', pageSize: '20', position_cd: '-1', name: '' })

  // The form starts with one work order. Four taps bring it to five and the fifth tap is refused.
  for (let rows = 1; rows <= 5; rows++) await tap(page, '添加工单')
  await expect(toast(page)).toHaveText('最多只能添加5条工单')
  await top(page).getByRole('textbox').last().fill('夜间施工')
  // Three deletions of the second row leave the first and the last, so the note typed into the
  // last must now be in the second.
  for (let rows = 5; rows > 2; rows--) await tap(page, '删除工单2')
  async function pickInSecond(row: string, ...options: string[]) {
    await button(page, row).last().click()
    for (const name of [...options, '确定']) await tap(page, name)
  }
  await pickInSecond('诉求类型', '公区维修')
  await pickInSecond('工单类型', '土建', '路面')
  await tap(page, '提交')
  await expect(toast(page)).toHaveText('请选择处理人')
  // Repairs in public areas take several handlers. Each tap adds one and a second tap on the same
  // name removes it, so two of the three remain, in the order of choice.
  await choose(page, '处理人', '石磊', '方敏', '江伟', '方敏')
  // Two days on, the visit set for tomorrow is over. The clock has to be put back afterwards, or
  // the next attempts would be refused as well.
  await page.clock.setFixedTime(Date.now() + 2 * 86_400_000)
  await tapIsRefused(page, '提交', '预约上门时间已过，请重新选择')
  await page.clock.setFixedTime(new Date())

  await fail(page, splitPath)
  await tap(page, '提交')
  await expect(toast(page)).toHaveText('没有收到回复，请先核对，以免重复')
  await tap(page, '返回')
  await openAbove(page, form)
  const release = await hold(page, splitPath)
  await tap(page, '提交')
  await answerDialog(page, '再次提交') // the first may have made the same work orders
  // While the reply is held back the form must not react, so the click runs into its timeout of
  // one second.
  await expect(button(page, '处理人').first().click({ timeout: 1000 })).rejects.toThrow()
  release()
  await expect(toast(page)).toHaveText('分派成功')
  await expect(button(page, '待处理')).toHaveText([/户内维修/, /公区维修/])

  // Skips the first request, which is the one that failed. The work orders travel as JSON text
  // inside one query field, so they are parsed before being compared.
  const [, { query: { allParam, ...fields } }] = await received(page, splitPath)
  expect(fields).toEqual({ work_id: '7001', ...staff })
  const usual = { emergencyDegree: '1', emergencyDegreeName: '非常紧急', responsibleParty: '1', responsiblePartyName: '物业' }
  expect(JSON.parse(allParam)).toEqual([{
    ...usual, workTypeName: '给排水', workType: '101', workTypeIdName: '下水堵塞', workTypeId: '10102', note: '', staffId: '9002', staffName: '马大勇',
    bulType: '1', bulTypeName: '户内维修', needVisit: '1', needVisitName: '是',
    serviceDate: new Date(Date.now() + 86_400_000).toLocaleDateString('sv'), serviceTimeB: '08:00', serviceTimeE: '09:00',
  }, {
    ...usual, workTypeName: '土建', workType: '202', workTypeIdName: '路面', workTypeId: '20201', note: '夜间施工', staffId: '9004,9003', staffName: '石磊,江伟',
    bulType: '2', bulTypeName: '公区维修', needVisit: '2', needVisitName: '否', serviceDate: '', serviceTimeB: '', serviceTimeE: '',
  }])
  // Follows the split as a separate request, hence the poll. The count is that of the work orders
  // just made.
  await expect.poll(() => bodies(page, '/assignWork')).toEqual([{ workId: 7001, serviceId: '561', count: 2 }])
})
