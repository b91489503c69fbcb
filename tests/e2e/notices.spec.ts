/*
 * Drives the notice, message and article pages as different people, and checks what the screen
 * shows as well as what the app asked for. A test opens an address under an account, acts as a
 * reader would, then compares recorded requests field by field, so an extra parameter fails it as
 * surely as a lost one. Failures and altered replies are set up before the step that sends the
 * request, since they act on requests still to come. Records build up over a test, even across a
 * second opening of the app, and so several checks take the last entry or an exact count.
 */
import type { Page } from '@playwright/test'
import {
  answer, backKey, bodies, button, changeReply, expect, fail, inside, lastRequest, link, onTop, open, people, queryOnTop, received, scrollToEnd, sent, tab, tap, test, toast, top,
} from './app'

const LIST = '/page_announcement/notice_list'
const NOTICES = '/mobileNoticeListQuery'
const COUNT = '/updateCustProclamation'
const token = '***#21'

/**
 * Finds entries by the text on their cards, for notices and messages alike, so the count is the
 * number of loaded rows.
 */
const cards = (page: Page) => button(page, '查看详情')

test('notices come ten at a time, and a page that failed is asked for again', async ({ page }) => {
  await open(page, '/pages/vaziv/property', people.owner)
  await button(page, '公告公示').first().click()
  await expect(cards(page)).toHaveCount(10)
  // The trailing star lets the pattern match whatever query string follows the path.
  await page.route(`**${NOTICES}*`, route => route.abort())
  await scrollToEnd(page)
  await expect(toast(page)).toHaveText('请求失败')

  await page.unrouteAll()
  // Leaves the end of the list first: scrolling to where it already stands fires no scroll event,
  // and nothing would be asked for again.
  await cards(page).first().scrollIntoViewIfNeeded()
  await scrollToEnd(page)
  await expect(cards(page)).toHaveCount(12)
  // startNum counts pages here: 0 brought ten notices, 1 brings the last two, twelve in all. Had
  // the aborted request moved the counter on, this would be '2' and those two would never appear.
  expect((await lastRequest(page, NOTICES)).query).toEqual({
    startNum: '1', pageSize: '10', pageMap: 'pageMap', status_cd: '2000', token, method: 'mobileNoticeListQuery', type: 'proprietor',
    cust_id: '20001', service_id: '561',
  })
  await scrollToEnd(page)
  await expect(toast(page)).toHaveText('无更多数据')
})

test('reading a notice counts and pays; its links open outside, a dynamic one\'s don\'t', async ({ page, baseURL }) => {
  await open(page, LIST, people.owner)
  // The card's text ends with the number of readers. It is 86 before the visit and must be 87
  // after it, without opening the app anew.
  await expect(button(page, '供水水箱')).toContainText(/86$/)
  await button(page, '供水水箱').click()
  await expect(toast(page)).toHaveText('任务完成！获得5禾豆')
  // What the counting request and both kinds of detail request have in common. Later spreads add
  // to it or, for the dynamic notice, override proclamation_id.
  const fields = { proclamation_id: '56100', service_id: '561', cust_id: '20001', token, type: 'proprietor' }
  expect((await lastRequest(page, COUNT)).query).toEqual({ ...fields, fuc_type: '2', proclamation_type: '1', add_read_number: 'add_read_number' })
  // The list and a single notice share one path, so the last request is the notice's own, and its
  // proclamation_id tells it apart.
  expect((await lastRequest(page, NOTICES)).query).toEqual({ ...fields, read_people: '1', cust_type: '1' })

  await link(page, '服务协议').click()
  await link(page, '问卷').click()
  await top(page).getByRole('img', { name: '现场照片' }).click()
  await expect(page.getByRole('dialog', { name: '图片预览' })).toBeVisible()
  // The back key may close only the preview. The notice has to stay underneath, as the next step
  // leaves it with its own back button.
  await backKey(page)
  await expect(page.getByRole('dialog', { name: '图片预览' })).toBeHidden()
  // Requests for the list carry no proclamation_id and drop out, which leaves one for the notice:
  // closing the preview did not load it again.
  expect((await received(page, NOTICES)).filter(({ query }) => query.proclamation_id), 'asked for once').toHaveLength(1)
  await tap(page, '返回')
  await expect(button(page, '供水水箱')).toContainText(/87$/)

  await button(page, '照明改造').click()
  await expect(top(page).getByRole('heading', { name: '动态公告详情' })).toBeVisible()
  await top(page).getByRole('img', { name: '现场照片' }).click()
  await link(page, '服务协议').click() // a preview would stand in its way
  expect((await lastRequest(page, '/mobileNoticeDetailListQuery')).query)
    .toEqual({ ...fields, proclamation_id: '56101', read_people: '1', startNum: '0', pageSizes: '100', status_cd: '2000' })
  // Three links were clicked but two addresses went out, both from the first notice. The
  // questionnaire on the app's own origin gets cust_id and service_id, which the last test but
  // three checks against a foreign one.
  expect((await sent(page, 'openOutside')).map(one => one.url)).toEqual([
    `${baseURL}/yhxy`, `${baseURL}/web-extend/mobile/html/ques/quesList.html?id=7&release_channels_cd=20&cust_id=20001&service_id=561`,
  ])
})

test('what comes by itself once the network is back counts as read, too', async ({ page }) => {
  for (const [address, path, task] of [
    ['/page_announcement/notice_detail?proclamation_id=56100&service_id=561', NOTICES, 'QD00004'],
    ['/page_msg/msg_detail?message_id=8003&service_id=561', '/queryinformone', 'QD00014'],
  ]) {
    // Has to be in place before the page opens, because it is the first load that must fail.
    await fail(page, path)
    await open(page, address, people.owner)
    await expect(button(page, '点击重试')).toBeVisible()
    // Nobody taps the retry button: the event alone has to start the second load.
    await page.evaluate(() => dispatchEvent(new Event('online')))
    // The points are sent some time after the content arrives, so this polls. Until then the list
    // may be empty, and the optional chaining gives undefined instead of throwing.
    await expect.poll(async () => (await bodies(page, '/addPoints')).at(-1)?.taskCode).toBe(task)
  }
  // Covers both rounds together: the notice was counted once, and the message not at all.
  expect(await received(page, COUNT)).toHaveLength(1)
})

test('a stranger\'s questionnaire learns nothing, a visitor proves an identity first, and no notice is no reader', async ({ page }) => {
  const DETAIL = '/page_announcement/notice_detail?proclamation_id=56100&service_id=561'
  // Turns the id into 1, for which there is no notice. The empty text is awaited before the count
  // is checked, otherwise a page still loading would pass.
  await open(page, DETAIL.replace('56100', '1'), people.owner)
  await expect(top(page).getByText('暂无数据～')).toBeVisible()
  expect(await received(page, COUNT)).toEqual([])

  const url = 'https://forms.example.org/question.html'
  // Keeps the rest of the reply and swaps the content for a single link to another origin.
  await changeReply(page, NOTICES, reply => ({ ...reply, data: { dataList: [{ content: `<a href="${url}">问卷</a>` }] } }))
  await open(page, DETAIL, people.owner)
  await link(page, '问卷').click()
  // The address leaves exactly as written, with no cust_id or service_id added.
  expect((await sent(page, 'openOutside')).map(one => one.url)).toEqual([url])

  await open(page, DETAIL, people.visitor)
  await link(page, '问卷').click()
  await expect(page.getByText('请先进行身份认证')).toBeVisible()
  await page.getByRole('button', { name: '认证', exact: true }).click()
  await onTop(page, '/page_house/select_identity')
})

test('a steward approves a waiting notice, and residents get it', async ({ page }) => {
  await open(page, '/page_notice/notice_list', people.steward)
  await button(page, '消防演练').click()
  await tap(page, '审批通过')
  await expect(toast(page)).toHaveText('操作成功')
  // An array of one pattern also demands one element, so the approved notice must have left the
  // waiting list.
  await expect(button(page, '审批')).toHaveText([/动态公告审批.*外墙清洗/])
  expect(await bodies(page, '/approveNotice')).toEqual([{ proclamation_id: '56112', service_id: '561', tokenObj: token }])

  await tab(page, '已发布').click()
  await button(page, '消防演练').click()
  await expect(top(page).getByText('消防疏散演练')).toBeVisible()
  await expect(button(page, '审批通过')).toHaveCount(0)
  expect((await lastRequest(page, '/staffNoticeListQuery')).query).toEqual({
    startNum: '0', pageSize: '10', pageMap: 'pageMap', status_cd: '2000', token, waitPass: 'waitPass', tokenObj: token, service_id: '561',
  })
  // Staff have just read the notice too, yet that adds no reader and earns no points.
  for (const path of [COUNT, '/addPoints']) expect(await received(page, path)).toEqual([])

  await open(page, LIST, people.owner)
  await expect(cards(page).first()).toContainText('消防演练')
})

test('messages are searched, read one by one, and marked as read all at once', async ({ page }) => {
  const MESSAGES = '/queryinformList'
  const dots = top(page).getByRole('img', { name: '未读' })
  const field = top(page).getByRole('searchbox')
  await open(page, '/pages/vaziv/commerce', people.owner)
  await tap(page, '消息，有未读')
  await expect(dots).toHaveCount(3)
  // Typed but not yet submitted: scrolling still loads the unfiltered second page, with an empty
  // message_title and twelve cards.
  await field.fill('缴费成功')
  await scrollToEnd(page)
  await expect(cards(page)).toHaveCount(12)
  // Unlike the notice list, startNum counts rows here, so the second page starts at '10'.
  expect((await lastRequest(page, MESSAGES)).query)
    .toEqual({ startNum: '10', pageSize: '10', service_id: '561', token, reqType: 'queryinformList', message_title: '' })

  await tap(page, '搜索')
  await expect(cards(page)).toHaveCount(1)
  await expect(cards(page).locator('img').first()).toHaveAttribute('src', /payment/)
  await cards(page).click()
  await tap(page, '点击查看')
  await expect(inside(page).getByText('￥80.10')).toBeVisible()
  expect(await queryOnTop(page)).toMatchObject({ title: '缴费成功', isNav: 'true', sourcePage: '', back: '1' })
  expect((await lastRequest(page, '/queryinformone')).query).toEqual({ reqType: 'queryinformone', message_id: '8003', service_id: '561', token })
  await expect.poll(async () => (await bodies(page, '/addPoints')).map(body => body.taskCode)).toContain('QD00014')
  // Two steps back, from the web page to the message and from there to the list, which must still
  // show the search result, now without its unread dot.
  await backKey(page)
  await onTop(page, '/page_msg/msg_detail')
  await tap(page, '返回')
  await expect(cards(page)).toHaveCount(1)
  await expect(dots).toHaveCount(0)

  // An empty search brings the whole list back. Of three unread messages one has been read, which
  // leaves two dots.
  await field.fill('')
  await field.press('Enter')
  await expect(dots).toHaveCount(2)
  await tap(page, '全部已读')
  // Marking as read uses the same path as the list, so the failure is set only once the dialog is
  // open and hits the marking request. The dialog stays, and the second confirmation tries again.
  await fail(page, MESSAGES)
  await tap(page, '确认')
  await expect(toast(page)).toHaveText('没有收到回复，已重新查询')
  await tap(page, '确认')
  await expect(toast(page)).toHaveText('操作成功')
  await expect(cards(page)).toHaveCount(10)
  await expect(dots).toHaveCount(0)
  // The list is loaded again after the successful marking, so the marking itself is the last
  // request but one.
  expect((await received(page, MESSAGES)).at(-2)!.query).toEqual({ service_id: '561', token, reqType: 'updateCustAllReadStatus' })
  await tap(page, '全部已读')
  await expect(toast(page)).toHaveText('当前没有未读消息')
})

test('articles stand under at most four categories', async ({ page }) => {
  await open(page, '/page_wonderfulLife/wonderfulLife_list')
  expect((await lastRequest(page, '/queryQualityLife')).body, 'a guest has no estate').toMatchObject({ service_id: '' })
  // Five categories are offered, one more than the page has room for. The fifth, 美食, must not get
  // a tab, while 全部内容 stands in front and is not counted.
  await answer(page, '/initTab', { initList: ['健康', '百科', '萌宠', '政务', '美食'].map(code_name => ({ code_name })) })
  await open(page, '/pages/vaziv/property', people.owner)
  await button(page, '精彩生活').first().click()
  await expect(top(page).getByRole('tab')).toHaveText(['全部内容', '健康', '百科', '萌宠', '政务'])
  await tab(page, '政务').click()
  await expect(top(page).getByText('暂无数据～')).toBeVisible()
  // The chosen tab decides reqType, whose spelling is what the backend is sent and has to stay as
  // it is.
  expect((await lastRequest(page, '/queryQualityLife')).body)
    .toEqual({ startNum: '0', pageSize: '10', service_id: '561', token, reqType: 'gorernment' })

  await tab(page, '健康').click()
  await button(page, /12人看过\s*3月05日/).click()
  await expect(top(page).getByText('饭后先歇二十分钟')).toBeVisible()
  expect(await bodies(page, '/queryQualityLifeEssay'))
    .toEqual([{ life_id: '301', type: 'dropload1', service_id: '561', token, reqType: 'qualityEssay' }])
})
