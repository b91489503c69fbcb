/*
 * Works the pages by keyboard: focus enters a dialog when it opens, Tab and the arrows move
 * inside, Escape closes it, and the opener has the focus again. Keys are pressed blindly in
 * sequence, so each count of Tabs depends on the order of stops in the page and has to change with
 * it. The last test follows the cursor through phone fields that clean their text while somebody
 * types.
 */
import type { Page } from '@playwright/test'
import { backKey, button, expect, fail, field, onTop, open, people, tab, tap, test, toast, top } from './app.ts'
import { findBarriers } from './barriers.ts'

/**
 * Leaves out dialogs that are in the page but not shown. If none is left, toBeHidden still passes,
 * which is how the tests see one close.
 */
const dialog = (page: Page) => top(page).getByRole('dialog').filter({ visible: true })
const wheels = (page: Page) => dialog(page).getByRole('group')
const press = async (page: Page, ...keys: string[]) => {
  // Each key is awaited before the next, since a later one relies on where the earlier one put the
  // focus.
  for (const key of keys) await page.keyboard.press(key)
}

test('a visit is dated by keyboard: the wheels turn with the arrows, and the row has the focus again', async ({ page }) => {
  // Set before the page opens, as the expected dates are counted from this day.
  await page.clock.install({ time: '2026-12-27T10:00:00+08:00' })
  await open(page, '/page_visitorAppointment/addvisitor_ppointment', people.owner)
  const row = button(page, '来访时间')
  await expect(row).toContainText('2026-12-27')

  await row.focus()
  await press(page, 'Enter')
  await expect(dialog(page)).toBeFocused()
  await expect(wheels(page)).toHaveCount(3)
  expect(await findBarriers(page)).toEqual([])
  // "取消", "确认", then a stop for each wheel.
  await press(page, 'Tab', 'Tab', 'Tab', 'ArrowDown', 'Tab', 'Tab', 'ArrowDown', 'ArrowDown', 'ArrowUp', 'ArrowDown')
  // The third Tab reaches the year, and one arrow makes it 2027. Two more Tabs pass the month and
  // reach the day, where down, down, up, down moves it by two, from 27 to 29.
  await expect(button(page, '29日')).toBeFocused()
  // From the last wheel, Tab goes round to 取消 and then to 确认, so it never leaves the dialog.
  await press(page, 'Tab', 'Tab')
  await expect(button(page, '确认')).toBeFocused()
  await press(page, 'Enter')
  await expect(row).toContainText('2027-12-29')
  await expect(row).toBeFocused()

  // Enter works here because the row has just got the focus back.
  await press(page, 'Enter', 'Escape')
  await expect(dialog(page)).toBeHidden()
  await expect(row).toBeFocused()
})

test('Escape closes a question and a range of days, and never the page', async ({ page }) => {
  const list = '/page_electronicInvoice/electronicInvoice'
  await open(page, list, people.owner)
  await tab(page, '未开发票').click()
  await tap(page, '下一步')
  await expect(top(page).getByRole('alertdialog')).toBeFocused()
  // Escape must answer the question alone; if it also counted as going back, the list would be
  // gone.
  await press(page, 'Escape')
  await onTop(page, list)
  await expect(button(page, '下一步')).toBeFocused()

  await button(page, '筛选').press('Enter')
  await expect(wheels(page)).toHaveCount(3)
  // "重置", "确定", the two boxes, then the wheels.
  await press(page, 'Tab', 'Tab', 'Tab', 'Tab', 'Tab', 'ArrowDown')
  // The fifth Tab stood on the first wheel, and turning it fills the start without its box being
  // tapped.
  await expect(dialog(page).getByRole('button', { name: '开始时间' })).toHaveText(/^\d{4}\.\d\d\.\d\d$/)
  // Two in a row: one that is left over once the dialog is closed must not take the page along.
  await press(page, 'Escape', 'Escape')
  await expect(dialog(page)).toBeHidden()
  await expect(button(page, '筛选')).toBeFocused()
  await onTop(page, list)
})

test('a button has the focus again after its sending, and the form after the page that followed', async ({ page }) => {
  await open(page, '/page_visitorAppointment/addvisitor_ppointment', people.owner)
  for (const [name, text] of [['姓名', '钱多多'], ['联系方式', '19912345678'], ['有效天数', '2']]) await field(page, name).fill(text)
  // The first sending is lost, so the page stays and the button has to get the focus back. The
  // next Enter goes to whatever has the focus, and that it sends the form proves the point.
  await fail(page, '/visitorBespeakCust')
  await button(page, '提交').press('Enter')
  await expect(toast(page)).toHaveText('没有收到回复，请重新提交')
  await expect(button(page, '提交')).toBeFocused()
  await press(page, 'Enter')
  await onTop(page, '/page_visitorAppointment/visitor_bespeak_qrcode')
  await backKey(page)
  // Leaves open which element it is, as long as something visible on the form has the focus.
  await expect(top(page).locator(':focus')).toBeVisible()
})

test('a question has the focus each time, and gives it back to a button that waits for the server', async ({ page }) => {
  await open(page, '/page_integration/integral_paradise', people.owner)
  const exchange = button(page, '立即兑').first()
  await exchange.focus()
  // Escape closes the question and returns the focus, so the Enter of the second round opens it
  // again. Tab leaves it open and moves to its first button; the Tab after the loop reaches the
  // second, and Enter confirms.
  for (const key of ['Escape', 'Tab']) {
    await press(page, 'Enter')
    await expect(top(page).getByRole('alertdialog')).toBeFocused()
    await press(page, key)
  }
  await press(page, 'Tab', 'Enter')
  await expect(toast(page)).toContainText('恭喜您获得')
  await expect(exchange).toBeFocused()
})

test('the comments under a video take the focus, and give it back', async ({ page }) => {
  await open(page, '/page_ugc/ugc_video_detail/video?id=5&type=3&source=1', people.owner)
  await button(page, '查看评论').focus()
  await press(page, 'Enter')
  await expect(dialog(page)).toBeFocused()
  // Tab first moves the focus from the dialog itself to something inside, and Escape has to work
  // from there too.
  await press(page, 'Tab', 'Escape')
  await expect(dialog(page)).toBeHidden()
  await expect(button(page, '查看评论')).toBeFocused()
})

test.describe('with popups', () => {
  test.use({ popups: true })

  test('Tab stays in the popup that lies on top, and Escape closes one after the other', async ({ page }) => {
    await open(page, '/pages/vaziv/commerce', people.owner)
    const popup = (name: string) => top(page).getByRole('dialog', { name })
    await expect(popup('禾礼节')).toBeFocused()
    const picture = popup('禾礼节').getByRole('button', { name: '禾礼节' })
    const cross = popup('禾礼节').getByRole('button', { name: '关闭' })
    // The third stop is the first one again: Tab goes round in this popup and doesn't reach the
    // one below.
    for (const stop of [picture, cross, picture]) {
      await press(page, 'Tab')
      await expect(stop).toBeFocused()
    }
    // Backwards from the first stop leads round to the last.
    await press(page, 'Shift+Tab')
    await expect(cross).toBeFocused()
    await expect(cross).toHaveCSS('outline-style', 'solid')

    await press(page, 'Escape')
    await expect(popup('欢迎来到禾邻管家')).toBeFocused()
    await press(page, 'Escape')
    await expect(popup('')).toHaveCount(0)
  })
})

test('the tab bar comes before the endless feed, and keeps its icons until the next ones are there', async ({ page }) => {
  // The handler neither answers nor continues the request, so this icon stays on its way for good.
  await page.route('**/icons/mine-on.svg', () => {})
  await open(page, '/pages/vaziv/commerce', people.owner)
  const mine = top(page).getByRole('navigation', { name: '标签栏' }).getByRole('button', { name: '我的' })
  // The first icon must have loaded before the switch, or there would be nothing to keep.
  await expect.poll(() => mine.locator('img').evaluate((icon: HTMLImageElement) => icon.naturalWidth)).toBeGreaterThan(0)
  await press(page, 'Tab', 'Tab', 'Tab', 'Tab', 'Tab')
  await expect(mine).toBeFocused()
  await press(page, 'Enter')
  await onTop(page, '/pages/vaziv/mine')
  // With the next icon still pending, the old one has to show behind it.
  await expect(mine.locator('img')).toHaveCSS('background-image', /mine\.svg/)
})

test('a pasted phone number loses its blanks and "+86", and the cursor stays where somebody types', async ({ page }) => {
  for (const [address, as, name] of [
    ['/pages/login/login', '', '手机号'],
    ['/page_house/new_auth', people.visitor, '业主预留手机号'],
    ['/page_household/add_household', people.owner, '手机号'],
    ['/page_repair/vaziv/repair_add', people.owner, '联系电话'],
  ] as const) {
    await open(page, address, as)
    await field(page, name).fill('+86 138 0000 001')
    // Ten digits are left, one short of a mobile number. With the cursor after 138, the typed
    // blank vanishes and the 1 goes in there. Three of the fields also take the 2 and reach twelve
    // digits, while 联系电话 stops at eleven.
    await expect(field(page, name)).toHaveValue('1380000001')
    await field(page, name).evaluate(input => (input as HTMLInputElement).setSelectionRange(3, 3))
    await page.keyboard.type(' 12')
    await expect(field(page, name)).toHaveValue(name === '联系电话' ? '13810000001' : '138120000001')
    if (name === '业主预留手机号') { // an area code without its "+", which gets one
      await field(page, name).fill('8613800000001')
      await page.keyboard.press('Home')
      await page.keyboard.type('+')
      // Now the text starts with +86, so the whole prefix goes and eleven digits remain.
      await expect(field(page, name)).toHaveValue('13800000001')
    }
  }
  // Goes on in the page that the loop opened last. The invisible direction marks and the hyphen
  // have to go, but all twelve digits stay.
  await field(page, '联系电话').fill('\u202D0571-88888888\u202C') // as an iPhone's contacts copy it
  await expect(field(page, '联系电话'), 'a landline is longer').toHaveValue('057188888888')
})
