import { expect, open, test, toast, top } from './app'

test('a covered page keeps its scroll place, and the browser\'s back button is the phone\'s back key', async ({ page }) => {
  await open(page, '/page_myService/myService', '13800000001')
  const scrollTop = () => top(page).locator('.scroller').evaluate(frame =>
    [...frame.querySelectorAll('*'), frame].reduce((most, one) => Math.max(most, one.scrollTop), 0))
  await expect(top(page).getByText('报事报修').first()).toBeVisible()
  await top(page).getByText('报事报修').nth(3).hover()
  await page.mouse.wheel(0, 300)
  await expect.poll(scrollTop).toBe(300)
  await page.evaluate(() => window.standins!.open('/pages/login/login'))
  await expect(top(page)).toHaveAttribute('data-route', 'pages/login/login')
  await page.goBack()
  await expect(top(page)).toHaveAttribute('data-route', 'page_myService/myService')
  expect(await scrollTop()).toBe(300)
  await page.goBack()
  await page.goBack()
  await expect(toast(page)).toHaveText('再按一次退出应用')
})

test('a page whose code can\'t be loaded says so, and a tap tries again', async ({ page }) => {
  await page.goto('/?open=/pages/vaziv/mine')
  await expect(top(page)).toHaveAttribute('data-route', 'pages/vaziv/mine')
  await page.route(/repair_price/, route => route.abort())
  await page.evaluate(() => window.standins!.open('/page_repair/vaziv/repair_price'))
  const retry = top(page).getByText('连接服务器超时，点击屏幕重试')
  await expect(retry).toBeVisible()
  await page.unroute(/repair_price/)
  await retry.click()
  await expect(top(page).getByRole('heading', { name: '入户有偿维修公示表' })).toBeVisible()
})

test('a web page starts alone, and its address can be reloaded and shared', async ({ page }) => {
  const address = '/tq-vaziv/#/pages/vaziv/forget_pwd?note=%E4%BD%A0%26%2B'
  await page.goto(address)
  await expect(top(page)).toHaveAttribute('data-route', 'pages/vaziv/forget_pwd')
  await page.reload()
  await expect(top(page)).toHaveAttribute('data-route', 'pages/vaziv/forget_pwd')
  expect(page.url()).toContain(address)
  await expect(page.locator('.frame')).toHaveCount(1)
})
