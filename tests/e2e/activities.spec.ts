/*
 * Follows residents, visitors and guests through activities, from the list to signing up,
 * cancelling and sharing. Two kinds are covered, with paths and request bodies of their own: those
 * reached from the list or a link, and community ones, which are joined and left through a single
 * path. Many tests hold, cut or fail a reply first and then check that the page ends up with what
 * the server has. Along the way the exact bodies are compared, including whether an id is a string
 * or a number.
 */
import type { Page } from '@playwright/test'
import {
  answer, answerDialog, backKey, bodies, button, changeReply, control, cutReply, expect, fail, hold, lastRequest, onTop, open, people, queryOnTop, sent, tap, tapIsRefused, test,
  toast, top,
} from './app'
import { scrollTo } from './community'

const DETAIL = '/page_activity/myActivity_detail'
const KITES = `${DETAIL}?business_id=7001&activityStatus=1`
const PICNIC = '/page_ugc/ugc_activity_detail?business_id=8001&activityStatus=2'
/**
 * The same question is expected from the list, without a profile and from a shared link, so the
 * ids must come out alike by all three ways. `business_id` is a string, the other two ids are
 * numbers.
 */
const asked = { from: 1, newFrom: 3, business_id: '7001', service_id: 561, cust_id: 20001, myself: 0, oneself: 0 }

async function confirm(page: Page, question: string) {
  await top(page).getByRole('alertdialog', { name: question }).getByRole('button', { name: '确认' }).click()
}

test('a resident finds an activity in the list, signs up for two, and cancels', async ({ page }) => {
  await open(page, '/page_activity/myActivity', people.owner)
  const cards = top(page).locator('.activity-card')
  // Pages of 20: two full ones and a last one with 2 make 42. The scroll after the last count
  // finds nothing further and brings up the toast.
  for (const count of [20, 40, 42]) {
    await expect(cards).toHaveCount(count)
    await scrollTo(page)
  }
  await expect(toast(page)).toHaveText('没有更多数据了')
  await button(page, '风筝节').click()
  await expect(top(page)).toContainText('名额：30已报名：3人')
  expect(await bodies(page, '/queryOldDetailList')).toEqual([asked])

  await tap(page, '我要报名')
  const plus = top(page).locator('.van-stepper__plus')
  // The stepper starts at 1 and a person costs 20 yuan, so two taps give 40 and 60. Three is the
  // limit; the minus then leads back to 2, the `count` expected in the request.
  for (const amount of ['40元', '60元']) {
    await plus.click()
    await expect(top(page)).toContainText(`缴费金额${amount}`)
  }
  await expect(plus).toBeDisabled()
  await top(page).locator('.van-stepper__minus').click()
  await top(page).getByLabel('备注').fill('带一个孩子')
  // Holds back the details that the page asks for after signing up, so that the moment between
  // success and fresh numbers can be checked: the button must be disabled then.
  const release = await hold(page, '/queryOldDetailList')
  // Both clicks happen in one run of script, before the page can redraw a disabled button. The
  // single body checked below shows that the second was ignored.
  await button(page, '确认提交').evaluate((submit: HTMLElement) => [1, 2].forEach(() => submit.click()))
  await expect(toast(page)).toHaveText('报名成功')
  await expect(button(page, '我要报名')).toBeDisabled()
  release()
  // The 3 from before plus the 2 just signed up.
  await expect(top(page)).toContainText('已报名：5人')
  expect(await bodies(page, '/activitySignUp')).toEqual([{
    serviceId: 561, token: '***', business_id: '7001', from_sign: '16', cust_name: '周雨禾', telephone: people.owner, count: 2,
    order_remark: '带一个孩子', pricing_plan_id: '70011', pricing_plan_name: '风筝材料包',
  }])

  // The reply carries two texts, and the one in `result_msg` has to be shown, not the bare
  // `message`.
  await answer(page, '/cancelSignUp', { code: 1001, message: 'fail', result: { result_msg: '请稍后再试' } })
  await tap(page, '取消报名')
  await confirm(page, '确认取消该活动吗')
  await expect(toast(page)).toHaveText('请稍后再试')
  // Nobody has tapped "取消报名" again: the question must stay open after a failure so that it can be
  // confirmed once more.
  await confirm(page, '确认取消该活动吗')
  await expect(toast(page)).toHaveText('取消成功')
  await expect(button(page, '我要报名')).toBeVisible()
  await expect(top(page)).toContainText('已报名：3人')

  // Whatever gets lost on the way, the page shows what the server has.
  await cutReply(page, '/activitySignUp')
  await tap(page, '我要报名')
  await tapIsRefused(page, '确认提交', '没有收到回复，请先核对，以免重复')
  await tap(page, '返回')
  // Cancelling is possible only because the sign-up had reached the server although its reply was
  // lost. This time the cancellation's reply is lost, and the page must find that out too.
  await cutReply(page, '/cancelSignUp')
  await tap(page, '取消报名')
  await confirm(page, '确认取消该活动吗')
  await expect(button(page, '我要报名')).toBeEnabled()
  expect((await lastRequest(page, '/cancelSignUp')).body)
    .toEqual({ tokenObj: '***#21', serviceId: 561, business_id: '7001', cust_id: '20001', order_id: expect.any(Number), pricing_plan_id: 70011 })
  await tap(page, '我要报名')
  await tap(page, '确认提交')
  // After a submission with an unknown outcome the form asks before it sends another.
  await answerDialog(page, '再次提交')

  // Whoever has cancelled signs up again like everybody else. The form closes also where it was opened again meanwhile.
  await tap(page, '取消报名')
  await confirm(page, '确认取消该活动吗')
  // Held while the form is left and opened afresh. When the reply comes, it must close this second
  // form as well, or the button behind it wouldn't be reachable.
  const finish = await hold(page, '/activitySignUp')
  await tap(page, '我要报名')
  await tap(page, '确认提交')
  await backKey(page)
  await tap(page, '我要报名')
  finish()
  await expect(button(page, '取消报名')).toBeEnabled()
})

test('without a profile, an activity is asked for with the person that its list names', async ({ page }) => {
  // Enough failures for the whole test, so the profile never arrives. The ids in the body must
  // then come from the list.
  await fail(page, '/qry_cust_info', 99)
  await open(page, '/page_activity/myActivity', people.owner)
  await button(page, '风筝节').click()
  await expect(button(page, '我要报名')).toBeVisible()
  expect(await bodies(page, '/queryOldDetailList')).toEqual([asked])
})

test('several items have their own buttons, whoever has shared the link; the contact is called', async ({ page }) => {
  // The link names another person's `cust_id`. The third item still offers to cancel, so the
  // buttons must go by who is signed in, not by who shared the link.
  await open(page, `${DETAIL}?business_id=7002&serviceId=561&activityStatus=1&cust_id=20013`, people.owner)
  await expect(top(page)).toContainText('报名项目 1/3')
  await expect(top(page).getByRole('listitem')).toHaveText(['亲子组还差3人我要报名', '长者组名额已满', '试吃评委取消报名'])
  await tap(page, '联系发起人')
  await page.getByRole('dialog', { name: '联系发起人' }).getByRole('button', { name: '呼叫' }).click()
  await expect.poll(async () => JSON.stringify(await sent(page))).toContain('tel:0571-88880000')
})

test('a shared link previews the activity for a guest', async ({ page }) => {
  await open(page, KITES, people.owner)
  await tap(page, '分享')
  await button(page, '复制链接').click()
  await expect(toast(page)).toHaveText('复制成功')
  const [{ text: link }] = await sent(page, 'copy')
  expect(link).toContain(`#${DETAIL}?shareActivity=1&business_id=7001&serviceId=561&activityStatus=1&cust_id=20001&activityPath=`)
  await page.goto(String(link))
  await expect(top(page)).toContainText('活动地点：园区中心广场')
  await expect(top(page)).not.toContainText('我要报名')
  // Two equal bodies, the first from the resident's page and the second from the link, which
  // carries the ids itself.
  expect(await bodies(page, '/queryOldDetailList')).toEqual([asked, asked])
})

test('a visitor is asked for an identity; a sign-up that fails keeps its remark', async ({ page }) => {
  await open(page, KITES, people.visitor)
  await tap(page, '我要报名')
  await confirm(page, '请先进行身份认证')
  await onTop(page, '/page_house/select_identity')

  await open(page, KITES, people.tenant)
  await tap(page, '我要报名')
  await top(page).getByLabel('备注').fill('晚到十分钟')
  await fail(page, '/activitySignUp')
  await tapIsRefused(page, '确认提交', '没有收到回复，请先核对，以免重复')
  // The first attempt failed and left places free. Now the activity is filled, so the repeated one
  // gets a real refusal, and the remark must outlast both.
  await control(page, 'activity/fill', { business_id: 7001 })
  await tap(page, '确认提交')
  await answerDialog(page, '再次提交')
  await expect(toast(page)).toHaveText('剩余名额不足')
  await expect(top(page).getByLabel('备注')).toHaveValue('晚到十分钟')
})

test('a community activity is joined and left, and lists who takes part without their phones', async ({ page }) => {
  await changeReply(page, '/queryActionInfo', ({ result, ...reply }) => {
    // `Object(result)` turns a missing result into an empty object, so that `.data` can be read
    // without an error. The name of the plan becomes null, and the requests checked below must
    // pass it on as null.
    const data = Object(result).data?.map((one: object) => ({ ...one, pricing_plan_name: null }))
    return { ...reply, result: { data } }
  })
  await open(page, PICNIC, people.owner)
  await tap(page, '我要报名')
  await confirm(page, '确认参与该活动?')
  await expect(toast(page)).toHaveText('报名成功')
  await button(page, /共\s*5\s*人参与/).click()
  await expect(top(page).getByRole('listitem')).toHaveText(['顾长林一', '梁小满二', '韩松三', '唐一诺', '周雨禾'])
  // The names travel in the address of the list page, and the phone numbers mustn't travel with
  // them.
  expect((await queryOnTop(page)).type).not.toContain('138000')
  await tap(page, '返回')

  await tap(page, '取消报名')
  await confirm(page, '确认取消该活动报名?')
  await expect(toast(page)).toHaveText('取消报名成功')
  await expect(button(page, '我要报名')).toBeEnabled()
  // Joining and leaving send the same body and differ only in `status_cd`: 1 first, then 2.
  expect(await bodies(page, '/joinActivity')).toEqual(['1', '2'].map(status_cd => ({
    business_inst_id: 80011, business_id: 8001, business_type_cd: '30', status_cd, serviceId: 561, pricing_plan_id: 80012,
    pricing_plan_name: null, business_name: '草坪野餐会：一家带一道拿手菜',
  })))
  expect((await lastRequest(page, '/queryActionInfo')).body).toEqual({ business_id: '8001', serviceId: 561 })

  await open(page, PICNIC.replace('8001', '8002'), people.owner)
  await expect(top(page)).toContainText('该活动已被删除/下架')
})
