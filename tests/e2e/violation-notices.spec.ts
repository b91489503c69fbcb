/*
 * Takes a violation notice through its whole life, between the inspectors who draft it and the
 * managers who decide on it, and then checks paging and sorting of the lists. Drafting happens in
 * an older web page inside a frame, reached by an address that carries the chosen records or the
 * notice. The pages of both roles are stacked on each other, so going back returns to a list that
 * has to show the new state. The recorded requests confirm at the end what the screens suggested.
 */
import type { Page } from '@playwright/test'
import {
  bodies, button, control, expect, fail, inside, lastRequest, onTop, open, openAbove, people, pretend, queryOnTop, received, sent, tap, test,
  toast, top,
} from './app'

const inspectors = '/page_decoration/decorate_rectification'
const managers = '/page_decoration/decorate_violation'
const records = '/page_decoration/patrol_record1?serv_code=561102&declare_id=7561102'
const staff = { service_id: '561', tokenObj: '***#21' }
const RED = 'rgb(252, 80, 81)'

const notice = (page: Page) => button(page, '1幢1单元102')
const tick = (page: Page, name: string) => top(page).getByRole('checkbox', { name })
/**
 * Gives the part of the framed address after '/older-web', decoded so that commas and signs can be
 * compared as written.
 */
const outsideAddress = async (page: Page) => decodeURIComponent((await queryOnTop(page)).url.split('/older-web')[1])
const sendNotice = (page: Page) => inside(page).getByRole('button', { name: '发送通知函' }).click()

test('a notice is drafted from the ticked records, rejected, sent again and passed', async ({ page }) => {
  await open(page, inspectors, people.steward)
  await tap(page, '发起通知函')
  expect(await outsideAddress(page)).toBe('/selectProperty')
  await tap(page, '关闭')
  await openAbove(page, records)
  // All three records are ticked at first, so this click clears them and drafting is refused until
  // some are chosen.
  await tick(page, '全选 已选3条').click()
  await tap(page, '拟定通知函')
  await expect(toast(page)).toHaveText('请至少选择1条巡查记录')
  await tick(page, '午休时段').click()
  await tick(page, '承重墙').click()
  await tap(page, '拟定通知函')
  expect(await outsideAddress(page)).toBe('/draftingNotice?patrolidlist=3,1&serv_code=561102&declare_id=7561102')
  await sendNotice(page)
  await tap(page, '返回')
  await expect(notice(page)).toContainText('待确定')

  // Replacing '102' by '201' changes both the `serv_code` and the `declare_id`, which gives the
  // records of another flat with its own count.
  for (const [address, count] of [[records, '已选2条'], [records.replaceAll('102', '201'), '已选1条']]) {
    await openAbove(page, address)
    await expect(tick(page, '全选')).toContainText(count)
    await tap(page, '返回')
  }

  await openAbove(page, managers)
  await expect(top(page).getByRole('tab', { name: '待审核' })).toHaveText('待审核1')
  await notice(page).click()
  await expect(top(page)).toContainText(/发现您在1幢1单元102房进行.*午休时段.*承重墙/s)
  await tap(page, '不通过')
  await top(page).getByRole('textbox').fill('期限太短，')
  await pretend(page, { nextSpeech: '请改为十五天' })
  await tap(page, '语音输入')
  // Five typed characters and six spoken ones, punctuation included.
  await expect(top(page).getByText('11/100')).toBeVisible()
  await fail(page, '/decideNotice')
  await tap(page, '提交')
  await expect(toast(page)).toHaveText('没有收到回复，请先核对，以免重复')
  await onTop(page, managers)
  await notice(page).click() // it waits still
  // The reason isn't typed again: the text survived the failed attempt, as the rejected notice
  // shows further down.
  await tap(page, '不通过')
  await tap(page, '提交')
  await expect(toast(page)).toHaveText('提交成功')
  await expect(top(page).getByText('暂无数据～')).toBeVisible()
  await top(page).getByRole('tab', { name: '已审核' }).click()
  await expect(notice(page).getByText('已驳回')).toHaveCSS('color', RED)
  await notice(page).click()
  await expect(top(page).getByText('驳回原因：期限太短，请改为十五天')).toBeVisible()
  await expect(button(page, '通过')).toHaveCount(0)
  // Back from the detail to the managers' list, then to the inspectors' list beneath it.
  await tap(page, '返回')
  await tap(page, '返回')

  await expect(notice(page).getByText('期限太短')).toHaveCSS('color', RED)
  await notice(page).click()
  // The id is read from the decision that was sent, because it isn't known before the notice is
  // drafted.
  const { notice_id } = (await lastRequest(page, '/decideNotice')).body
  expect(await outsideAddress(page)).toBe(`/draftingNotice?notice_id=${notice_id}&serv_code=561102&flag=2`)
  await sendNotice(page)
  await expect(notice(page)).toContainText('待确定')

  await openAbove(page, managers)
  await notice(page).click()
  await tap(page, '通过')
  await tap(page, '确定')
  await onTop(page, managers)
  await tap(page, '返回')
  // The filter waits until the list shows the notice as passed. Before that, the click would open
  // it in another state.
  await notice(page).filter({ hasText: '已确定' }).click()
  const [{ url }] = await sent(page, 'openOutside')
  expect(await (await page.request.get(String(url))).text()).toMatch(/^%PDF/)

  const named = { ...staff, notice_id, serv_code: '561102' }
  expect((await bodies(page, '/decideNotice')).slice(-2))
    .toEqual([{ ...named, audit_result: '2', refuse_content: '期限太短，请改为十五天' }, { ...named, audit_result: '1', refuse_content: '' }])
  // The detail was opened four times: waiting, waiting still after the failure, already decided,
  // and waiting again after it was redrafted.
  expect(await bodies(page, '/queryReviewedDetail')).toEqual(['0', '0', '1', '0'].map(reviewed_flag => ({ ...named, reviewed_flag })))
})

test('a page of notices that fails is asked for again', async ({ page }) => {
  await control(page, 'violation/add', { count: 23 })
  // In a low window the later pages wait for scrolling, so the failure can be set after the first
  // ten have come.
  await page.setViewportSize({ width: 375, height: 500 })
  await open(page, managers, people.steward)
  await expect(notice(page)).toHaveCount(10)
  await fail(page, '/queryToBeReviewedList')
  await notice(page).last().scrollIntoViewIfNeeded()
  await tap(page, '请求失败，点击重新加载')
  await notice(page).nth(19).scrollIntoViewIfNeeded()
  await expect(notice(page)).toHaveCount(23)
  await expect(top(page).getByText('-没有更多了-')).toBeAttached()
  // The failed page is asked for again from the same start, 10, so nothing is skipped or doubled.
  // The last request, from 20, brings the remaining three.
  expect(await bodies(page, '/queryToBeReviewedList')).toEqual(['0', '10', '10', '20'].map(startNum => ({ ...staff, startNum, pageSize: '10' }))) // a form has only texts
})

test('notices are ordered by the server and searched on the phone', async ({ page }) => {
  await open(page, inspectors, people.steward)
  const rows = button(page, '2幢')
  // The clicks go from ascending to descending and back to no order. The last two have the same
  // first row, so the rows alone can't tell them apart and the queries below have to.
  for (const first of ['201', '101', '101']) {
    await button(page, '按日期').click()
    await expect(rows.first()).toContainText(`2幢1单元${first}`)
  }
  await top(page).getByRole('searchbox').fill('201')
  // A list with one pattern demands exactly one row.
  await expect(rows).toHaveText([/已确定/])
  // Four queries with an empty `serv_name`: the opening and three clicks. The search added none,
  // so it worked on the rows already loaded.
  await expect.poll(async () => (await received(page, '/queryViolationNoticeList')).map(one => one.query))
    .toEqual(['', 'asc', 'desc', ''].map(order_by => ({ ...staff, audit_status: '', order_by, serv_name: '' })))
})
