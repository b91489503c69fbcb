import { routes } from '../../src/routes.ts'
import { answer, answerDialog, button, control, expect, fail, onTop, openAbove, people, queryOf, tap, tapIsRefused, test, toast, top } from './app'
import { addressOf, visitOf } from './every-page'
import { enterHost, heard, openInHost, stranger } from './host'

const hosted = [...routes.keys()].filter(route => routes.get(route)!.web === 'host')

/** Nothing of them needs a name before it is sent. */
const quiet = ['page_appeal/detail_complaint', 'page_appeal/detail_start', 'page_complaint/reassignment', 'page_quality_inspection/input_submit_page']

for (const route of hosted) {
  test(`a host opens ${route}, for its own person alone`, async ({ page }) => {
    const { as = '' } = visitOf(route)
    const token = await enterHost(page, as)
    const strangers: string[] = []
    page.context().on('request', request => {
      const { token: header = token } = request.headers()
      const sent = `${header} ${request.url()} ${request.postData()}`
      if (header !== token || Object.values(stranger).some(value => sent.includes(String(value)))) strangers.push(sent)
    })
    const opened = await openInHost(page, await addressOf(page, route), as === people.owner ? 'vaziv' : 'manager')
    await opened.waitForLoadState('networkidle')
    expect(strangers).toEqual([])
    if (!quiet.includes(route)) expect(await heard(opened, 'getToken')).not.toEqual([])
    await opened.goBack()
    await expect.poll(() => heard(opened, 'backToMain')).toEqual([{ msg: '返回' }])
  })
}

test('without a host none of them opens', async ({ page }) => {
  test.slow()
  for (const route of hosted) {
    await page.goto('about:blank')
    await page.goto(`/tq-vaziv/?app=manager#/${route}`)
    await expect(page.getByRole('main')).toContainText('没有这个页面')
    await expect(top(page)).toHaveCount(0)
  }
})

test('the colleagues to choose from are those of the host’s estate', async ({ page }) => {
  await enterHost(page, people.steward, '562')
  const opened = await openInHost(page, '/page_appeal/detail_complaint?work_id=1')
  await button(opened, '选择人').click()
  await onTop(opened, '/pages/common/select_person')
  expect(await queryOf(page, '/queryPeopleStaffList')).toMatchObject({ service_id: '562', tokenObj: '***#11' })
  await tap(opened, '返回')
  await onTop(opened, '/page_appeal/detail_complaint')
  await tap(opened, '返回')
  await expect.poll(() => heard(opened, 'backToMain')).toHaveLength(1)
})

test('when the sign-in has run out the host is shown, not a login page of ours', async ({ page }) => {
  await enterHost(page, people.steward)
  await answer(page, '/queryDcbx', { code: 9900 })
  const opened = await openInHost(page, '/page_repair/repair_notify')
  await expect(toast(opened)).toHaveText('用户未登陆或登陆信息失效,请重新登陆！')
  await expect.poll(() => heard(opened, 'backToMain')).toHaveLength(1)
  await onTop(opened, '/page_repair/repair_notify')
})

test('a form that a host has opened stays after a lost reply, and is closed only after the words of its success', async ({ page }) => {
  await enterHost(page, 'repairer')
  const { work_id, event_id } = await control(page, 'repair/next', { status: '待处理' })
  const opened = await openInHost(page, `/page_appeal/detail_close?work_id=${work_id}&event_id=${event_id}&bulletin_type=1`)
  await top(opened).getByRole('radio').first().click()
  await top(opened).getByRole('textbox').fill('重复报修')
  await fail(page, '/closeWork')
  await opened.clock.install({ time: 0 })
  await opened.clock.pauseAt(1000)
  await tapIsRefused(opened, '提交', '没有收到回复，请先核对，以免重复')
  await opened.clock.runFor(5000)
  await expect(top(opened).getByRole('textbox')).toHaveValue('重复报修')
  await tap(opened, '提交')
  await answerDialog(opened, '再次提交')
  await expect(toast(opened)).toHaveText('提交成功')
  await opened.clock.runFor(1500)
  expect(await heard(opened, 'backToMain')).toEqual([])
  await expect(opened.getByText('加载中...'), 'no second tap').toBeVisible()
  await opened.clock.resume()
  await expect.poll(() => heard(opened, 'backToMain')).toEqual([{ msg: '返回' }])
})

test('a host closes a refused application together with the panel for its reason', async ({ page }) => {
  await enterHost(page, people.steward)
  const opened = await openInHost(page, '/page_vacant/manage_check/vacant_check_detail?id=1&type=0')
  await tap(opened, '驳回')
  await top(opened).getByRole('textbox').fill('资料不全')
  await fail(page, '/decideVacancy')
  await tapIsRefused(opened, '提交', '没有收到回复，请先核对，以免重复')
  await tap(opened, '提交')
  await answerDialog(opened, '再次提交')
  await expect.poll(() => heard(opened, 'backToMain')).toEqual([{ msg: '返回' }])
})

test('from an owner card that was applied for in a host the way leads to the host’s own list', async ({ page }) => {
  await enterHost(page, people.owner)
  const opened = await openInHost(page, '/page_vaziv_card/vaziv/apply_vaziv_card', 'vaziv')
  await openAbove(opened, '/page_vaziv_card/vaziv/vaziv_card_submit?type=success&btnText=去查看')
  await tap(opened, '去查看')
  await expect.poll(() => heard(opened, 'backToMain')).toEqual([{ msg: '返回' }])
})
