/*
 * Follows residents, tenants, visitors and newcomers through the property tab, its search, the
 * choice of an estate and the payment page. Many tests upset a server call on purpose: it fails,
 * is refused, is held back, or is booked while its reply gets lost. They then check that the page
 * recovers and that what it shows agrees with the server. The current estate and the recently used
 * services carry over from page to page, so the order of steps within a test matters.
 */
import type { Page } from '@playwright/test'
import {
  answer, backKey, bodies, button, changeReply, cutReply, expect, fail, hold, lastRequest, onTop, open, openAbove, openWeb, people, pretend, received, region, sent, statistics, tap, test, toast, top,
} from './app'

const TAB = '/pages/vaziv/property'
const RESIDENTS_ONLY = '请先至我的-我的房产，进行认证业主/家属/租客身份'

/**
 * Limited to its region, because a service that has been used has a second button of the same name
 * under "最近使用".
 */
const service = (page: Page, name: string) => region(page, '物业服务').getByRole('button', { name })
const type = (page: Page, text: string) => top(page).getByRole('searchbox').fill(text)
/**
 * The fields that identify the person and estate in each usage event compared below; the estate's
 * id is a string here.
 */
const owner = { Um_Key_UserID: people.owner, Um_Key_ProjectID: '561', Um_Key_ProjectName: '云杉里' }

test('an owner opens services, and finds the last four as tiles', async ({ page }) => {
  await open(page, TAB, people.owner)
  await expect(button(page, '云杉里')).toBeVisible()
  await expect(region(page, '最近使用')).toBeHidden()

  await service(page, '报事报修').click()
  await onTop(page, '/page_repair/vaziv/repair_add')
  await page.goBack()
  await expect(region(page, '最近使用').getByRole('button')).toHaveText(['报事报修'])
  expect(await statistics(page, 'Um_Event_ModularClick'))
    .toEqual([{ Um_Key_ButtonName: '报事报修', Um_Key_SourcePage: '物业服务', Um_Key_SourceLocation: '物业服务', ...owner }])

  // A service that can't be opened still counts as used and turns up among the tiles below.
  await service(page, '工作计划').click()
  await expect(toast(page)).toHaveText('暂不支持此功能')
  await service(page, '微信缴费').click()
  await expect.poll(() => sent(page, 'miniProgram')).toEqual([{ kind: 'miniProgram', id: 'gh_property_fee', path: 'pages/index/index', type: 0 }])

  // One empty reply only: the second attempt gets the real list and dials. That attempt uses the
  // tile, which exists although the first one failed.
  await answer(page, '/qry_my_butler_list', { datumList: [] })
  await service(page, '联系管家').click()
  await expect(toast(page)).toHaveText('当前项目未配置管家电话')
  await region(page, '最近使用').getByRole('button', { name: '联系管家' }).click()
  await expect.poll(() => sent(page, 'openOutside')).toEqual([{ kind: 'openOutside', url: 'tel:13900000001' }])
  expect(await lastRequest(page, '/qry_my_butler_list')).toEqual({ body: {}, query: { token: '***#21', service_id: '561', reqType: 'queryPhone' } })

  await service(page, '物业缴费').click()
  await onTop(page, '/page_sporadicCollection/billPayList')
  await page.goBack()
  // Newest first and at most four. 联系管家 was used twice but appears once, and 报事报修 has dropped out
  // as the fifth.
  await expect(region(page, '最近使用').getByRole('button')).toHaveText(['物业缴费', '联系管家', '微信缴费', '工作计划'])
  await tap(page, '消息')
  await onTop(page, '/page_msg/msg_center')
})

test('the search marks what was typed, and keeps a history until it is deleted', async ({ page }) => {
  await open(page, TAB, people.owner)
  await tap(page, '搜索服务')
  await type(page, '缴费')
  await expect(top(page).getByRole('listitem')).toHaveText(['物业缴费', '微信缴费'])
  // `exact` picks the element that holds nothing but the typed part, so the colour belongs to the
  // mark and not to the whole name.
  await expect(button(page, '物业缴费').getByText('缴费', { exact: true })).toHaveCSS('color', 'rgb(37, 99, 230)')
  expect(await statistics(page, 'Um_Event_SearchSuc'))
    .toEqual([{ Um_Key_SearchKeyword: '缴费', Um_Key_SearchPortal: '物业服务', Um_key_SearchRecommend: '搜索有结果', ...owner }])

  await button(page, '物业缴费').click()
  await onTop(page, '/page_sporadicCollection/billPayList')
  await page.goBack()
  await type(page, '微信')
  await button(page, '微信缴费').click()
  await expect.poll(() => sent(page, 'miniProgram'))
    .toMatchObject([{ type: 0, path: expect.stringMatching(/^pages\/index\/index\?token=\w+&isAPP=1&type=1&user=\[\{"cust_id":.+\}\]&headPortraitUrl=/) }])
  // The service opened last stands first, and the entry is the service's name, not the text typed.
  await expect(region(page, '历史记录').locator('.chip')).toHaveText(['微信缴费', '物业缴费'])

  await tap(page, '取消')
  // Services opened from the search become tiles on the tab as well.
  await expect(region(page, '最近使用').getByRole('button')).toHaveText(['微信缴费', '物业缴费'])
  await tap(page, '搜索服务')
  await tap(page, '删除')
  await expect(page.getByText('确认删除搜索记录')).toBeVisible()
  // Sought in the whole document, not just in the top page as `button` does.
  await page.getByRole('button', { name: '确定' }).click()
  await expect(region(page, '历史记录')).toBeHidden()
})

test('a tenant meets the owners\' rules in the search as on the tab', async ({ page }) => {
  await open(page, '/page_search/search', people.tenant)
  await type(page, '业主卡')
  await button(page, '业主卡').click()
  await expect(toast(page)).toHaveText('当前功能仅供业主使用')

  await type(page, '报告台')
  await button(page, '管理人报告台').click()
  await tap(page, '去看看')
  // The jump happens while the question stays open, so it still has to be closed by hand.
  await expect.poll(() => sent(page, 'miniProgram')).toEqual([{ kind: 'miniProgram', id: 'gh_house_rent', path: 'bc/view/detail/detail', type: 0 }])
  await tap(page, '不用啦')
  await expect(button(page, '去看看')).toBeHidden()

  await openAbove(page, '/pages/vaziv/choose_project')
  await expect(button(page, '云杉里')).toHaveText(/租客.*当前小区/)
})

test('another estate brings its own menu, also when its profile doesn\'t come', async ({ page }) => {
  await open(page, TAB, people.owner)
  await expect(service(page, '工作计划')).toBeVisible()
  await tap(page, '云杉里')
  await expect(top(page).getByRole('listitem')).toHaveText([/云杉里业主服务中心当前小区/, /澄塘雅苑业主服务中心/])
  await button(page, '云杉里').click()

  // A plain refusal: nothing has changed on the server, so the old estate must stay marked.
  await answer(page, '/setDefService.app', { state: '1001' })
  await button(page, '澄塘雅苑').click()
  await expect(toast(page)).toHaveText('设置失败')
  await expect(button(page, '云杉里')).toContainText('当前小区')

  // Here the switch is booked and only the reply is lost. The page reports an error, but the list
  // loaded on the next visit must mark the new estate.
  await cutReply(page, '/setDefService.app')
  await button(page, '澄塘雅苑').click()
  await expect(toast(page)).toHaveText('网络异常，请求失败')
  await page.goBack()
  await tap(page, '云杉里')
  await expect(button(page, '澄塘雅苑')).toContainText('当前小区')

  // The profile is both slow and failing, which must hold up neither the way back to the tab nor
  // the new menu.
  await fail(page, '/qry_cust_info')
  const release = await hold(page, '/qry_cust_info')
  await button(page, '澄塘雅苑').click()
  await expect(toast(page)).toHaveText('设置成功')
  await onTop(page, TAB) // however slow the profile is
  await expect(button(page, '澄塘雅苑')).toBeVisible()
  await expect(service(page, '工作计划')).toBeHidden()
  await expect(top(page).getByRole('navigation').locator('[aria-current]')).toHaveText('物业服务')
  // The old estate is 561 in all three requests, even the last. After the lost reply the server
  // already had 562, but the app had not taken it over.
  const asked = { token: '***#21', phone: people.owner, cust_id: 20001, service_id: 562, old_service_id: 561 }
  expect(await bodies(page, '/setDefService.app')).toEqual([asked, asked, asked])
  release()
  // Polled, since the request may be recorded only some time after the release. It must name the
  // new estate.
  await expect.poll(async () => (await lastRequest(page, '/qry_cust_info')).body)
    .toEqual({ token: '***#21', reqType: 'queryDatum', service_id: '562', rel_type: 1 })
})

test('who goes back before an estate is switched keeps what they have opened since', async ({ page }) => {
  await open(page, TAB, people.owner)
  await tap(page, '云杉里')
  // With `booked` the server carries out the switch while the page still waits for the reply.
  const release = await hold(page, '/setDefService.app', { booked: true })
  await button(page, '澄塘雅苑').click()
  await backKey(page)
  await service(page, '报事报修').click()
  const report = top(page).getByRole('textbox').first()
  await report.fill('厨房漏水')
  // Waiting starts before the release, or the response could slip by. `finished` then makes sure
  // that its body has arrived too.
  const reply = page.waitForResponse('**/setDefService.app')
  release()
  await (await reply).finished()
  await page.waitForTimeout(500) // nothing may happen
  // A late reply that led back to the tab would have taken the half-written report away.
  await expect(report).toHaveValue('厨房漏水')
  await backKey(page)
  // The tab keeps the old estate, since the page that asked for the switch was left.
  await expect(button(page, '云杉里')).toBeVisible()
})

test('a resident joins an estate near by, and is a visitor there', async ({ page }) => {
  await open(page, TAB, people.owner)
  await tap(page, '云杉里')
  // Only the first lookup of the position fails, so the next one can succeed.
  await page.route('**/geocode/**', request => request.abort(), { times: 1 })
  await tap(page, '添加其他')
  await expect(region(page, '当前定位')).toContainText(/无法自动获取\s*重新定位/)
  // Coming online must start the lookup again without a tap on "重新定位".
  await page.evaluate(() => dispatchEvent(new Event('online')))
  await expect(region(page, '当前定位')).toContainText('云杉里')
  await expect(top(page).getByRole('listitem').first()).toHaveText(/云杉里0\.\dkm/)
  // The request checked next must carry the converted position. `closeTo` with 3 digits allows
  // less than 0.0005 degrees, roughly 50 metres, so coordinates sent as measured would not pass.
  await expect(top(page).getByRole('listitem').last()).toContainText('30+')
  // In GCJ-02, some hundred metres from what the phone has measured.
  expect((await lastRequest(page, '/getServicesByAreaName')).body)
    .toEqual({ area_name: '杭州', service_name: '', nearByFlag: '1', latitude: expect.closeTo(30.2775, 3), longitude: expect.closeTo(120.0248, 3) })

  await tap(page, '云杉里')
  await expect(toast(page)).toHaveText('您已添加过该小区')
  await type(page, '安澜')
  await expect(region(page, '当前定位')).toBeHidden()
  await expect(top(page).getByText('安澜', { exact: true })).toHaveCSS('color', 'rgb(207, 42, 42)')
  // Joining succeeds and only the list fetched afterwards fails; the retry must show the new
  // estate without joining again.
  await answer(page, '/getEsmpServiceList', { code: 500, message: '系统繁忙' })
  await button(page, '安澜花园').click()
  await button(page, '点击重试').click()
  await expect(button(page, '安澜花园')).toContainText('游客')
  expect((await lastRequest(page, '/queryMyHouse')).query)
    .toEqual({ inp_service_id: '7001', type: '8', service_id: '561', tokenObj: '***#21', inp_rel_type: '4', apply_source: '1' })

  await button(page, '安澜花园').click()
  await service(page, '访客预约').click()
  await expect(toast(page)).toHaveText(RESIDENTS_ONLY)
  await service(page, '业主卡').click()
  await expect(toast(page)).toHaveText('当前功能仅供业主使用')
  await tap(page, '消息')
  await expect(toast(page)).toHaveText(RESIDENTS_ONLY)
  await openAbove(page, '/page_search/search')
  // The next refusal has the same words, so the old message must be gone or it would be taken for
  // the new one.
  await expect(toast(page)).toBeHidden()
  await type(page, '公告')
  await button(page, '公告公示').click()
  await expect(toast(page)).toHaveText(RESIDENTS_ONLY)
  await page.goBack()
  // Repairs are not refused outright: a visitor is led to choose an identity first.
  await service(page, '报事报修').click()
  await onTop(page, '/page_house/select_identity')
  await page.goBack()
  await expect(region(page, '物业服务')).toBeVisible()
  // None of the services a visitor was kept from may leave a tile.
  await expect(region(page, '最近使用')).toBeHidden()
})

test('a newcomer who refuses the position picks the city, and the first estate becomes the current one', async ({ page }) => {
  // 0 is the code for a refused permission, so the page has to manage without a position.
  await pretend(page, { permissions: { 'android.permission.ACCESS_FINE_LOCATION': 0 } })
  await open(page, TAB, people.newcomer)
  await service(page, '公告公示').click()
  await expect(toast(page)).toHaveText('请先添加项目')
  await answer(page, '/getEsmpServiceList', { code: '1001', message: '暂无数据' })
  await tap(page, '切换项目')
  await expect(button(page, '添加其他')).toBeVisible() // the way on also where "none" comes with an error code
  await button(page, '点击重试').click()
  await expect(toast(page)).toHaveText('当前无项目')
  await tap(page, '去选择社区')
  await expect(region(page, '当前定位')).toContainText(/无法自动获取\s*重新定位/)

  await tap(page, '选择城市')
  await button(page, '成都').first().click()
  // The full text is compared: without a position there is no distance beside the name.
  await expect(button(page, '桐语溪园')).toHaveText('桐语溪园')
  // For the same reason the request has neither coordinates nor the flag for estates near by.
  expect(await bodies(page, '/getServicesByAreaName')).toEqual([{ area_name: '成都市', service_name: '' }])

  await fail(page, '/getServicesByAreaName')
  await tap(page, '成都市')
  await button(page, '杭州').first().click()
  await expect(button(page, '点击重试')).toBeVisible()
  // When the new city's list fails, the old city's estates must not stay on offer under the new
  // name.
  await expect(button(page, '桐语溪园')).toBeHidden()
  await tap(page, '杭州市')
  await button(page, '成都').first().click()
  const release = await hold(page, '/getEsmpServiceList')
  await button(page, '桐语溪园').click()
  await onTop(page, '/pages/vaziv/choose_project')
  await expect(button(page, '去选择社区')).toBeHidden() // who has just joined isn't told that there is none
  // Set up while the list is still held, because its arrival makes the page set the first estate
  // as the current one.
  await cutReply(page, '/setDefService.app')
  release()
  await expect(toast(page)).toHaveText('网络异常，请求失败')
  await page.goBack()
  await tap(page, '切换项目') // to the server it is the current one by now
  await expect(button(page, '桐语溪园')).toContainText('当前小区')

  await page.goBack()
  await expect(service(page, '物业缴费')).toBeVisible()
  await expect(top(page).getByRole('navigation').getByRole('button')).toHaveText(['禾邻专区', '开门', '物业服务', '我的'])
  await expect(top(page).getByRole('navigation').locator('[aria-current]')).toHaveText('物业服务')
})

test.describe('a payer with an estate\'s payment code', () => {
  const PAGE = '/pages/vaziv/propertyPayment'

  /** The first entry, unless another is named. */
  async function take(page: Page, row: string, choice?: string) {
    // The row opens a dialog whose first entry is already selected, so confirming is enough when
    // no `choice` is given.
    await button(page, row).click()
    if (choice) await top(page).getByRole('dialog').getByText(choice).click()
    await top(page).getByRole('dialog').getByRole('button', { name: '确认' }).click()
  }

  test('names a room and reaches its bills', async ({ page }) => {
    // "a%26b" is an encoded "a&b". It must still be encoded in the final address, or the "&" would
    // cut the parameter in two.
    await openWeb(page, `${PAGE}?serviceId=561&type=1&openId=a%26b&appId=wx1`)
    await take(page, '楼栋')
    await tap(page, '确认')
    await expect(toast(page)).toHaveText('请选择楼栋和房号')
    // The room's details fail to load when it is picked. The room stays chosen, and the next tap
    // on "确认" asks for them again.
    await fail(page, '/queryServInfoByHourseId')
    await take(page, '房号')
    await expect(toast(page)).toHaveText('获取数据失败')

    // One refusal, whose own message is shown; the same tap afterwards goes through.
    await answer(page, '/addAccessRecord', { code: 1000, state: false, message: '收款码已停用' })
    await tap(page, '确认')
    await expect(toast(page)).toHaveText('收款码已停用')
    await tap(page, '确认')
    await expect(page).toHaveURL(new RegExp('/billPayList2\\.html\\?service_id=561&cust_id=20001&serv_id=561101&share_status=11&scanFlag=1'
      + '&miniProgramFlag=1&staff_pay_type=01&openId=a%26b&appId=wx1&resultId=\\d+$'))
    const room = { serviceId: '561', hourseId: 5611101 }
    // The room appears twice: the failed query on picking it and the repeat on the first "确认". The
    // second "确认" uses what is already there.
    expect(await bodies(page, '/web-sys/mobile/serviceInfo/*'))
      .toEqual([{ serviceId: '561' }, { serviceId: '561', buildId: 5611 }, room, room])
  })

  test('gets nowhere without an estate, or with an empty room', async ({ page }) => {
    await openWeb(page, PAGE)
    await expect(toast(page)).toHaveText('缴费链接不完整，请重新扫码')
    await expect(button(page, '楼栋')).toBeHidden()
    // Without an estate in the address the page must stop before it sends a single query.
    expect(await received(page, '/web-sys/mobile/serviceInfo/*')).toEqual([])

    // A successful reply without any content means that nobody is registered in the room, which is
    // told apart from a failed one.
    await changeReply(page, '/queryServInfoByHourseId', reply => ({ ...reply, result: {} }))
    await openWeb(page, `${PAGE}?serviceId=561`)
    await take(page, '楼栋')
    await take(page, '房号')
    await tap(page, '确认')
    await expect(toast(page)).toHaveText('此房号下面没人,无法缴费')
  })
})
