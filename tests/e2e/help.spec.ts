/*
 * Covers the help and about pages: writing and reading feedback, help texts, configured texts, the
 * version check and the settings. State on the server, such as existing feedbacks or a newer
 * version, is prepared through control, while fail, answer and page.route bend single replies.
 * These have to be in place before the page or tap that sends the request. Several tests then
 * check the recorded requests as a whole, which shows repeats as well as wrong fields.
 */
import {
  answer, answerDialog, backKey, bodies, button, control, expect, fail, inside, lastRequest, link, onTop, open, openAbove, people, queryOnTop, tap, test,
  toast, top,
} from './app'

const at = (name: string) => `/pages/base_info/${name}`

test('a feedback is sent once, kept after a failure, and answered', async ({ page }) => {
  await open(page, at('feed_back'), people.owner)
  await tap(page, '体验问题')
  await tap(page, '提交')
  await expect(toast(page)).toHaveText('反馈内容不能为空!')
  await top(page).getByRole('textbox').fill('字能再大一点吗')
  await fail(page, '/mobile/save')
  await tap(page, '提交')
  // After a request without a reply the form keeps its text, and a second attempt needs a
  // confirmation. Hence two equal bodies below, but only one request for the points.
  await expect(toast(page)).toHaveText('没有收到回复，请先核对，以免重复')
  await tap(page, '提交')
  await answerDialog(page, '再次提交')
  await expect(toast(page)).toHaveText('任务完成！获得5禾豆')
  await onTop(page, at('feed_back'))
  const sent = {
    feedbackType: '2', feedbackTypeName: '体验问题', token: '***', serviceId: 561, userType: 1,
    custPhoneModel: expect.any(String), appVersion: expect.stringMatching(/^\d+\.\d+/), feedbackContent: '字能再大一点吗',
  }
  expect(await bodies(page, '/mobile/save')).toEqual([sent, sent])
  expect(await bodies(page, '/addExperience')).toEqual([{ taskCode: 'CZ00006', userPhone: people.owner, userName: '周雨禾' }])

  await tap(page, '我的反馈')
  await expect(top(page).getByRole('tab')).toHaveText(['全部 (1)', '已回复'])
  await button(page, '字能再大一点吗').click()
  await expect(top(page)).toContainText('暂未回复，请耐心等待')

  // The answer is shown as markup, not as plain text: the bold part must survive, while the
  // image's onerror attribute must not reach the page.
  await control(page, 'feedback/answer', { answer: '<b>已改进</b><img src="data:," onerror="document.title = `ran`">' })
  await openAbove(page, at('feed_my_back'))
  await top(page).getByRole('tab', { name: '已回复 (1)' }).click()
  await top(page).getByRole('tabpanel', { name: '已回复' }).getByRole('button').click()
  await expect(top(page).locator('b')).toHaveText('已改进')
  await expect(top(page).locator('[onerror]')).toHaveCount(0)
})

test('feedbacks come in twenties, and are there even without the types', async ({ page }) => {
  await control(page, 'feedback/add', { who: people.owner, count: 45 })
  await fail(page, '/configCodes/queryConfigCodeList')
  await open(page, at('feed_back'), people.owner)
  await tap(page, '我的反馈')
  const list = top(page).getByRole('tabpanel').first()
  // The 45 feedbacks come as 20, 20 and 5. The loop scrolls once more after the last of them, and
  // that must not ask for a fourth page.
  for (const count of [20, 40, 45]) {
    await expect(list.locator('.link-row')).toHaveCount(count)
    await list.evaluate(panel => panel.scrollTo(0, panel.scrollHeight))
  }
  // The other tab asks the same address with a status of its own, so only the requests of the
  // first tab are compared.
  expect((await bodies(page, '/queryFeedbackList')).filter(body => body.feedbackStatus === ''))
    .toEqual([1, 2, 3].map(number => ({ custPhone: people.owner, page: number, pageSize: 20, feedbackStatus: '' })))
})

test('a list that was refused in another tab waits there, and says nothing on the way back', async ({ page }) => {
  await control(page, 'feedback/add', { who: people.owner, count: 1 })
  let refused = 0
  await page.route('**/queryFeedbackList', route => {
    // An empty status belongs to the first tab, whose request goes on to the usual answer. The
    // other tab gets a normal HTTP reply that carries an error code in its body.
    if (route.request().postDataJSON().feedbackStatus === '') return route.fallback()
    refused++
    return route.fulfill({ json: { code: 1001, message: '系统繁忙' } })
  })
  await open(page, at('feed_my_back'), people.owner)
  await expect(toast(page)).toHaveText('系统繁忙')
  await top(page).getByRole('tabpanel').first().getByRole('button').click()
  await onTop(page, at('feed_my_back_detail'))
  await backKey(page)
  await onTop(page, at('feed_my_back'))
  await top(page).getByRole('tab', { name: '已回复' }).click()
  await button(page, '点击重试').click()
  // One refusal came with the opening and one with the retry. Loading the list again on the way
  // back would have made it three.
  await expect.poll(() => refused).toBe(2)
})

test('the help centre answers a question and leads on to the feedback; a configured text has the server\'s title', async ({ page, baseURL }) => {
  await open(page, at('help_feedBack'))
  await button(page, '门禁通行').click()
  await tap(page, '怎样用手机开门？')
  await expect(top(page).getByRole('img', { name: '手机开门' })).toBeVisible()
  expect(await bodies(page, '/selectListByTypeId')).toEqual([{ typeId: '1' }])
  expect(await lastRequest(page, '/selectById')).toEqual({ body: {}, query: { id: '101' } })
  // The first step back leaves the answer, the second the list of questions, and the feedback link
  // is on the help centre below.
  await backKey(page)
  await backKey(page)
  await tap(page, '意见反馈')
  await expect(top(page).locator('.link-row')).toHaveText(['功能异常', '体验问题', '新功能建议', '其他']) // a guest has no feedback
  await tap(page, '功能异常')
  await onTop(page, '/pages/login/login') // before anything is written

  await openAbove(page, at('prompt?config_code=cpfk&title=产品反馈'))
  // The server's title wins over the one in the address.
  await expect(top(page).getByRole('heading', { level: 1 })).toHaveText('反馈须知')
  expect((await lastRequest(page, '/queryConfigs')).query).toEqual({ config_code: 'cpfk', type: 'page' })
  // The code is matched with its case: cpfk has a text, CPFK has none.
  await openAbove(page, at('prompt?config_code=CPFK'))
  await expect(top(page)).toContainText('暂无数据～')

  await answer(page, '/queryConfigs', { config_title: '开票须知', content: `<a href="${baseURL}/yhxy">服务协议</a>` })
  await openAbove(page, at('prompt?config_code=wddzfp'))
  await link(page, '服务协议').click()
  await tap(page, '关闭')
  await onTop(page, at('prompt')) // a form may lie below it
})

test('help that fails to load offers a retry, and never reads as empty', async ({ page }) => {
  await fail(page, '/selectListByTypeId', 1)
  await open(page, at('help_list?typeId=1'), people.owner)
  await button(page, '点击重试').click()
  await expect(button(page, '怎样用手机开门')).toBeVisible()
})

test('only a real comparison offers an update', async ({ page }) => {
  await open(page, at('about_us'), people.owner)
  await tap(page, '当前版本')
  await expect(toast(page)).toHaveText('当前已是最新版本')

  await control(page, 'version', { latest: '99.0.0' })
  // Both failures are used up before the second tap, which therefore gets the real reply with
  // 99.0.0. The failed check must show an error and not claim that the app is up to date.
  await fail(page, '/queryAppVersion', 2)
  await openAbove(page, at('about_us'))
  await tap(page, '当前版本')
  await expect(toast(page)).toHaveText('网络异常，请求失败')
  await tap(page, '当前版本')
  await expect(top(page).getByRole('dialog')).toContainText('99.0.0')
  // A click beside the dialog closes it, and the row must still point to the new version
  // afterwards.
  await page.mouse.click(10, 400)
  await expect(top(page).getByRole('dialog')).toBeHidden()
  await expect(button(page, '当前版本')).toContainText('new')
})

test('agreements, the filing and the switch for recommendations', async ({ page, baseURL }) => {
  await open(page, at('about_us'), people.owner)
  await tap(page, '《zor用户隐私政策》')
  expect(await queryOnTop(page)).toEqual({ title: 'zor用户隐私政策', url: `${baseURL}/ysxy`, isNav: 'true', sourcePage: '关于我们' })
  await openAbove(page, at('about_us'))
  await tap(page, 'ICP备案')
  await expect(top(page)).toContainText('ICP备案号：浙ICP备')
  await button(page, '政务服务平台').click()
  await expect(inside(page).getByText('已备案')).toBeVisible()

  await open(page, at('pushPerson'), people.owner)
  await top(page).getByRole('switch', { checked: false }).click()
  // The reload drops whatever the page held in memory, so the switch can only be on if the choice
  // was kept elsewhere.
  await page.reload()
  await expect(top(page).getByRole('switch')).toBeChecked()
})
