/*
 * Checks the pages of a single post, video, vote or article: likes, comments, answers, votes, and
 * what stays on the page when a reply is refused, late or lost. Replies are steered by helpers
 * that are set before the tap they are meant for: `hold` keeps a reply back until it is released,
 * `cutReply` loses it, and `answer` and `changeReply` replace it. After that a test looks at the
 * page and at the recorded requests, and often leaves the page and returns, because drafts, counts
 * and pending submissions have different lifetimes. `openAbove` puts a page on top of those
 * already open, while `open` starts again for a given person.
 */
import type { Page } from '@playwright/test'
import {
  answer, answerDialog, backKey, bodies, button, changeReply, cutReply, expect, fail, hold, lastRequest, onTop, open, openAbove, people,
  queryOnTop, received, tap, tapIsRefused, test, toast, top,
} from './app'
import { signIn } from './account-forms'
import { article, cards, comments, HOME, input, post, say, scrollUntil, tab, video, writer } from './community'

const COMMENTS = '/commentlistByArticleId'
/**
 * The text has to lead to one such button, since a click on several matches throws.
 */
const act = (page: Page, comment: string, name: string) => comments(page, comment).getByRole('button', { name }).click()

test('a post shows where it belongs; its like reaches its card and not the article with the same id', async ({ page }) => {
  // Installed before the page opens, so that its timers run on this clock from the start. The
  // second between two taps can then be skipped with `fastForward` instead of waited for.
  await page.clock.install()
  await open(page, HOME, people.owner)
  await cards(page, '豆豆').click()
  await expect(button(page, '查看图片')).toHaveCount(3)
  await expect(top(page).getByText(/\d\d:\d\d:\d\d 杭州市-余杭区/)).toBeVisible()
  await expect(comments(page)).toHaveCount(5)
  expect((await received(page, '/post/info'))[0].query).toEqual({ id: '1', type: '2', userPhone: people.owner })

  await button(page, '点赞').click()
  await expect(button(page, '点赞')).toHaveText('6')
  await page.clock.fastForward(1000)
  await button(page, '收藏').click()
  await expect(button(page, '收藏')).toHaveText('3')
  const place = { belongingPlaceName: expect.any(String), belongingPlaceCode: expect.any(String) }
  // The first body went out before either tap and has the id as a string, with user and place. The
  // taps follow in their order, '1' for the like and '3' for the favourite, with the id as a
  // number.
  expect(await bodies(page, '/likeOrCollect')).toEqual([
    { id: '1', userId: 20001, operateType: '5', businessType: 2, serviceId: 561, ...place },
    ...['1', '3'].map(operateType => ({ id: 1, operateType, businessType: 2, serviceId: 561 })),
  ])

  await tap(page, '#我家毛孩子')
  expect(await queryOnTop(page)).toEqual({ title: '我家毛孩子', id: '111', type: 'circle_topic' })
  await page.goBack()
  await button(page, '遛狗小分队').click()
  expect(await queryOnTop(page)).toEqual({ title: '遛狗小分队', id: '11' })
  await page.goBack()
  await tap(page, '返回')
  await expect(cards(page, '豆豆').locator('.function-icon')).toHaveText('6')
  // Post 1 and article 1 share their id. If the like were kept by id alone, a second heart would
  // be filled in this mixed feed.
  await expect(cards(page).locator('img[src*="heart-filled"]')).toHaveCount(1)
  await expect(cards(page, '樱花')).toContainText('2.5万')

  // From the feed of posts, with second thoughts, and back before any reply.
  await tab(page, '动态广场').click()
  await cards(page, '豆豆').click()
  await expect(button(page, '点赞')).toHaveText('6')
  // The tap takes the like back, from 6 to 5, and the page asks for the post again; that answer is
  // held. Both waits are set up before the click, since a wait begun afterwards could miss what
  // has already passed.
  const renew = await hold(page, '/post/info', { booked: true })
  const renewal = page.waitForResponse(/post\/info/)
  await Promise.all([page.waitForRequest(/post\/info/), button(page, '点赞').click()])
  // From here on the replies to likes are held too, so 6, 5, 6, 5 have to show without any word
  // from the server.
  const release = await hold(page, '/likeOrCollect')
  for (const likes of ['6', '5', '6', '5']) {
    await page.clock.fastForward(1000)
    await button(page, '点赞').click()
    renew()
    // `renewal` is one promise, so just the first round really waits. There the old answer arrives
    // right after the tap that led to 6 and must not change it.
    await renewal
    await page.waitForTimeout(100) // what was asked before the tap turns nothing back
    await expect(button(page, '点赞')).toHaveText(likes)
  }
  await tap(page, '返回')
  // The replies arrive after the page was left. The card has to end at 5, the outcome of the last
  // tap.
  release()
  await expect(cards(page, '豆豆').locator('.function-icon')).toHaveText('5')

  await cards(page, '豆豆').click()
  await expect(comments(page)).toHaveCount(5)
  await cutReply(page, '/likeOrCollect')
  await button(page, '点赞').click()
  // A lost reply doesn't turn the like back, neither here nor on the card.
  await expect(button(page, '点赞')).toHaveText('6')
  await tap(page, '返回')
  await expect(cards(page, '豆豆').locator('.function-icon')).toHaveText('6')
})

test('a post reads as it was typed, also over its video', async ({ page }) => {
  // Put into the page as HTML, this text would change: `&times`, `&para` and `&reg` are entities
  // even without a semicolon, and everything from `<N` to the next `>` would vanish as a tag.
  const typed = '拼团 https://a.cn/x?id=88&timestamp=1&params=a&region=hz 人数<N+1就走，费用>20。电话13800000009'
  // Just the text is exchanged, the rest of the reply stays. The change holds for the post and for
  // the video after it.
  await changeReply(page, '/post/info', ({ data, ...reply }) => {
    const { appPostPageVo, ...more } = data as Record<string, object>
    return { ...reply, data: { ...more, appPostPageVo: { ...appPostPageVo, postContent: typed } } }
  })
  await open(page, post(1, 2), people.owner)
  await expect(top(page).getByText(typed, { exact: true })).toBeVisible()
  await open(page, video(5, 1), people.owner)
  // Before the text is unfolded it may stand among other text; afterwards the match has to be
  // exact.
  await expect(top(page).getByText(typed)).toBeVisible()
  await tap(page, '展开全文')
  await expect(top(page).getByText(typed, { exact: true })).toBeVisible()
})

test('a comment is written, and its writer deletes it', async ({ page }) => {
  await open(page, post(1, 2), people.owner)
  await tap(page, '说点什么…')
  await expect(input(page)).toBeFocused()
  await say(page, '  ')
  await expect(toast(page)).toHaveText('请输入评论内容')

  // While it is on its way the page is free, and a refused text is there again.
  const release = await hold(page, '/commentAdd')
  await answer(page, '/commentAdd', { code: 1001, message: '请文明发言' })
  await say(page, '我们也来 ')
  await expect(input(page)).toBeHidden()
  // As long as the first text is unanswered, the input can't even be opened again, which keeps a
  // second one from being sent in between.
  await tapIsRefused(page, '说点什么…', '上次提交还在处理中，请稍候')
  release()
  await expect(toast(page)).toHaveText('请文明发言')
  await expect(input(page)).toHaveValue('我们也来 ')
  await tap(page, '发送')
  await expect(toast(page)).toHaveText('发布成功')
  await expect(comments(page, '我们也来')).toHaveCount(1)
  await expect(tab(page, '评论 4')).toBeVisible()
  // Two blanks alone were refused above, but the blank at the end of a text is sent as it was
  // typed.
  expect((await lastRequest(page, '/commentAdd')).body).toEqual(
    { ...writer, articleId: 1, commentSource: 2, articleContent: expect.stringContaining('豆豆'), commentContent: '我们也来 ', isChildComment: 0 },
  )

  await expect(button(page, '删除')).toHaveCount(1)
  await answer(page, '/riru-dare/ugc/post/delComment/*', { code: 500, message: '请稍后再试' })
  await tap(page, '删除')
  await tap(page, '确认')
  await expect(toast(page)).toHaveText('请稍后再试')
  // The refusal leaves the dialog open, so the second 确认 needs no new tap on 删除.
  await tap(page, '确认')
  await expect(toast(page)).toHaveText('删除成功')
  await expect(tab(page, '评论 3')).toBeVisible()
  // The tab says 3 while 5 entries stand on the page: the two numbers don't count the same things.
  await expect(comments(page)).toHaveCount(5)
})

test('a comment whose reply got lost shows at once, and one that the end of the sign-in cut short is there again after the next', async ({ page }) => {
  await open(page, post(1, 2), people.owner)
  await tap(page, '说点什么…')
  // The comment itself arrives and just its reply is lost. So the page shows it once, yet keeps
  // the text, since it can't know the outcome.
  await cutReply(page, '/commentAdd')
  await say(page, '我们也来')
  await expect(toast(page)).toHaveText('没有收到回复，请先核对，以免重复')
  await expect(comments(page, '我们也来')).toHaveCount(1)
  await expect(input(page)).toHaveValue('我们也来')
  await tap(page, '发送')
  // Sending the same text again asks first, and 取消 keeps it from being posted twice.
  await answerDialog(page, '取消')
  // Closed to look at the comments, it is there again, and only there.
  await backKey(page)
  await expect(input(page)).toBeHidden()
  await act(page, '接得真准', '回复')
  // A draft belongs to what it answers, so the input for another comment starts empty.
  await expect(input(page)).toHaveValue('')
  await backKey(page)
  await tap(page, '说点什么…')
  await expect(input(page)).toHaveValue('我们也来')
  await backKey(page)
  await expect(input(page)).toBeHidden()
  await backKey(page)
  await onTop(page, '/pages/vaziv/commerce')
  await openAbove(page, post(1, 2))
  await tap(page, '说点什么…')
  // Leaving the post ended the draft. The one below, cut short by the sign-in, has to outlive the
  // page.
  await expect(input(page)).toHaveValue('')
  await backKey(page)
  await cutReply(page, '/riru-dare/ugc/post/delComment/*')
  await tap(page, '删除')
  // After the lost reply the page asks for the comments again, finds this one gone, and closes the
  // dialog by itself.
  await tapIsRefused(page, '确认', '没有收到回复，已重新查询')
  await expect(comments(page, '我们也来')).toHaveCount(0)
  await expect(top(page).getByRole('alertdialog')).toHaveCount(0)

  await tap(page, '说点什么…')
  // This code ends the sign-in. After `signIn` the post is opened anew, and the text has to be
  // there.
  await answer(page, '/commentAdd', { code: 9900 })
  await say(page, '带上豆豆')
  await answerDialog(page, '提交')
  await signIn(page)
  await onTop(page, '/pages/vaziv/commerce')
  await openAbove(page, post(1, 2))
  await tap(page, '说点什么…')
  await expect(input(page)).toHaveValue('带上豆豆')
  // Closing and opening the input once more shows that the restored text isn't used up by the
  // first look.
  await backKey(page)
  await tap(page, '说点什么…')
  await expect(input(page)).toHaveValue('带上豆豆')
})

test('answers unfold and fold, and a new one stands once under the one that it answers', async ({ page }) => {
  await open(page, post(1, 2), people.owner)
  const thread = top(page).getByRole('listitem').filter({ hasText: '接得真准' }).getByRole('article')
  await tap(page, '展开 4 条回复')
  // The thread counts the comment itself as well. It has 5 answers: one stood there from the start
  // and 4 were folded. The first page brings 3 of the 5, which makes 4 entries.
  await expect(thread).toHaveCount(4)
  expect(await bodies(page, '/pageList'))
    .toEqual([{ rootCommentId: 100, childId: '101', articleId: 1, pageSize: 3, pageNumber: 1, serviceId: 561, statusCode: [1, 2] }])

  await act(page, '只会看着球', '回复')
  await answer(page, '/commentAdd', { code: 1001, message: '请文明发言' })
  await say(page, '真笨')
  await expect(toast(page)).toHaveText('请文明发言')
  // A refused answer isn't put into the thread, and its input stays open for the next text.
  await expect(thread).toHaveCount(4)
  await say(page, '多练就好')
  // Index 3 is right behind the comment and two answers. Added at the end of the 4 entries, the
  // new answer would have index 4.
  await expect(thread.nth(3)).toContainText('回复 小满：多练就好')
  // The parent stays the comment at the root, 100, while the `receivedReply` fields describe the
  // answer 102 that is replied to.
  expect((await lastRequest(page, '/commentAdd')).body).toEqual({
    ...writer, articleId: 1, commentSource: 2, articleContent: expect.stringContaining('豆豆'), commentContent: '多练就好', isChildComment: 1,
    parentCommentId: 100, receivedReplyCommentId: 102, receivedReplyUserId: '13800000013', receivedReplyUserName: '小满',
    receivedReplyUserAvatar: expect.stringContaining('20013'), receivedReplyComment: '我家的只会看着球飞走。',
  })
  await tap(page, '展开更多')
  // The comment, its 5 answers and the new one make 7; if the next page brought the new one a
  // second time, it would be 8. Folding leaves 2 entries and so hides 5.
  await expect(thread).toHaveCount(7)
  await tap(page, '收起所有回复')
  await expect(thread).toHaveCount(2)
  await expect(button(page, '展开5条回复')).toBeVisible()

  await cutReply(page, '/likeOrCollect')
  await act(page, '接得真准', '赞这条评论')
  await expect(toast(page)).toHaveText('没有收到回复')
  await expect(thread.first().getByRole('button', { pressed: true })).toHaveText('4')
  expect((await lastRequest(page, '/likeOrCollect')).body).toEqual({ id: 100, operateType: '1', businessType: '4', serviceId: 561 })
})

test('a vote takes one choice; an expired one and one for visitors offer no button', async ({ page }) => {
  await open(page, post(3, 4), people.owner)
  await expect(top(page).getByText('进行中')).toBeVisible()
  await tap(page, '确认投票')
  await expect(toast(page)).toHaveText('请选择投票项')
  // Radio buttons keep the last choice, so 儿童阅览室 is voted for, and a single option id is sent.
  for (const name of ['乒乓球室', '儿童阅览室']) await top(page).getByRole('radio', { name }).click()
  const release = await hold(page, '/post/vote')
  await tap(page, '确认投票')
  // The lock has to outlive the page: opened anew, it refuses a second vote while the first is
  // under way. Once that is answered, the choice that was sent shows, not the one tapped since.
  await backKey(page)
  await openAbove(page, post(3, 4))
  await top(page).getByRole('radio', { name: '乒乓球室' }).click()
  await tapIsRefused(page, '确认投票', '上次提交还在处理中，请稍候')
  release()
  await expect(toast(page)).toHaveText('投票成功')
  await expect(top(page).getByRole('radio', { checked: true })).toHaveText('儿童阅览室( 13 票)')
  await expect(button(page, '确认投票')).toBeHidden()
  expect(await bodies(page, '/post/vote')).toEqual([{ postId: 3, voteOptionIds: [1], userPhone: people.owner, serviceId: 561 }])

  // The state alone doesn't decide about the button: vote 7 is 进行中 like vote 3 above, and yet has
  // none.
  for (const [id, state] of [[6, '已过期'], [7, '进行中']] as const) {
    await openAbove(page, post(id, 4))
    await expect(top(page).getByText(state)).toBeVisible()
    await expect(button(page, '确认投票')).toBeHidden()
  }
})

test('the author sees who reacted; a message opens a post at its like or its comment; a failed page comes again', async ({ page, context }) => {
  await fail(page, '/post/info')
  await open(page, post(2, 2), people.owner)
  await expect(top(page)).toContainText('加载失败')
  // Going offline and back makes the browser report the regained connection, and the page loads
  // without a tap on a retry button.
  for (const offline of [true, false]) await context.setOffline(offline)
  await tab(page, '赞和收藏 3').click()
  await expect(top(page).getByRole('listitem')).toHaveText([/小满.*收藏了你的动态/, /老顾.*点赞了你的动态/, /知夏.*点赞了你的动态/])

  // The ids become the places in the reply, 0 to 2. `operateId=2` then means the third entry, 知夏,
  // who moves to the front while the other two keep their order.
  await changeReply(page, '/getMyFavorites', reply => ({ ...reply, data: reply.data.map((one: object, id: number) => ({ ...one, id })) }))
  await openAbove(page, post(2, 2, '&operateTarget=2&operateId=2&viewSource=0&ismsgLike=1'))
  await expect(top(page).getByRole('listitem')).toHaveText([/知夏/, /小满/, /老顾/])
  expect((await lastRequest(page, '/post/info')).query).toEqual({ id: '2', type: '2', userPhone: people.owner, operateId: '2', viewSource: '0' })

  await openAbove(page, post(4, 1, '&operateTarget=1&operateId=900&viewSource=1&commentId=900'))
  await expect(comments(page).first()).toContainText('2幢301')
  expect((await lastRequest(page, COMMENTS)).body).toEqual({
    articleId: '4', pageSize: 10, pageNumber: 1, serviceId: 561, commentSource: 2, statusCode: [1, 2], orderType: '', commentId: '900',
  })
  await fail(page, COMMENTS)
  await scrollUntil(page, '没有更多了')
  await expect(comments(page)).toHaveCount(12)
  // Page 2 is asked for twice because its first attempt fails. The 12 comments are 10 and 2, so
  // nothing is added double.
  expect((await bodies(page, COMMENTS)).slice(-2).map(body => body.pageNumber)).toEqual([2, 2])

  // Whoever answers there can look whether a lost answer has arrived.
  await cutReply(page, '/commentAdd')
  await comments(page).first().getByRole('button', { name: '回复' }).click()
  await say(page, '我来取')
  await expect(comments(page)).toHaveCount(13)
  // The comment from the message keeps its first place after the answer was added, with the answer
  // right below it.
  await expect(comments(page).first()).toContainText('2幢301')
  await expect(comments(page).nth(1)).toContainText('我来取')
})

test('an article shows its formatted text and runs none of it; the sort icon changes the order', async ({ page }) => {
  // Either piece would throw in the page if it ran: the image as it can't be loaded, the script at
  // once.
  const script = '<img src="data:," onerror="throw new Error()"><script>throw new Error()</script>'
  // The guard leaves a reply without a result as it is, instead of making up an article from the
  // script alone.
  await changeReply(page, '/ugcArticle/info', ({ result, ...reply }) => ({ ...reply, result: result && { ...result, content: result.content + script } }))
  await open(page, article(1), people.owner)
  await expect(button(page, '查看图片')).toHaveCount(2)
  await expect(top(page).getByRole('heading', { name: '请您留意' })).toBeVisible()
  await expect(top(page).getByText('园区故事')).toBeVisible()
  await expect(comments(page)).toHaveText([/带爸妈/, /水杉林/])
  await tap(page, '按时间排序')
  await expect(comments(page)).toHaveText([/水杉林/, /带爸妈/])
  expect(await bodies(page, '/ugcArticle/info')).toEqual([{ articleId: '1', userId: 20001, serviceId: 561 }])
  // Comments on an article carry source 1, those on a post 2. The tap turns the two comments
  // round, and its request says 'hot'.
  expect((await lastRequest(page, COMMENTS)).body)
    .toEqual({ articleId: '1', pageSize: 10, pageNumber: 1, serviceId: 561, commentSource: 1, statusCode: [1, 2], orderType: 'hot' })

  await openAbove(page, article(99))
  await expect(top(page)).toContainText('该资讯已被删除/下架')
})

test('a muted person likes, also where the reply gets lost, but does not write; a deleted post says so; a locked one can only be reported', async ({ page }) => {
  await open(page, post(1, 2), people.visitor)
  await expect(comments(page)).toHaveCount(5)
  await tap(page, '说点什么…')
  await expect(toast(page)).toHaveText('抱歉，您已被禁言，无法评论')
  await expect(input(page)).toBeHidden()
  await cutReply(page, '/likeOrCollect')
  await button(page, '点赞').click()
  await expect(toast(page)).toHaveText('没有收到回复')
  await expect(button(page, '点赞')).toHaveText('6')
  await openAbove(page, post(99, 1))
  // The text of the whole page is compared, title and message run together, so nothing else may be
  // written there.
  await expect(top(page)).toHaveText('动态详情该动态已被删除/下架')

  await open(page, post(10, 2), people.owner)
  // The list has one entry, so among the buttons of all comments there is just this one.
  await expect(comments(page).getByRole('button')).toHaveText(['举报'])
  await expect(button(page, '点赞')).toBeHidden()
})
