/*
 * Drives the door page on a pretended phone: `pretend` sets the doors nearby, scan errors,
 * platform and permissions, while `sent` and `bodies` read back what the app asked of the phone
 * and the server. Requests that a test holds or cuts from the start are caught before the app
 * opens, since one that has already gone out can't be stopped. Several checks on requests are
 * polled, because a request may arrive later than the text on screen.
 */
import type { Page } from '@playwright/test'
import {
  bodies, button, expect, hold, lastRequest, onTop, open, openAbove, people, pretend, queryOnTop, sent, stored, tap, test, top,
} from './app'

const home = '/pages/vaziv/commerce'
const doorPage = '/pages/vaziv/open_door'
const records = '/page_mine_opendoor/open_record'

const status = (page: Page, text: string) => top(page).getByRole('status').filter({ hasText: text })
const popup = (page: Page) => top(page).getByRole('dialog')

/**
 * The style belongs to the current document, so it has to be added after the app is open;
 * !important lets it win over the page's own duration.
 */
const hurryRing = (page: Page) => page.addStyleTag({ content: '.sweep { animation-duration: 0.2s !important }' })

/**
 * A key that isn't stored yet reads as undefined, which keeps the wait going until the app has
 * written it.
 */
const hasKeys = (page: Page) => page.waitForFunction(() => localStorage['app.vaziv.doors_info_by_service'])

/**
 * The record travels as JSON text of an array inside the body, so it is parsed and its first entry
 * taken. The result follows the order of the requests: index 0 is the first try at a door, index 1
 * the second.
 */
const attempts = async (page: Page) =>
  (await bodies(page, '/servAddOpenDoorInfo')).map(body => JSON.parse(String(body.SERV_ADD_OPEN_DOOR_INFO_INPUT))[0])

test('an owner opens the doors around, meets one popup after the other and finds the openings in the records', async ({ page }) => {
  await open(page, home, people.owner)
  await hurryRing(page)
  await page.getByRole('button', { name: '开门', exact: true }).click()
  await expect(status(page, '扫描成功')).toBeVisible()
  await expect(button(page, '1栋单元门')).toBeInViewport()
  await expect(button(page, '地下车库入口')).not.toBeInViewport()
  expect(await sent(page, 'doorScan')).toMatchObject([{ vendor: 'Lope', known: 4 }])

  await tap(page, '南大门')
  await expect(status(page, '开门失败')).toHaveCSS('color', 'rgb(245, 34, 45)')
  const { body } = await lastRequest(page, '/servAddOpenDoorInfo')
  expect(body).toEqual({ SERV_ADD_OPEN_DOOR_INFO_INPUT: expect.any(String), service_id: '561', tokenObj: '***#21' })
  // A failed try is recorded too, with its reason in `note`. toEqual refuses extra fields, so this
  // pins the whole record; just the time and the key are matched loosely.
  expect(await attempts(page)).toEqual([{
    door_id: 5612, door_name: '南大门', door_type: '1', door_type_name: '小区门', equipment_id: 'EQ5612', equipment_mac: '02:00:00:00:56:12',
    equipment_type: '1', equipment_type_name: '蓝牙门禁', equipment_ver: '2.1', manufacturer: 'Lope', manufacturer_cd: '1',
    note: '超时', open_door_date: expect.stringMatching(/^\d{4}-\d\d-\d\d \d\d:\d\d:\d\d$/), physics_add: null,
    record_type: 1, record_type_name: '业主端', secret_key: expect.any(String), service_id: '561', status_cd: '1100', status_name: '失败',
  }])

  await tap(page, '东大门')
  await expect(popup(page)).toHaveAccessibleName('鲜果送到家')
  await expect(popup(page)).toContainText('开门成功，欢迎回家')
  await tap(page, '关闭')
  await expect(status(page, '开门成功')).toBeVisible()
  // One entry after two tries: the failed 南大门 completed no task. There is no taskCode because the
  // page was opened without one; the next test opens it with 7 and expects '7'.
  await expect.poll(() => bodies(page, '/visit/taskComplete')).toEqual([{ userId: people.owner }])
  await expect.poll(async () => (await attempts(page))[1]).toMatchObject({ note: '', status_cd: '1000', status_name: '成功' })

  const row = (await button(page, '1栋单元门').boundingBox())!
  // The finger goes from x = 340 to x = 40 at the height of the row, 300 px to the left, which
  // brings the door that was out of view into it.
  const touch = (x: number) => ({ touches: [{ identifier: 0, clientX: x, clientY: row.y }] })
  for (const [type, x] of [['touchstart', 340], ['touchmove', 40], ['touchend', 40]] as const) await button(page, '1栋单元门').dispatchEvent(type, touch(x))
  await expect(button(page, '地下车库入口')).toBeInViewport()
  await tap(page, '地下车库入口')
  await popup(page).getByRole('button', { name: '物业好帮手' }).click()
  await onTop(page, '/pages/vaziv/property')
  // A single frame means that the door page was closed on the way and doesn't lie under the
  // property page.
  await expect(page.locator('.frame')).toHaveCount(1)

  await page.getByRole('button', { name: '我的', exact: true }).click()
  await tap(page, '开门记录')
  // An array asks for rows in this order but lets others stand between them, so the latest opening
  // has to come above the earlier one.
  await expect(top(page).getByRole('listitem')).toContainText(['地下车库入口', '东大门', '1栋单元门'])
  await expect(top(page)).toContainText('共 5 条开门记录')
  expect(await bodies(page, '/queryMobileDoorList')).toEqual([{ service_id: '561', token: '***#21', record_type: '1' }])
})

test('a scan waits for keys that are on their way, says why it failed, and opens the only door by itself', async ({ page }) => {
  await pretend(page, { doorScanError: 2 })
  // Keeps the reply with the keys back until `release` is called, so the scanning state can be
  // checked while the keys are missing.
  const release = await hold(page, '/queryBlueToothKey')
  await open(page, home, people.owner)
  await openAbove(page, `${doorPage}?taskCode=7`)
  await expect(status(page, '正在扫描')).toBeVisible()
  await expect(top(page).getByText('附近的门禁')).toBeHidden()
  await hurryRing(page)
  release()
  await expect(top(page)).toContainText('蓝牙未开启')

  await pretend(page, { doorScanError: 0, doorsNear: [] })
  await tap(page, '重新扫描')
  await expect(top(page)).toContainText('附近未发现门设备')
  await expect(status(page, '扫描失败')).toBeVisible()

  await pretend(page, { doorsNear: ['东大门'] })
  await tap(page, '重新扫描')
  await expect(popup(page)).toBeVisible()
  await expect.poll(() => bodies(page, '/visit/taskComplete')).toEqual([{ userId: people.owner, taskCode: '7' }])
})

test('a new scan asks for keys that didn\'t load, and a door that stays shut for its authorisation', async ({ page }) => {
  const [keys, authorisation] = ['**/queryBlueToothKey*', '**/getAuthorization']
  // Both requests fail from the start and are let through one at a time: first the keys, so that
  // the new scan can list a door, then the authorisation, so that the tap on that door has to
  // fetch it.
  for (const path of [keys, authorisation]) await page.route(path, route => route.abort())
  await open(page, doorPage, '13800000014')
  await hurryRing(page)
  await expect(top(page)).toContainText('门禁信息加载失败，请重新扫描')
  await page.unroute(keys)
  await tap(page, '重新扫描')
  await expect(button(page, '南大门')).toBeVisible()
  await page.unroute(authorisation)
  await tap(page, '南大门')
  await expect.poll(() => stored(page, 'doors_certification_info_by_service')).toContain('pass-562')
})

test('on Android the permissions come first; without a network the door opens all the same, and the page goes back', async ({ page }) => {
  await pretend(page, { platform: 'android', permissions: { 'android.permission.ACCESS_FINE_LOCATION': 1 }, doorsNear: ['东大门'] })
  await open(page, home, people.owner)
  // The POST requests are cut off in the next step, so the keys have to be on the phone before
  // that.
  await hasKeys(page)
  // The app's own files lie on the phone.
  await page.route('**', route => (route.request().method() === 'POST' ? route.abort() : route.fallback()))
  await openAbove(page, doorPage)
  for (const use of ['查找附近的设备', '向附近的设备广播', '连接附近的设备']) {
    await expect(page.getByText(use)).toBeVisible()
    // Checked ahead of each of the three answers: a scan that began after the first or second 允许
    // would fail here.
    expect(await sent(page, 'doorScan')).toEqual([])
    await page.getByRole('button', { name: '允许' }).click()
  }
  await onTop(page, home)
  expect(await sent(page, 'doorOpening')).toMatchObject([{ door_name: '东大门' }])
})

test('a popup opens the shop without a position; a visitor has no records and proves an identity before a questionnaire', async ({ page }) => {
  await pretend(page, { doorsNear: ['东大门'] })
  await open(page, doorPage, people.owner)
  await popup(page).getByRole('button', { name: '鲜果送到家' }).click()
  await onTop(page, '/pages/common/pv_webview')
  // Both coordinates are there but empty. The source name is encoded twice: encodeURI turns 禾 into
  // %E7%A6%BE, and escape turns its percent signs into %25, giving %25E7%25A6%25BE.
  expect((await queryOnTop(page)).url).toContain(`&longitude=&latitude=&sourcePage=${escape(encodeURI('禾邻专区'))}&toviType=home`)

  // A lone door nearby opens by itself and lays a popup over the page, as in the first half; with
  // none, the questionnaire can be tapped.
  await pretend(page, { doorsNear: [] })
  await open(page, records, people.visitor)
  await expect(top(page)).toContainText('暂无开门记录～')
  await openAbove(page, doorPage)
  await tap(page, '门禁体验调查')
  await expect(page.getByText('请先进行身份认证')).toBeVisible()
  await page.getByRole('button', { name: '认证', exact: true }).click()
  await onTop(page, '/page_house/select_identity')
})
