/*
 * Follows a gift of the staff welfare campaign from the certificate to its delivery, as goods sent
 * to an address or as a card with a code. One gift per person is the rule behind the button texts:
 * after a claim the gift reads 已领取 and what else is in stock reads 无法领取. Between the steps,
 * replies are refused, lost or emptied to show that the page neither claims twice nor forgets a
 * claim. The last test opens the card and address pages directly in the app, without the campaign
 * around them.
 */
import type { Page } from '@playwright/test'
import { answer, answers, bodies, control, cutReply, expect, fail, open, openAbove, people, tap, test, toast, top } from './app'
import { buttonInside, openCampaign, openedWebPage, popup, shown, tapInside, tapTwice, toastInside } from './campaign'

const { owner, tenant } = people
const CLAIM = '/240304/topicPage/exchangePrize'
/**
 * The keys are those of the /addAddress body, so the object serves both to fill the form and to
 * check what was sent.
 */
const to = { name: '林小禾', address: '禾邻花园3#楼 1201', phone: '020-88886666' }

/**
 * Buttons come in the order of the gifts, so the index passed to certifyAndChoose is the position
 * in the list: 0 and 1 can be claimed, 2 is sold out.
 */
const giftButtons = (page: Page) => shown(page).getByRole('listitem').getByRole('button')
const field = (page: Page, name: string) => shown(page).getByRole('textbox', { name, exact: true })
const heading = (page: Page, name: string) => expect(shown(page).getByRole('heading', { name })).toBeVisible()

/** From the tap on a gift, as somebody without a certificate, to the question whether to claim it. */
async function certifyAndChoose(page: Page, gift: number) {
  await giftButtons(page).nth(gift).click()
  await tapInside(page, '前往完成员工认证')
  await field(page, '员工工号').fill('10009001')
  await shown(page).getByPlaceholder('密码').fill('Heling#2024')
  await tapInside(page, '认证')
  await expect(toastInside(page)).toHaveText('员工工号认证成功')
  // Being certified does not resume the first tap; the gift has to be chosen again.
  await giftButtons(page).nth(gift).click()
  // The gift's name is left open in the pattern, so that this works for whichever gift was tapped.
  await expect(popup(page)).toContainText(/是否确认领取【.+】领取后无法更改哦/)
}

test('an employee proves it, claims goods once, and says where to send them', async ({ page, context }) => {
  await openCampaign(page, 'staffWelfare3', owner)
  await expect(giftButtons(page)).toHaveText(['立即领取', '立即领取', '已售罄'])
  await certifyAndChoose(page, 0)
  // toContainEqual, because other events may have been reported to the same address before this
  // one.
  expect(await bodies(page, '/UVPV')).toContainEqual({ version: '1-12', type: 'clickGainFail', timeValue: 0, userName: owner })

  await tapTwice(buttonInside(page, '确认领取'))
  await heading(page, '填写收件人信息')
  expect(await bodies(page, CLAIM)).toEqual([{ serviceId: '561', prizeId: 30401 }])

  // A form that was left is no loss.
  await tapInside(page, '返回')
  await expect(giftButtons(page)).toHaveText(['已领取', '无法领取', '已售罄'])
  await expect(shown(page)).toContainText('剩余库存119份')
  // The first list of companies comes empty.
  await answer(page, '/queryHljStaffAssignedInfoByType', { code: 1000, result: [] })
  await tapInside(page, '奖品')
  await tapInside(page, '查看详情')

  // Polled, since the second request follows only after the empty reply to the first. An empty
  // list must be asked for again, or no company could be chosen.
  await expect.poll(() => bodies(page, '/queryHljStaffAssignedInfoByType')).toEqual([{ staffType: 20 }, { staffType: 20 }])
  await shown(page).getByRole('button', { name: '员工认证本人所归属公司' }).click()
  await expect(popup(page)).toContainText('请选择所属公司')
  await tapInside(page, '禾邻科技')
  // The company alone is not enough: the three text fields are still empty.
  await tapInside(page, '确认兑换')
  await expect(toastInside(page)).toHaveText('请完善信息')
  await field(page, '收件人').fill(to.name)
  await field(page, '收件地址').fill(to.address)
  await field(page, '收件人联系方式').fill(to.phone)
  // The form must survive a failed sending: nothing is typed again before the next try.
  await context.setOffline(true)
  await tapInside(page, '确认兑换')
  await expect(toastInside(page)).toContainText('网络异常')
  await context.setOffline(false)
  await tapTwice(buttonInside(page, '确认兑换'))
  await expect(toastInside(page)).toHaveText('您已提交成功')
  // A single body, in spite of the offline try and the double tap. The record's id is made by the
  // server, so only its form is checked.
  expect(await bodies(page, '/addAddress')).toEqual([{ recordId: expect.stringMatching(/^\d+$/), company: '禾邻科技', ...to }])

  await tapInside(page, '奖品')
  await tapInside(page, '查看详情')
  await heading(page, '兑换详情')
  await expect(field(page, '员工认证本人所归属公司')).toHaveValue('禾邻科技')
  await expect(field(page, '收件地址')).toHaveValue(to.address)
  // Once sent, the address can be read but not sent again.
  await expect(buttonInside(page, '确认兑换')).toHaveCount(0)
})

test('a card is claimed after a refusal and a dropped connection, and its code is copied', async ({ page, context, baseURL }) => {
  // Reading the clipboard back further down needs this permission.
  await context.grantPermissions(['clipboard-read', 'clipboard-write'])
  await fail(page, '/visit/userList')
  // This refusal merely says that nothing was claimed so far; the three gifts must show all the
  // same.
  await answer(page, '/checkExchange', { code: 1001, message: '暂无兑换记录' })
  await openCampaign(page, 'staffWelfare3', tenant)
  await shown(page).getByText('点击重试').click()
  await expect(giftButtons(page)).toHaveCount(3)
  // A null instead of an empty list has to count as no prizes too.
  await answer(page, '/visit/records', { code: 1000, result: null })
  await tapInside(page, '奖品')
  await expect(popup(page)).toContainText('您还没有领取礼品哦')
  await tapInside(page, '我知道了')
  await certifyAndChoose(page, 1)

  // Two failures with different ends. When the server reports trouble, the question stays open and
  // can be confirmed again. When the request itself fails, the question closes, and the gift has
  // to be tapped anew.
  await control(page, 'campaign/trouble', { message: '库存服务异常' })
  await tapInside(page, '确认领取')
  await expect(toastInside(page)).toHaveText('网络异常，请求失败')
  await expect(popup(page)).toBeVisible()
  await fail(page, CLAIM)
  await tapInside(page, '确认领取')
  await expect(popup(page)).toBeHidden()
  await giftButtons(page).nth(1).click()
  await tapInside(page, '确认领取')

  await heading(page, '您的虚拟卡券信息')
  await tapInside(page, '复制')
  await expect(toastInside(page)).toHaveText('内容已复制')
  expect(await page.evaluate(() => navigator.clipboard.readText())).toMatch(/^HL-\d+-8826$/)

  await tapInside(page, '返回')
  // An exchange code that is a web address is opened as a page instead of being shown for copying.
  // It lies under baseURL, so the test's own server answers it.
  await answer(page, '/visit/records', { code: 1000, result: [{ prizeType: 3, exchangeType: 1, exchangeCode: `${baseURL}/yhxy` }] })
  await tapInside(page, '奖品')
  await tapInside(page, '查看详情')
  expect(await openedWebPage(page, '爱奇艺会员')).toBe(`${baseURL}/yhxy`)
})

test('a claim whose reply got lost is known, and its gift waits among the prizes', async ({ page }) => {
  await openCampaign(page, 'staffWelfare3', tenant)
  await certifyAndChoose(page, 1)
  await cutReply(page, CLAIM)
  await tapInside(page, '确认领取')
  await expect(toastInside(page)).toHaveText('没有收到回复，已重新查询')
  // The claim did count, and the page found that out by asking again: this time the second gift is
  // the claimed one and the first is barred.
  await expect(giftButtons(page)).toHaveText(['无法领取', '已领取', '已售罄'])
  await tapInside(page, '奖品')
  await tapInside(page, '查看详情')
  await heading(page, '您的虚拟卡券信息')
})

test('in the app the form asks for no company and answers its opener; a card without a code copies nothing', async ({ page }) => {
  const { id } = await control(page, 'campaign/win', { who: owner, code: 'POINTS', name: '白瓷茶壶' })
  await open(page, '/page_activity_topic/virtualCardInfo?prizeId=1', owner)
  await expect(top(page)).toContainText('暂无兑换码')
  await expect(top(page).getByRole('button', { name: '复制' })).toBeDisabled()
  expect(await bodies(page, '/exchangeDetail')).toEqual([{ prizeId: '1', userPhone: owner }])

  // The address travels as JSON inside a query, and its # and blank would not get through
  // unencoded.
  await openAbove(page, `/page_activity_topic/deliveryAddress?disabled=0&source=1&id=${id}&address=${encodeURIComponent(JSON.stringify(to))}`)
  await expect(top(page).getByRole('textbox')).toHaveCount(3)
  await tap(page, '确认兑换')
  await expect(toast(page)).toHaveText('提交成功')
  // The id was a number when control returned it, but a string after its way through the address.
  // The company stays empty because the form has no field for it.
  expect(await bodies(page, '/addAddress')).toEqual([{ recordId: String(id), company: '', ...to }])
  // The opener gets exactly one answer, although nothing but the toast tells the user.
  expect(await answers(page)).toEqual([['callBack', { type: 1 }]])
})
