/*
 * Checks what belongs to one person: own posts, sign-ups, favourites, likes, comments, and the
 * messages about them. The tests open an entry from its list, change something on the page behind
 * it, and return to see whether list and counters follow. The messages are followed from the red
 * mark on the home down to a single comment and back, while the numbers on their tabs go down as
 * rows are answered or opened. Further tests hold back or enlarge a reply, or use a newcomer whose
 * lists are empty.
 */
import type { Page } from '@playwright/test'
import {
  backKey, bodies, button, changeReply, expect, feedHas, hold, lastRequest, onTop, open, people, queryOnTop, received, tap, test, toast, top,
} from './app'
import { cards, comments, HOME, input, post, say, scrollTo, scrollUntil, tab, writer } from './community'

const MINE = '/page_ugc/ugc_mine'
const MESSAGES = '/page_ugc/ugc_mine_message'
const messageTab = (page: Page, name: string) => top(page).getByRole('tab', { name })
/**
 * The first button of a row opens what the row is about; rows can have further ones for answering
 * and liking.
 */
const openRow = (page: Page, text: string) => comments(page, text).getByRole('button').first().click()

test('own posts and sign-ups follow what was done on their pages', async ({ page }) => {
  await open(page, MINE, people.owner)
  await expect(cards(page)).toHaveCount(5)
  // The number of likes is left open, the one favourite is not: it goes to 0 below, when the post
  // that it belongs to is deleted.
  await expect(top(page).locator('.counters')).toHaveText(/^\d+点赞1收藏$/)
  expect((await lastRequest(page, '/getPersonCircleCenter')).query).toEqual({ serviceId: '561' })
  await cards(page, '郁金香').click()
  expect(await queryOnTop(page)).toEqual({ id: '2', type: '2', viewSource: '2' })
  await expect(tab(page, '评论 2')).toBeVisible()
  await tap(page, '分享')
  await top(page).getByRole('dialog').getByRole('button', { name: '删除' }).click()
  await tap(page, '确认')
  // Deleting leads back to the list by itself, where the post has to be gone without a reload by
  // hand.
  await onTop(page, MINE)
  await expect(top(page).locator('.counters')).toContainText('0收藏')
  await expect(cards(page)).toHaveCount(4)

  await tab(page, '我的活动').click()
  await expect(button(page, '包饺子')).toContainText(/管家小禾.*共6人参与.*进行中/)
  expect(await bodies(page, '/myActivityList')).toEqual([{ serviceId: 561, status_cd: [40, 70] }])
  await button(page, '包饺子').click()
  expect(await queryOnTop(page)).toEqual({ business_id: '7002', cust_id: '20001', activityStatus: '1' })
  await button(page, '取消报名').click()
  await tap(page, '确认')
  await expect(toast(page)).toHaveText('取消成功')
  await tap(page, '返回')
  // The row follows the cancellation that was made on the activity's own page.
  await expect(button(page, '包饺子')).toContainText('已取消')
})

test('own posts come all at once, however many there are', async ({ page }) => {
  // Copies the first post 20 times with the ids 0 to 19. Other lists take 20 as a full page and
  // ask for the next one; this list has to end after its one request.
  await changeReply(page, '/getMyPosts', ({ data: [{ appPostPageVo: post }], ...reply }) =>
    ({ ...reply, data: Array.from({ length: 20 }, (_, id) => ({ appPostPageVo: { ...post, id } })) }))
  await open(page, MINE, people.owner)
  await feedHas(page, 20)
  await scrollUntil(page, '没有更多了')
  expect(await received(page, '/getMyPosts')).toHaveLength(1)
})

test('favourites and likes: only the chosen list shows, it goes on to its end, and it keeps its place on return', async ({ page }) => {
  // The own posts are still on their way when another tab is chosen. Released then, they must not
  // show among the 2 favourites.
  const release = await hold(page, '/getMyPosts')
  await open(page, MINE, people.owner)
  await tab(page, '我的收藏').click()
  release()
  await expect(cards(page)).toHaveCount(2)
  await tab(page, '资讯').click()
  await feedHas(page, 20)
  await scrollUntil(page, '没有更多了')
  await feedHas(page, 25)
  await expect(tab(page, '资讯')).toBeInViewport()
  // The 25 articles come as pages of 20 and 5, which takes two requests.
  expect(await bodies(page, '/myLikeOrColeectArticleList'))
    .toEqual([1, 2].map(number => ({ serviceId: 561, page: number, limit: 20, operateType: '2', userId: people.owner })))

  await scrollTo(page)
  await cards(page, '垃圾分类').click()
  await button(page, '收藏').click()
  await expect(button(page, '收藏')).toHaveText('0')
  await tap(page, '返回')
  // Without its favourite the article leaves the list on return. The list stays where it was, so a
  // card further down is still in view instead of the top.
  await expect(cards(page, '垃圾分类')).toHaveCount(0)
  await expect(cards(page, '马师傅')).toBeInViewport()

  await tab(page, '我的点赞').click()
  await expect(cards(page, '周报')).toHaveCount(2)
  await tab(page, '动态').click()
  await expect(cards(page, '遛狗打卡')).toHaveCount(2)
  // The three lists may be asked for in any order, so the queries are sorted; the subtraction
  // turns the types from strings into numbers. None of them is asked for twice.
  expect((await received(page, '/getMyPosts')).map(one => one.query).sort((one, other) => one.type - other.type))
    .toEqual(['0', '1', '2'].map(type => ({ userPhone: people.owner, type })))
  await tab(page, '评论').click()
  // What was commented on decides the page: a post, an article or a video, with its own route and
  // query.
  const targets = [
    ['豆豆太可爱', 'ugc_dynamic_detail', { id: '1', type: '2' }],
    ['带爸妈', 'ugc_information_detail', { id: '1' }],
    ['买帐篷', 'ugc_video_detail/video', { id: '5', type: '3', source: '1' }],
  ] as const
  for (const [text, route, query] of targets) {
    await openRow(page, text)
    await onTop(page, `page_ugc/${route}`)
    expect(await queryOnTop(page)).toEqual(query)
    await backKey(page)
  }
})

test('messages are read by answering or opening them, until the red mark is gone', async ({ page, context }) => {
  await open(page, HOME, people.owner)
  await expect(top(page).getByRole('status', { name: '有未读消息' })).toBeVisible()
  await expect(button(page, '个人中心').locator('.badge')).toBeVisible()
  await tap(page, '个人中心')
  await expect(top(page).getByText('热心邻居')).toBeVisible()
  await tap(page, '邻里消息，有未读')
  await expect(messageTab(page, '点赞/收藏')).toHaveText('点赞/收藏1')
  const second = messageTab(page, '评论/回复')
  await expect(second).toHaveText('评论/回复2')
  await second.click()

  const first = comments(page, '颜色真好看')
  await first.getByRole('button', { name: '回复', exact: true }).click()
  // The answer fails offline, but its text stays in the input and can be sent again. The one body
  // below belongs to the second attempt.
  await context.setOffline(true)
  await say(page, '谢谢')
  await expect(toast(page)).toHaveText('网络异常，请求失败')
  await context.setOffline(false)
  await expect(input(page)).toHaveValue('谢谢')
  await tap(page, '发送')
  await expect(toast(page)).toHaveText('回复成功')
  await expect(top(page).locator('.van-overlay')).toBeHidden()
  // Answering counts as reading: the number goes from 2 to 1 without the row being opened.
  await expect(second).toHaveText('评论/回复1')
  // The answered comment 500 is itself at the root, so it is both the parent and the one replied
  // to.
  expect(await bodies(page, '/commentAdd')).toEqual([{
    ...writer, viewSource: '1', commentId: 500, articleId: 2, commentContent: '谢谢', commentSource: 2, isChildComment: 1, parentCommentId: 500,
    receivedReplyUserName: '知夏', receivedReplyUserAvatar: expect.stringContaining('20011'), receivedReplyUserId: '13800000011',
    receivedReplyComment: '颜色真好看。', receivedReplyCommentId: 500, articleContent: expect.stringContaining('郁金香'),
  }])

  // The row is read by now: liking it, and taking that back, leaves the count alone.
  for (const pressed of [false, true]) await first.getByRole('button', { name: '赞', exact: true, pressed }).click()
  await expect(first.getByRole('button', { name: '赞', exact: true, pressed: false })).toBeVisible()
  await expect(second).toHaveText('评论/回复1')
  expect(await bodies(page, '/likeOrCollect'))
    .toEqual(['1', '2'].map(operateType => ({ id: 500, operateType, businessType: '4', serviceId: 561, viewSource: '1', commentId: 500 })))

  await openRow(page, '两个种球')
  expect(await queryOnTop(page)).toEqual({ id: '2', type: '2', operateTarget: '1', operateId: '400', viewSource: '1', commentId: '400' })
  // The comment from the message is at the top of the post's comments, so nobody has to search for
  // it.
  await expect(comments(page).first()).toContainText('两个种球')
  await tap(page, '返回')
  // With the last row read, the number disappears altogether instead of showing 0; the text is
  // compared as a whole.
  await expect(second).toHaveText('评论/回复')

  await messageTab(page, '点赞/收藏').click()
  // Finds the row by its mark for unread, wherever it stands. Behind it the person who reacted
  // heads the list.
  await comments(page).filter({ has: page.getByRole('img', { name: '未读' }) }).getByRole('button').click()
  expect(await queryOnTop(page)).toEqual({ id: '2', type: '2', ismsgLike: '1', viewSource: '0', operateTarget: '2', operateId: expect.any(String) })
  await expect(top(page).locator('.collect-list li').first()).toContainText('老顾')
  await tap(page, '返回')
  await tap(page, '返回')
  // The name is compared in full, so the 有未读 that it ended with before must be gone.
  await expect(button(page, '邻里消息')).toHaveAccessibleName('邻里消息')
})

test('a like by somebody else is a message; those about a video open its sheet at the comment', async ({ page }) => {
  await open(page, post(2, 2), people.tenant)
  await button(page, '点赞').click()
  // Post 2 had 2 likes before. The new one also raises the owner's number of unread likes from 1
  // to 2.
  await expect(button(page, '点赞')).toHaveText('3')
  await open(page, MESSAGES, people.owner)
  await expect(messageTab(page, '点赞/收藏')).toHaveText('点赞/收藏2')
  await expect(comments(page).first()).toContainText(/可可.*点赞了你的动态/)

  await openRow(page, '评论:太美了')
  expect(await queryOnTop(page)).toMatchObject({ id: '5', type: '3', source: '1', operateTarget: '1', commentId: '2100' })
  await expect(comments(page).first()).toContainText('太美了')
  // The first step back closes the sheet with the comments, the second leaves the video.
  await backKey(page)
  await backKey(page)
  await messageTab(page, '评论/回复').click()
  await comments(page, '回复了你的评论').getByRole('button', { name: '回复', exact: true }).click()
  await say(page, '一言为定')
  // The message is about answer 2101, but the reply still hangs on the comment at the root, 2100.
  expect((await lastRequest(page, '/commentAdd')).body).toMatchObject({ parentCommentId: 2100, receivedReplyCommentId: 2101 })
})

test('every list of a newcomer is empty', async ({ page }) => {
  await open(page, MINE, people.newcomer)
  const isEmpty = () => expect(top(page).getByText('暂无数据')).toBeVisible()
  // The order matters: 资讯 is looked for under 我的收藏, 动态 and 评论 under 我的点赞.
  for (const name of ['我的发布', '我的活动', '我的收藏', '资讯', '我的点赞', '动态', '评论']) {
    await tab(page, name).click()
    await isEmpty()
  }
  await tap(page, '邻里消息')
  await onTop(page, MESSAGES)
  await isEmpty()
  expect((await lastRequest(page, '/getMyFavorites')).query).toEqual({ userPhone: people.newcomer })
})
