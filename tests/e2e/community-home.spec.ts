/*
 * Checks the home of the community: its strip of circle categories, the tabs with their feeds, the
 * way to activities, and the button for a new post. The tests go from tab to tab and compare the
 * cards shown with the requests sent, so both a stale card and a needless request are found.
 * Faults such as a failed or held reply are set before the step that asks for it. The last two
 * tests cover the home without a sign-in and without its categories.
 */
import {
  bodies, button, control, expect, fail, feedHas, hold, lastRequest, onTop, open, people, queryOnTop, received, tap, test, toast, top,
} from './app'
import { cards, HOME, scrollTo, scrollUntil, tab } from './community'

const MIXED = '/getHomePageInfos'
/**
 * The first request of the mixed feed, with the order and range that a tab starts with; the tests
 * replace just what their taps change.
 */
const firstPage = { userPhone: people.owner, page: 1, limit: 20, serviceId: 561, scope: 0, sort: 0 }

test('the home shows circles and the mixed feed, and goes on to its end although the network fails once', async ({ page, context }) => {
  await open(page, HOME, people.owner)
  await expect(top(page).getByRole('region', { name: '圈子分类' }).getByRole('listitem')).toHaveCount(8)
  await feedHas(page, 20)
  await expect(top(page).getByRole('status', { name: '有未读消息' })).toBeVisible()
  await expect(cards(page, '樱花')).toContainText('2.5万')
  expect(await bodies(page, '/platform/user')).toEqual([{ list: [people.owner] }])
  expect((await received(page, '/socialContentConfig/list')).map(one => one.query)).toEqual([{ type: '1' }])

  await scrollTo(page, 312)
  await expect(top(page).getByRole('heading', { name: '邻里圈子' })).toBeVisible()
  await scrollTo(page, 700)
  // After scrolling down, both rows of tabs still have to be in view.
  await expect(tab(page, '资讯')).toBeInViewport()
  await expect(tab(page, '最热')).toBeInViewport()
  await expect(cards(page, '戚风')).toContainText('审核中')

  await context.setOffline(true)
  await scrollUntil(page, '加载失败')
  await feedHas(page, 20)
  await context.setOffline(false)
  await scrollUntil(page, '没有更多了')
  await feedHas(page, 71)
  // 71 cards make three pages of 20 and one of 11. Page 2 failed offline and appears once, as that
  // attempt was not recorded.
  expect(await bodies(page, MIXED)).toEqual([1, 2, 3, 4].map(number => ({ ...firstPage, page: number })))
})

test('order and range start anew on each tab, a late answer is dropped, and the category is kept', async ({ page }) => {
  await open(page, HOME, people.owner)
  await expect(cards(page, '海边露营')).toHaveCount(1)
  await tab(page, '最热').click()
  await tap(page, '全国')
  await top(page).getByRole('option', { name: '本小区' }).click()
  await expect(cards(page, '清洗水箱')).toHaveCount(1)
  await expect(cards(page, '樱花')).toHaveCount(0)
  expect((await lastRequest(page, MIXED)).body).toEqual({ ...firstPage, sort: 1, scope: 2 })

  // The reply for 最新 is still held when the tab changes. Released then, it belongs to a list that
  // is no longer shown and must not fill the new one.
  const release = await hold(page, MIXED)
  await tab(page, '最新').click()
  await tab(page, '动态广场').click()
  release()
  await feedHas(page, 20)
  await expect(cards(page, '清洗水箱')).toHaveCount(0)
  // The range reads 全国 again, although 本小区 was chosen on the tab before.
  await expect(button(page, '全国')).toBeVisible()
  // A tap on the tab that is already chosen asks for nothing, so the list of requests below has
  // one entry.
  await tab(page, '动态广场').click()
  expect(await bodies(page, '/post/page'))
    .toEqual([{ serviceId: 561, scope: 0, sort: 0, page: 1, limit: 20, belongToCircleCode: null, belongToTopicCode: null }])
  await cards(page, '海边露营').click()
  await onTop(page, '/page_ugc/ugc_video_detail/video')
  expect(await queryOnTop(page)).toEqual({ id: '5', type: '3', source: '1' })
  await page.goBack()

  await tab(page, '精选资讯').click()
  await feedHas(page, 8)
  await tab(page, '安全课堂').click()
  await expect(cards(page)).toHaveCount(2)
  await tab(page, '动态广场').click()
  await tab(page, '精选资讯').click()
  await expect(cards(page)).toHaveCount(2)
  // At first all articles are asked for, then those of category 4. Coming back from the other tab
  // asks again, still with 4.
  expect(await bodies(page, '/ugcArticle/list')).toEqual(['', 4, 4].map(belongToCode => ({ page: 1, limit: 20, belongToCode, serviceId: 561 })))
  await cards(page, '灭火器').click()
  expect(await queryOnTop(page)).toEqual({ id: '3', source: '0' })
})

test('an activity and a category of circles lead to their pages', async ({ page }) => {
  await open(page, HOME, people.owner)
  await tab(page, '热门活动').click()
  const kites = button(page, '风筝节')
  await expect(kites).toContainText(/报名中.*3人已报名.*还剩\d天/)
  await expect(kites.locator('.people img')).toHaveCount(3)
  expect(await bodies(page, '/listOldActive')).toEqual([{ serviceId: 561, startNum: '0', pageSize: '20', model_flag: '2' }])
  await scrollUntil(page, '没有更多了')
  await expect(toast(page)).toHaveText('没有更多数据了')
  await kites.click()
  await onTop(page, '/page_activity/myActivity_detail')
  expect(await queryOnTop(page)).toEqual({ business_id: '7001', cust_id: '20001', activityStatus: '1' })

  await page.goBack()
  // The strip of categories is at the top of the page, above the feed that was scrolled to its
  // end.
  await scrollTo(page, 0)
  await tap(page, '美食厨房')
  await onTop(page, '/page_ugc/circle_details')
  // A category takes `all` along besides id and title, which a single circle opens without.
  expect(await queryOnTop(page)).toEqual({ id: '2', title: '美食厨房', all: 'locationclass' })
})

test('three taps on the post button ask once; a muted person is told why; without a limit above 0 there is no button', async ({ page }) => {
  await open(page, HOME, people.owner)
  // Three clicks within one script run leave the page no time to redraw or to get a reply in
  // between, unlike three clicks from the test. The check still has to go out once.
  await button(page, '发布动态').evaluate((add: HTMLElement) => [1, 2, 3].forEach(() => add.click()))
  await onTop(page, '/page_ugc/postMessage')
  expect(await bodies(page, '/checkProhibition')).toEqual([{ serviceId: 561 }])

  await open(page, HOME, people.visitor)
  await tap(page, '发布动态')
  await expect(top(page).getByRole('dialog', { name: '禁言提示' })).toContainText('多次发布广告')
  await tap(page, '我知道了')
  await expect(top(page).getByRole('dialog')).toBeHidden()

  // The limit is set before the page opens, which then comes up with it.
  await control(page, 'community/switch', { code: 'ugc_user_post_limit_count', status: 1, dataValue: '0' })
  await open(page, HOME, people.visitor)
  // Waiting for the feed comes first: on a page that is still empty, a missing button would prove
  // nothing.
  await feedHas(page, 20)
  await expect(button(page, '发布动态')).toBeHidden()
})

test('signed out, the login page stands in the place of the home, and nothing is asked', async ({ page }) => {
  // Goes to the address directly, because `open` takes a person.
  await page.goto(`/?open=${HOME}`)
  await onTop(page, '/pages/login/login')
  // Going back from the login leads to the start page. If the home had stayed beneath, it would
  // show here.
  await page.goBack()
  await onTop(page, '/pages/vaziv/commerce')
  expect(await received(page, '/riru-dare/ugc*')).toEqual([])
})

test('categories that didn\'t come can be asked for again', async ({ page }) => {
  // Set before opening, as the categories are asked for at once. The retry then brings all 8.
  await fail(page, '/circleTopic/list')
  await open(page, HOME, people.owner)
  const strip = top(page).getByRole('region', { name: '圈子分类' })
  await strip.getByRole('button', { name: '点击重试' }).click()
  await expect(strip.getByRole('listitem')).toHaveCount(8)
})
