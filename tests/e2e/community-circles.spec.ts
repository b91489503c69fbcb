/*
 * Drives the pages of circles in a browser: the list of circles with its search, the feed of a
 * single circle, and a category with its topics. The tests open a page as one of the `people`, tap
 * through it, and compare both what the top page shows and what the requests carried. Where the
 * recorded requests are compared as a whole list, a superfluous one fails the test just as a
 * missing one does. Numbers such as 13 circles or 25 posts rest on the data behind the pages, so a
 * change there has to be followed here.
 */
import type { Page } from '@playwright/test'
import { answer, bodies, button, expect, fail, feedHas, lastRequest, onTop, open, people, queryOnTop, received, tap, test, toast, top } from './app'
import { cards, HOME, scrollTo, scrollUntil, tab } from './community'

const CIRCLE = '/page_ugc/circle_details'
const FEED = '/post/page'
/**
 * The request for page 1 of circle 11, which the expected bodies below vary by spreading.
 * `toEqual` tells null, '' and a missing code apart, so the empty fields matter as well.
 */
const firstPage = { serviceId: 561, scope: 0, sort: 0, page: 1, limit: 20, belongToCircleCode: 11, belongToTopicCode: null }
const chosen = (page: Page) => top(page).getByRole('tab', { selected: true })

test('the highlight follows the circles of the categories, and a search narrows them', async ({ page }) => {
  await open(page, HOME, people.owner)
  await tap(page, '更多')
  const right = top(page).getByRole('tabpanel')
  const circles = right.getByRole('button')
  const section = (name: string) => right.locator('section').filter({ hasText: name })
  await expect(circles).toHaveCount(13)

  await tab(page, '周末出游').click()
  // The tap may scroll the panel gradually, hence the poll. `offsetTop` is rounded while
  // `scrollTop` can have a fraction, so a distance below one pixel counts as arrived.
  await expect.poll(() => section('周末出游').evaluate((one: HTMLElement) => Math.abs(one.offsetTop - one.parentElement!.scrollTop))).toBeLessThan(1)
  await expect(chosen(page)).toHaveText('周末出游')
  // A dispatched wheel event moves nothing by itself; just the page's listeners notice it, before
  // the script starts to scroll the panel.
  await right.dispatchEvent('wheel')
  for (const name of ['摄影', '邻里互助', '闲置好物']) {
    // 20 pixels beyond its start the section clearly reaches the top edge, so rounding can't leave
    // the highlight on the one before.
    await section(name).evaluate((one: HTMLElement) => one.parentElement!.scrollTo(0, one.offsetTop + 20))
    await expect(chosen(page)).toHaveText(name)
  }

  // No hit, then the empty text that brings back all 13, then 2 hits. The highlight goes from
  // 闲置好物, where the scrolling left it, to 萌宠乐园 even when no circle is found.
  for (const [text, count] of [['没有这个', 0], ['', 13], ['遛', 2]] as const) {
    await top(page).getByPlaceholder('输入圈子名称搜索').fill(text)
    await page.keyboard.press('Enter')
    await expect(circles).toHaveCount(count)
    await expect(chosen(page)).toHaveText('萌宠乐园')
  }
  // The first '' comes from opening the page, the other three from the searches.
  expect((await received(page, '/getCategoryCircleList')).map(one => one.query.circleName)).toEqual(['', '没有这个', '', '遛'])

  await fail(page, '/getCategoryCircleList')
  await top(page).getByPlaceholder('输入圈子名称搜索').fill('遛狗')
  await page.keyboard.press('Enter')
  await expect(toast(page)).toHaveText('网络异常，请求失败')
  // The failed search leaves the 2 circles of 遛 standing. Enter on the unchanged text must ask
  // again, and this time it finds one.
  await expect(circles).toHaveCount(2)
  await top(page).getByPlaceholder('输入圈子名称搜索').press('Enter')
  await expect(circles).toHaveText([/遛狗小分队.*25条动态/])
  await circles.click()
  await onTop(page, CIRCLE)
  expect(await queryOnTop(page)).toEqual({ title: '遛狗小分队', id: '11' })
})

test('a circle shows its posts by order and range, and leads to a topic', async ({ page }) => {
  await open(page, `${CIRCLE}?id=11&title=遛狗小分队`, people.owner)
  const title = top(page).getByRole('heading', { name: '萌宠乐园' })
  const barTab = top(page).locator('.nav-bar').getByRole('tab', { name: '最新' })
  await expect(top(page)).toContainText('25 条动态')
  // With 20 posts to a page, the 25 come as 20 and 5. The tap on 最新 in the bar then starts again
  // at page 1, which makes the pages asked for 1, 2, 1.
  await feedHas(page, 20)
  await scrollUntil(page, '没有更多了')
  await feedHas(page, 25)
  await expect(title).toBeHidden()
  await barTab.click()
  await expect(cards(page, '豆豆'), 'the beginning of the new list').toBeInViewport()
  expect(await bodies(page, FEED)).toEqual([1, 2, 1].map(number => ({ ...firstPage, page: number })))
  await scrollTo(page, 0)
  await expect(title).toBeVisible()

  await tab(page, '最热').click()
  await tap(page, '全国')
  await top(page).getByRole('option', { name: '本小区' }).click()
  await expect(top(page)).toContainText('没有更多了')
  // Fewer than 20 cards fit on one page, so the list is at its end without scrolling and the last
  // request still says page 1.
  expect(Number(await top(page).locator('.two-columns').getAttribute('data-cards'))).toBeLessThan(20)
  expect((await lastRequest(page, FEED)).body).toEqual({ ...firstPage, sort: 1, scope: 2 })

  await tap(page, '#文明养宠')
  await expect(top(page)).toContainText('3 篇内容 • 1480 次浏览')
  expect(await queryOnTop(page)).toEqual({ title: '文明养宠', id: '112', type: 'circle_topic' })
  await expect(cards(page)).toHaveCount(3)
  expect((await lastRequest(page, FEED)).body).toEqual({ ...firstPage, belongToCircleCode: null, belongToTopicCode: 112 })
  await tap(page, '返回')
  // On return the circle still has the order chosen before the topic was opened.
  await expect(chosen(page)).toHaveText('最热')
})

test('a category starts with all its circles, and its topics are ranked page by page', async ({ page, context }) => {
  await open(page, HOME, people.owner)
  await tap(page, '美食厨房')
  // More than one tab is selected on this page, and an expectation of a single text fails on
  // several matches, hence `first`.
  await expect(chosen(page).first()).toHaveText('全部')
  await feedHas(page, 7)
  await expect(top(page).getByRole('region', { name: '话题' }).getByRole('listitem')).toHaveCount(4)
  await tab(page, '家常菜').click()
  await expect(cards(page)).toHaveCount(3)
  await expect(top(page).getByRole('button', { name: '#新手烘焙', exact: true })).toBeHidden()
  // The whole category sends its circles as one joined string, a single circle sends a number. The
  // topics get a list in both cases, with strings or a number in it.
  expect(await bodies(page, FEED)).toEqual(['21,22', 21].map(belongToCircleCode => ({ ...firstPage, belongToCircleCode, belongToTopicCode: '' })))
  expect(await bodies(page, '/getTopicListByCircleIds')).toEqual([{ list: ['21', '22'] }, { list: [21] }])

  await tap(page, '更多')
  const rows = top(page).getByRole('listitem')
  await expect(rows).toHaveCount(20)
  // Page 2 fails while offline and is asked for again by scrolling on. The failed attempt isn't
  // among the recorded requests, so they read 1, 2, 3 for the 45 rows.
  await context.setOffline(true)
  await scrollUntil(page, '加载失败')
  await context.setOffline(false)
  await scrollUntil(page, '没有更多了')
  await expect(rows).toHaveCount(45)
  await expect(rows.getByAltText(/第\d名/)).toHaveCount(3)
  expect(await bodies(page, '/getTopicPage')).toEqual([1, 2, 3].map(number => ({ circleIds: ['21'], page: number, limit: 20, type: 1 })))
  await rows.first().click()
  expect(await queryOnTop(page)).toEqual({ title: '今晚吃什么', id: '211', type: 'circle_topic' })
})

test('without topics, without circles and after a refusal the page says so', async ({ page }) => {
  await open(page, HOME, people.visitor)
  await tap(page, '闲置好物')
  await expect(top(page)).toContainText('暂无话题')
  // Without topics there is no way to more of them, and without circles, as in 音乐 below, no button
  // to post.
  await expect(button(page, '更多')).toBeHidden()
  await tap(page, '发布动态')
  await tap(page, '我知道了')
  await tap(page, '返回')
  await tap(page, '音乐')
  await expect(top(page)).toContainText('暂无数据')
  await expect(button(page, '发布动态')).toBeHidden()

  // The refusal has to be set before the page opens, since the circle is asked for right then. The
  // retry gets the usual answer.
  await answer(page, '/getCircleInfo/11', { code: 500 })
  await open(page, `${CIRCLE}?id=11`, people.owner)
  await expect(toast(page)).toHaveText('请求失败')
  await button(page, '点击重试').click()
  await feedHas(page, 20)
})
