/*
 * Drives the staff's service notes through a browser: writing, marking, changing, deleting, paging
 * and searching. The tests arrange the server's behaviour first, by holding, failing or replacing
 * a reply, and then act on the topmost page. Most end by comparing what the server received with
 * what the screen showed. An arrangement has to stand before the step that sends the request, or
 * the request slips past it. Rows are found by the same locator on the list and on its search
 * page, because both are looked up inside the page on top.
 */
import type { Locator, Page } from '@playwright/test'
import {
  answer, bodies, button, control, expect, fail, hold, onTop, open, openAbove, people, pretend, queryOf, received, sent, tap, test, toast, top,
} from './app'
import { pick, staff } from './staff-forms'

/**
 * Kept without a leading slash: opening adds one, and the search page's route is this one with
 * `_search` behind it.
 */
const list = 'page_service_note/service_note'
/**
 * The expected query for the first page of the unfiltered list. The search test reuses it and
 * overrides `serv_name` alone, so a search must also start at 0 with 20 rows.
 */
const asked = { ...staff, token: '***', reqType: 'querymemoList', serv_name: '', startNum: '0', pageSize: '20' }
const rows = (page: Page) => top(page).locator('.note-cell')
/**
 * In the form that the browser computes, since `toHaveCSS` compares computed values.
 */
const grey = 'rgb(194, 194, 194)'

/**
 * Playwright's touchscreen can tap but not drag, so the finger is sent by way of the DevTools
 * protocol. It goes down 30 px below the row's upper edge and moves from x 300 to 180, which is
 * 120 px to the left.
 */
async function swipeLeft(page: Page, row: Locator) {
  const screen = await page.context().newCDPSession(page)
  const y = (await row.boundingBox())!.y + 30
  for (const [type, x] of [['touchStart', 300], ['touchMove', 260], ['touchMove', 180]] as const)
    await screen.send('Input.dispatchTouchEvent', { type, touchPoints: [{ x, y }] })
  // The protocol wants an empty list of points at the end of a touch.
  await screen.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
}

/**
 * Waiting for the question first makes a missing question fail here, and not as a button that
 * can't be found.
 */
async function answerQuestion(page: Page, name: string) {
  await expect(top(page)).toContainText('确定要删除此标签吗')
  await tap(page, name)
}

test('the house picker says that its houses are on their way or have failed, and asks again', async ({ page }) => {
  const release = await hold(page, '/steward/handbook')
  // Together with the hold, this first keeps the picker loading and then, on release, lets the
  // same request fail. The retry below gets a proper reply.
  await fail(page, '/steward/handbook')
  await open(page, '/page_service_note/add_note', people.steward)
  await button(page, '关联房产').click()
  await expect(top(page).getByRole('dialog')).toContainText('加载中')
  release()
  await button(page, '点击重试').click()
  await top(page).getByRole('searchbox').fill('9幢3')
  await expect(button(page, '301室')).toBeVisible()
  // A search without a match has its own text, apart from the one for a failed request.
  await top(page).getByRole('searchbox').fill('没有的房子')
  await expect(top(page).getByRole('dialog')).toContainText('暂无数据～')
})

test('a note is written, marked and changed', async ({ page }) => {
  // The dates picked below lie after this moment: 16 May at 10:00 is the next morning. Fixing the
  // time leaves the timers running.
  await page.clock.setFixedTime(new Date('2030-05-15T08:20+08:00'))
  await open(page, '/pages/manager/home', people.steward)
  await tap(page, '服务便签')
  await expect(top(page)).toContainText('暂无数据，点击“+”添加便签吧～')
  expect(await queryOf(page, '/querymemoList')).toEqual(asked)

  await tap(page, '添加便签')
  await expect(button(page, '保存')).toHaveCSS('background-color', grey)
  await button(page, '关联房产').click()
  await top(page).getByRole('searchbox').fill('9幢3')
  await button(page, '301室').click()
  await tap(page, '确认')
  // One request, with an empty house name, although "9幢3" was typed: the picker has loaded its
  // houses once and filters them by itself.
  expect(await bodies(page, '/steward/handbook')).toEqual([{ token: '***#21', service_id: '561', method: 'stewardQueryList', type: 1, hourse_name: '' }])
  // The grey button still takes a tap and answers with what is missing. The house is chosen by
  // now, so it names the completion time.
  await tap(page, '保存')
  await expect(toast(page)).toHaveText('请选择完成时间')
  await pick(page, '完成时间', '2030-05-16', '10:00')
  await expect(button(page, '保存')).not.toHaveCSS('background-color', grey)
  await top(page).getByRole('textbox').fill('送钥匙，')
  // Has to be set before the tap on the speech button. What is spoken is added behind the typed
  // text, so the note becomes "送钥匙，先打电话".
  await pretend(page, { nextSpeech: '先打电话' })
  await tap(page, '语音输入')

  // The server may have stored a note whose reply was lost, so the next save must ask before it
  // sends the same again.
  await fail(page, '/saveServiceNote')
  await tap(page, '保存')
  await expect(toast(page)).toHaveText('没有收到回复，请先核对，以免重复')
  // Held so that the second click of the double click falls while the request is still under way.
  // It must not send a further note.
  const release = await hold(page, '/saveServiceNote')
  await tap(page, '保存')
  await page.getByRole('button', { name: '再次提交' }).dblclick()
  release()
  await onTop(page, list)
  await expect(rows(page)).toHaveText(['云杉里9幢301室送钥匙，先打电话2030-05-16 10:00'])

  await rows(page).click()
  // An opened note is shown as plain text; it gets its input field with the edit button.
  await expect(top(page).getByRole('textbox')).toHaveCount(0)
  await tap(page, '标记')
  await expect(button(page, '标记')).toHaveCSS('color', 'rgb(196, 70, 0)')
  await tap(page, '编辑')
  await pick(page, '完成时间', '11:00')
  await tap(page, '保存')
  await expect(button(page, '编辑')).toBeVisible()
  // Keeps the list's new request waiting, so the row tapped next still stems from the old reply.
  // The note opened from it must nevertheless show 11:00 and not 10:00.
  const renew = await hold(page, '/querymemoList')
  await tap(page, '返回')
  await rows(page).click() // before the list has come anew
  await expect(top(page)).toContainText('2030-05-16 11:00')
  await tap(page, '返回')
  renew()
  await expect(rows(page)).toContainText('2030-05-16 11:00')
  await expect(rows(page).getByAltText('已标记')).toBeVisible()

  const note = { ...staff, serv_name: '云杉里9幢301室', finish_time: '2030-05-16 10:00', note: '送钥匙，先打电话', is_flag: 0 }
  const marked = { ...note, memo_id: expect.any(Number), is_flag: 1 }
  // In the order sent: the save whose reply was lost, its confirmed repetition, the marking and
  // the change of time. The marking sends the whole note with its id, and the later change must
  // keep `is_flag` at 1.
  expect(await bodies(page, '/saveServiceNote')).toEqual([note, note, marked, { ...marked, finish_time: '2030-05-16 11:00' }])
})

test('a note that the end of the sign-in cuts short is there again', async ({ page }) => {
  const add = '/page_service_note/add_note'
  await open(page, add, people.steward)
  // Without options the picker's preselected time is taken.
  await pick(page, '完成时间')
  await button(page, '关联房产').click()
  await top(page).getByRole('searchbox').fill('9幢3')
  await button(page, '301室').click()
  await tap(page, '确认')
  await top(page).getByRole('textbox').fill('送钥匙')
  // The code that ends the sign-in; the form gives way to the login page before the note is
  // stored.
  await answer(page, '/saveServiceNote', { code: 9900 })
  await tap(page, '保存')
  await top(page).getByRole('textbox', { name: '账号' }).fill(people.steward)
  await top(page).getByRole('textbox', { name: '密码' }).fill('Heling#2024')
  await tap(page, '登录')
  await onTop(page, '/pages/manager/home')
  await openAbove(page, add)
  await expect(top(page).getByRole('textbox')).toHaveValue('送钥匙')
  // Nothing is picked again. As the form refuses a note without a completion time, the success
  // shows that the time has come back with the text.
  await tap(page, '保存')
  await expect(toast(page)).toHaveText('保存成功')
})

test('a row goes only when the server has deleted its note', async ({ page }) => {
  await control(page, 'notes/add', { count: 2 })
  await open(page, `/${list}`, people.steward)
  // Whatever the answer and the server's reply, the list must be on top again afterwards with its
  // row closed. The ratio of 0.1 tolerates a sliver of the delete button at the edge.
  async function deleteFirst(reply: string) {
    await swipeLeft(page, rows(page).first())
    await button(page, '删除便签').first().click()
    await answerQuestion(page, reply)
    await onTop(page, list)
    await expect(button(page, '删除便签').first()).not.toBeInViewport({ ratio: 0.1 })
  }
  await deleteFirst('取消')
  // A refusal by the server: both rows must stay, and its own message is shown.
  await answer(page, '/deleteServiceNote', { status: 'f', msg: '请稍后再试' })
  await deleteFirst('确定')
  await expect(toast(page)).toHaveText('请稍后再试')
  await expect(rows(page)).toHaveCount(2)
  await deleteFirst('确定')
  // An array asks for exactly as many rows as it has entries, so this also checks that one of the
  // two is gone.
  await expect(rows(page)).toHaveText([/回访卫生间/])
  // Two requests for three attempts: the cancelled one sent nothing, the refused and the
  // successful one did.
  expect(await bodies(page, '/deleteServiceNote')).toEqual(Array(2).fill({ ...staff, memo_id: expect.any(Number) }))

  // By way of the search, so that the list below it has to hear of it too.
  await tap(page, '搜索')
  await top(page).getByRole('searchbox').fill('云杉里')
  await rows(page).click()
  await tap(page, '删除')
  await answerQuestion(page, '确定')
  await onTop(page, `${list}_search`)
  await expect(top(page)).toContainText('暂无数据～')
  await tap(page, '返回')
  await expect(top(page)).toContainText('添加便签吧')
})

test('scrolling brings all notes and the title; the search finds them by their house', async ({ page }) => {
  // More than one page of 20, so the second request brings the last 5.
  await control(page, 'notes/add', { count: 25 })
  const release = await hold(page, '/querymemoList')
  await open(page, `/${list}`, people.steward)
  await expect(top(page).getByText('加载中')).toBeVisible()
  // Compared before and after the rows arrive, so that the sheet doesn't jump when the loading
  // text gives way.
  const sheetTop = async () => (await top(page).locator('.sheet').boundingBox())!.y
  const whileLoading = await sheetTop()
  release()
  const title = top(page).getByRole('heading', { level: 1 })
  await expect(rows(page)).toHaveCount(20)
  expect(await sheetTop()).toBe(whileLoading)
  // The title is missing while the list stands at its top, and appears once it has been scrolled.
  await expect(title).toHaveCount(0)
  await rows(page).last().scrollIntoViewIfNeeded()
  await expect(rows(page)).toHaveCount(25)
  await expect(title).toHaveText('服务便签')
  expect((await received(page, '/querymemoList')).map(one => one.query.startNum)).toEqual(['0', '20'])

  const house = await rows(page).first().locator('b').textContent() ?? ''
  await tap(page, '搜索')
  // Without a search word the search page shows no notes.
  await expect(top(page)).toContainText('暂无数据～')
  await top(page).getByRole('searchbox').fill(house)
  await expect(rows(page).first()).toContainText(house)
  // The line above waits for the new rows; this one makes sure that no row of another house is
  // among them.
  await expect(rows(page).filter({ hasNotText: house })).toHaveCount(0)
  expect(await queryOf(page, '/querymemoList')).toEqual({ ...asked, serv_name: house })
  await top(page).getByRole('searchbox').fill('别墅')
  await expect(top(page)).toContainText('暂无数据～')
  // `toMatchObject` ignores further fields but not further entries, so each of the two searches
  // has to be reported exactly once.
  expect((await sent(page, 'statistics')).filter(one => one.event === 'Um_Event_SearchSuc').map(one => one.fields)).toMatchObject([
    { Um_Key_SearchKeyword: house, Um_Key_SearchPortal: '服务便签', Um_key_SearchRecommend: '搜索有结果' },
    { Um_Key_SearchKeyword: '别墅', Um_key_SearchRecommend: '搜索无结果' },
  ])
  await tap(page, '取消')
  // Back on the list there are its first 20 again, not the 25 that scrolling had gathered.
  await expect(rows(page)).toHaveCount(20)
})
