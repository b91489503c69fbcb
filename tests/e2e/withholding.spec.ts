/*
 * Drives the withholding pages in a browser, with replies forced wherever a refusal or failure is
 * wanted. The first test takes WeChat signing through half answers, refusals, a failed request, a
 * start and a device without the app. The second signs two bank cards and assigns houses, and its
 * steps build on each other: the house saved for the first card decides what the second may
 * choose. A forced reply or failure serves one request, after which the ordinary test reply comes
 * back.
 */
import type { Page } from '@playwright/test'
import {
  answer, bodies, button, changeReply, expect, fail, inside, lastRequest, onTop, open, people, pretend, queryOnTop, received, region, sent, tap, test, toast, top,
} from './app'

const area = '/page_payment_withholding'
const resident = { service_id: '561', tokenObj: '***#21' }

const dialog = (page: Page) => page.getByRole('alertdialog')

/**
 * Needs the list on top. Two pages in a row have a button with the same name, so the check between
 * the taps keeps the second tap off the first page. Either choice must lead back to the list.
 */
async function atTheBank(page: Page, choice: string) {
  await tap(page, '去签约')
  await onTop(page, `${area}/bank_add`)
  await tap(page, '去签约')
  await onTop(page, '/pages/common/pv_webview')
  expect((await queryOnTop(page)).url).toMatch(/\/outside\/question\?id=\d+$/)
  await inside(page).getByRole('button', { name: choice }).click()
  await onTop(page, `${area}/bank_withholding`)
}

test('WeChat is started only by a full yes, and every no is explained', async ({ page }) => {
  const path = '/addWinXinAgreement'
  await open(page, `${area}/payment_withholding`, people.owner)
  // Status 's' with code 201 is only half a yes and must not start WeChat.
  await answer(page, path, { status: 's', code: 201 })
  await tap(page, '微信代扣')
  expect(await lastRequest(page, path)).toEqual({ body: {}, query: { ...resident, type: 'weixin' } })
  await expect(button(page, '微信代扣')).toHaveAttribute('aria-busy', 'false')

  // Code 102 gets the app's own words in place of the server's, the other two show msg. Code 200
  // is still a no while the status is 'f'.
  for (const [reply, words] of [
    [{ status: 'f', code: '102', msg: '未配置' }, '您当前所在的社区还没有开通此功能，如需要可联系服务中心处理喔'],
    [{ status: 'f', code: 200, msg: '已签约' }, '已签约'],
    [{ status: 'fs', code: 500, msg: '系统繁忙' }, '系统繁忙'],
  ] as const) {
    await answer(page, path, reply)
    await tap(page, '微信代扣')
    await expect(dialog(page)).toContainText(words)
    await dialog(page).getByRole('button', { name: '好的，我知道了' }).click()
  }
  await fail(page, path)
  await tap(page, '微信代扣')
  await expect(toast(page)).toHaveText('请求失败，请联系管理员！')

  await tap(page, '微信代扣')
  await expect(dialog(page)).toContainText('2、设置划扣房产')
  await dialog(page).getByRole('button').click()
  await pretend(page, { apps: [] })
  await tap(page, '微信代扣')
  await expect(dialog(page)).toContainText('当前环境不支持微信操作!')
  // A single start in the whole test: neither the reply with code 201 nor the tap without
  // installed apps may add one.
  expect(await sent(page, 'miniProgram')).toEqual([{ kind: 'miniProgram', id: 'gh_fee_withholding', path: 'pages/index/index', type: 0 }])
})

test('two cards are signed at the bank, and a house belongs to one of them', async ({ page }) => {
  await open(page, `${area}/payment_withholding`, people.owner)
  await fail(page, '/queryAgreements')
  await tap(page, '银联代扣')
  await expect(toast(page)).toHaveText('网络异常，请求失败')
  // A failed load must not pass for an owner without cards.
  await expect(top(page)).not.toContainText('暂未签约')
  await answer(page, '/queryAgreements', { status: 'fs', code: 500, msg: '系统繁忙' })
  await button(page, '点击重试').click()
  await expect(toast(page)).toHaveText('系统繁忙')
  // Code 101 means an empty list, not an error, so signing is offered next.
  await answer(page, '/queryAgreements', { status: 'f', code: 101, msg: '暂无签约信息' })
  await button(page, '点击重试').click()

  await atTheBank(page, '取消')
  await expect(top(page)).toContainText('暂未签约')
  await atTheBank(page, '签约')
  await expect(top(page)).toContainText('6222 **** **** 8016代扣签约时间')
  expect((await bodies(page, '/signBankAgreement'))[0]).toEqual({ ...resident, service_id: 561 })

  // The owner pays for two houses, once under a number and once under its text. What nobody pays for can't be chosen.
  await changeReply(page, '/queryHousesAgreementOrNot', reply => ({ ...reply, houseMap: { ...Object(reply.houseMap), none: [{ serv_name: '空房' }] } }))
  await answer(page, '/queryHousesAgreement', { status: 'f', code: 101, msg: '暂无代扣房产' }) // so that a new card gets its first house
  await tap(page, '更改代扣房产')
  // A list of texts also fixes the count, so the added house without a payer would fail here.
  await expect(region(page, '选择代缴代扣房产').getByRole('checkbox')).toHaveText(['云杉里1幢1单元101付费客户:周雨禾', '云杉里2幢1单元302付费客户:林可'])
  const { agreement_id } = await queryOnTop(page)
  await top(page).getByRole('checkbox').first().click()
  await fail(page, '/agreementHousesSetting')
  await page.route('**/queryHousesAgreementOrNot*', route => route.abort(), { times: 1 })
  await tap(page, '保存')
  await button(page, '点击重试').click() // what was ticked is still there
  await button(page, '保存').dblclick()
  await expect(toast(page)).toHaveText('保存成功')
  // The first request is the forced failure. Just one more may follow, although the button was
  // clicked twice.
  expect((await received(page, '/agreementHousesSetting')).slice(1)).toEqual([{ body: {}, query: { ...resident, agreement_id, bbpar_pay_cust_ids: '20001' } }])
  await tap(page, '查看代扣房产')
  await expect(region(page, '已被代缴代扣房产')).toHaveText('已被代缴代扣房产云杉里1幢1单元101付费客户:周雨禾')
  await tap(page, '返回')

  await atTheBank(page, '签约')
  await button(page, '更改代扣房产').nth(1).click()
  await expect(region(page, '已被代缴代扣房产（其他卡）')).toContainText('云杉里1幢1单元101')
  await expect(top(page).getByRole('checkbox')).toHaveText([/林可/])
  await tap(page, '返回')

  await button(page, '更改代扣房产').first().click()
  // Unticking the card's only house and saving releases it.
  await region(page, '已被代缴代扣房产').getByRole('checkbox', { checked: true }).click()
  await tap(page, '保存')
  await button(page, '查看代扣房产').first().click()
  await expect(top(page)).toContainText('暂未签约')
})
