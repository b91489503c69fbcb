/*
 * Follows a resident's requests from the list through acceptance to rating. Tests tap through the
 * pages as the resident does, while move changes an order's state on the server, as the staff
 * would. The detail and rating pages lead back to the list, which must then show the new state
 * without being asked. Several tests interrupt a submission by a failure, a lost reply or a held
 * one, and check that nothing is sent twice. A disturbance has to be booked before the tap it
 * should affect.
 */
import type { Page } from '@playwright/test'
import { answer, answerDialog, backKey, bodies, button, control, cutReply, expect, fail, hold, lastRequest, open, sent, tab, test, toast, top } from './app'

const resident = '13800000001'

/** Moves a repair on as the staff would; the newest one without a number. */
const move = (page: Page, status: string, event_id = '') => control(page, 'repair/next', { status, event_id })

const evaluations = '/web-cust/mobile/cust/workevent/exitScoreList'
const growth = '/web-cust/mobile/queryIntegrationAndGrowthValue'
const points = '/riru-dare/crmeb/visit/addPoints'

test('the list of requests filters by state and kind, and goes on while one scrolls', async ({ page }) => {
  await open(page, '/page_myService/myService', resident)
  // A row is counted by its text starting with a date, so headings and filters don't add to the
  // number.
  const rows = top(page).getByText(/^\d{4}-\d\d-\d\d/)
  await expect(button(page, '报事报修 待派单')).toBeVisible()
  await expect(rows).toHaveCount(10)
  // Rows come in tens; bringing the tenth into view is what requests the next ten.
  await rows.last().scrollIntoViewIfNeeded()
  await expect(rows).toHaveCount(20)

  await tab(page, '待评价').click()
  await expect(rows).toHaveCount(1)
  await button(page, '全部诉求').click()
  // Going back closes the choice of kinds and not the page, so the filter can be opened again
  // right away.
  await page.goBack()
  await expect(button(page, '访客预约 2')).toBeHidden()
  await button(page, '全部诉求').click()
  await button(page, '访客预约 2').click()
  // Choosing a kind resets the state filter, which stood at 待评价 until now.
  await expect(tab(page, '全部')).toHaveAttribute('aria-selected', 'true')
  await expect(rows).toHaveCount(2)
  await tab(page, '处理中').click()
  await expect(top(page).getByText('暂无数据～')).toBeVisible()

  // The filter button now carries the chosen kind's name, which also occurs further down the page,
  // so the first match is taken.
  await button(page, '访客预约').first().click()
  await button(page, /^报事报修 \d+$/).click()
  const asked = { service_id: 561, startNum: 0, pageSize: 10, tokenObj: '***#21' }
  expect((await lastRequest(page, '/workEventQueryList')).body).toEqual({ ...asked, handleType: '', event_type: 1 })
  // Takes the first request, since scrolling sent later ones with another start. The key is
  // spelled tpye in the request and has to stay so here.
  expect((await bodies(page, '/custAllDemand'))[0]).toEqual({ ...asked, tpye: 'all' })
  // For visitors the state is left out of the query altogether, whereas the repairs above send it
  // as an empty string.
  expect((await lastRequest(page, '/visitorBespeakCust')).query).not.toHaveProperty('handleType')
})

test('a resident follows a repair, accepts it and rates it', async ({ page }) => {
  await open(page, '/page_myService/myService', resident)
  // Changed on the server after the list was loaded; opening the other tab fetches the rows again
  // and so brings the new state.
  await move(page, '待验收')
  await tab(page, '处理中').click()
  await button(page, '厨房水槽').click()
  await expect(top(page).getByRole('heading', { name: '进度追踪' })).toBeVisible()
  await expect(top(page).getByRole('listitem').first()).toContainText('处理完成，请您验收')
  await button(page, '确认验收').click()
  await expect(toast(page)).toHaveText('验收成功')

  await button(page, '待评价 厨房水槽').click()
  await expect(top(page).getByRole('heading', { name: '服务评价' })).toBeVisible()
  // Three stars offer a different set of remarks from five. The remark picked here has to
  // disappear from the rating once the stars change.
  await top(page).getByRole('radio').nth(2).click()
  const fontOf = (tag: string) => page.locator(tag).evaluate(element => getComputedStyle(element).fontFamily)
  expect(await fontOf('body')).toBe(await fontOf('html')) // the kit's stars bring one of their own along
  await button(page, '基本解决').click()
  await top(page).getByRole('radio').nth(4).click()
  await button(page, '技术专业').click()
  await button(page, '准时上门').click()
  await top(page).getByRole('textbox').fill('换得很快')
  await button(page, '提交评价').click()
  await expect(toast(page)).toHaveText('任务完成！获得10禾豆')
  await expect(button(page, '已完成 厨房水槽')).toBeVisible()

  const { query } = await lastRequest(page, '/custCheckBatchPass')
  // Just the final choice is sent: 5 stars, with the remarks in the order they were tapped, 501
  // before 500. Nothing remains of the three stars and their remark.
  expect(JSON.parse(query.pjData)).toMatchObject([{
    event_channel: '8', evaluate_score: 5, evaluate_item: '501,500', evaluate_item_name: '5星-技术专业-维修,5星-准时上门-维修', note: '换得很快',
  }])
})

test('a repair with an open charge is not accepted here, and its handler can be called', async ({ page }) => {
  await open(page, '/page_myService/myService', resident)
  await button(page, '入户门锁舌卡顿').click()
  await button(page, '确认验收').click()
  // The open charge of 120 blocks the acceptance, and the order stays on show.
  await expect(toast(page)).toHaveText('暂不支持，请移步zorApp进行操作')
  await expect(top(page).getByText('¥120')).toBeVisible()

  await button(page, '拨打').click()
  expect(await sent(page, 'openOutside')).toEqual([{ kind: 'openOutside', url: 'tel:13900000002' }])
})

test('a rating waits for the order, and is answered once it is stored', async ({ page }) => {
  await open(page, '/page_myService/myService', resident)
  await fail(page, evaluations)
  await button(page, '阳台推拉门').click()
  await expect(toast(page)).toHaveText('网络异常，请求失败')
  // Without the list of things to rate there is nothing to submit, so the button stays away until
  // the retry succeeds.
  await expect(button(page, '提交评价')).toBeHidden()
  await button(page, '点击重试').click()
  await top(page).getByRole('textbox').fill('谢谢')

  // These two requests concern the reward after a rating. Their failure must not make the stored
  // rating look failed: the toast merely says 评价成功 and mentions no points.
  for (const path of [growth, points]) await fail(page, path)
  await button(page, '提交评价').click()
  await expect(toast(page)).toHaveText('评价成功')
  await expect(button(page, '已完成 阳台推拉门')).toBeVisible()
})

test('an order whose work the server doesn\'t name is rated as a whole, also without a word', async ({ page }) => {
  // A successful reply without any list. The rating then has one entry for the whole order, with a
  // score of 0 and empty texts.
  await answer(page, evaluations, { msg: '查询成功' })
  await open(page, '/page_myService/myService', resident)
  await button(page, '阳台推拉门').click()
  await button(page, '提交评价').click()
  const { query } = await lastRequest(page, '/custCheckBatchPass')
  expect(JSON.parse(query.pjData)).toEqual([{
    event_id: expect.any(String), event_channel: '8', evaluate_score: 0, evaluate_item: '', evaluate_item_name: '', note: '',
  }])
})

test('a refused rating shows the server\'s words and keeps what was typed', async ({ page }) => {
  await open(page, '/page_myService/myService', resident)
  await button(page, '阳台推拉门').click()
  await top(page).getByRole('textbox').fill('谢谢')
  // The order's number is read from the request the form made on opening, so that move changes
  // exactly this order.
  const { query } = await lastRequest(page, evaluations)
  // Finishes the order while its form is open. The page can't know, so it submits, and the server
  // refuses.
  await move(page, '已完成', query.event_id)
  await button(page, '提交评价').click()
  await expect(toast(page)).toHaveText('该报事已完成，请勿重复操作')
  await expect(top(page).getByRole('textbox')).toHaveValue('谢谢')
})

test('a rating whose reply got lost is not sent again unasked, and the list shows it', async ({ page }) => {
  await open(page, '/page_myService/myService', resident)
  await button(page, '阳台推拉门').click()
  await top(page).getByRole('textbox').fill('谢谢')
  // The server stores the rating and just its reply is lost, so the page can't tell whether it
  // worked. Booked before the tap.
  await cutReply(page, '/custCheckBatchPass')
  await button(page, '提交评价').click()
  await expect(toast(page)).toHaveText('没有收到回复，请先核对，以免重复')
  // The second tap opens a question instead of sending. Cancelling it has to leave the count of
  // requests at one.
  await button(page, '提交评价').click()
  await answerDialog(page, '取消')
  await backKey(page)
  await expect(button(page, '已完成 阳台推拉门')).toBeVisible()
  expect(await bodies(page, '/custCheckBatchPass')).toHaveLength(1)
})

test('an acceptance that comes late is sent once, and leaves the tab on show to whoever has left', async ({ page }) => {
  await open(page, '/page_myService/myService', resident)
  await move(page, '待验收')
  await tab(page, '处理中').click()
  await button(page, '厨房水槽').click()
  // Holds back the reply until release is called, so the acceptance stays pending while the test
  // moves between pages.
  const release = await hold(page, '/updateWorkYs')
  await button(page, '确认验收').click()
  await backKey(page)
  await button(page, '厨房水槽').click()
  await button(page, '确认验收').click()
  // The detail page was closed and opened anew, so the note about the pending submission has to
  // outlive the page that sent it.
  await expect(toast(page)).toHaveText('上次提交还在处理中，请稍候')
  await backKey(page)
  // Released when the list is on top again. The late success still shows its toast and takes the
  // order out of this tab, but must not switch to another tab.
  release()
  await expect(toast(page)).toHaveText('验收成功')
  await expect(button(page, '厨房水槽')).toBeHidden()
  await expect(tab(page, '处理中')).toHaveAttribute('aria-selected', 'true')
})
