import type { Locator, Page } from '@playwright/test'
import { expect, inside, onTop, open, openAbove, openWeb, sent, top } from './app'

// What the tests of campaigns share. A campaign is a web page inside the app: it has pages and toasts of its own.

const WEB_VIEW = '/pages/common/pv_webview'

/** The campaign's page on show. */
export const shown = (page: Page) => inside(page).locator('.frame:not(.covered)').last()

export const toastInside = (page: Page) => inside(page).locator('.toast')

/** All but a popup that was closed and is still fading, and what it holds. */
const staying = (page: Page) => shown(page).locator(':not([class*="-leave-active"], [class*="-leave-active"] *)')

export const buttonInside = (page: Page, name: string) => shown(page).getByRole('button', { name, exact: true }).and(staying(page))

export const tapInside = (page: Page, name: string) => buttonInside(page, name).click()

export const popup = (page: Page) => shown(page).getByRole('dialog').and(staying(page))

/** Both taps arrive before anything can be drawn. */
export const tapTwice = (button: Locator) => button.evaluate((element: HTMLElement) => [element.click(), element.click()])

/** Starts the app and opens a page of `page_activity_topic/` in it, as a banner does. Without `as`, for a guest. */
export async function openCampaign(page: Page, address: string, as = '') {
  await open(page, WEB_VIEW, as)
  const signIn = await page.evaluate(() => {
    const [token, project] = ['accessToken', 'project'].map(key => JSON.parse(localStorage.getItem(`app.vaziv.${key}`) ?? 'null'))
    return token ? `&accessToken=${token}&serviceId=${project.service_id}` : ''
  })
  const url = `${new URL(page.url()).origin}/tq-vaziv/#/page_activity_topic/${address}${address.includes('?') ? '&' : '?'}tovi_type=activity${signIn}`
  await openAbove(page, `${WEB_VIEW}?${new URLSearchParams({ isNav: 'true', title: '专题页', webviewType: 'activity', url })}`)
  await expect(shown(page)).toHaveAttribute('data-route', `page_activity_topic/${address.split('?')[0]}`)
}

/** Waits for the card that the app has shared last. */
export async function sharedCard(page: Page) {
  await expect.poll(() => sent(page, 'shareCard')).not.toEqual([])
  return (await sent(page, 'shareCard')).at(-1)!
}

/** Another resident arrives by a shared link, in a tab of their own, once their help has been answered. */
export async function followShare(page: Page, href: unknown, as: string) {
  const link = new URLSearchParams(String(href).split('?')[1])
  const friend = await page.context().newPage()
  const helped = friend.waitForResponse(/invitationFriends|userSharing|userHelpFriend/)
  await openWeb(friend, `/page_activity_topic/${link.get('activityPath')}?activityShareCode=${link.get('activityShareCode')}`, as)
  await helped
  return friend
}

/** The app has opened a web page with this title above the campaign; returns its address. */
export async function openedWebPage(page: Page, title: string) {
  await onTop(page, WEB_VIEW)
  await expect(top(page).getByRole('heading')).toHaveText(title)
  return top(page).locator('iframe').getAttribute('src')
}

/** Moves the installed clock on until something is in sight, for a show whose start waits for the server. */
export const runUntil = (page: Page, awaited: Locator, step = 2000) => expect(async () => {
  await page.clock.runFor(step)
  await expect(awaited).toBeVisible({ timeout: 200 })
}).toPass({ intervals: [0] })

export const prizeAddress = { name: '林小禾', phone: '13800000001', address: '禾邻花园3栋1201' }

/** Fills in "收货地址", sends it, and waits until the page has gone. */
export async function giveAddress(page: Page) {
  const field = (name: string) => shown(page).getByRole('textbox', { name })
  await field('姓名').fill(prizeAddress.name)
  await field('联系电话').fill(prizeAddress.phone)
  await field('收货地址').fill(prizeAddress.address)
  await tapInside(page, '确认提交')
  await expect(toastInside(page)).toHaveText('提交成功')
  await expect(shown(page)).not.toHaveAttribute('data-route', 'page_activity_topic/address')
}
