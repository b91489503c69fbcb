import type { Page } from '@playwright/test'
import { control, expect, field, inside, onTop, people, tap, top, view } from './app'

// What the tests of the sign-in and account forms share.

/** Drags the piece into its hole, or `beside` it, as a mouse does. */
export async function slide(page: Page, beside = 0) {
  await expect(top(page).getByRole('heading', { name: '滑块校验' })).toBeVisible()
  const captcha = inside(page)
  const handle = captcha.getByRole('slider')
  const picture = captcha.getByAltText('缺了一块的图片')
  await expect(captcha.getByText('向右拖动滑块，完成拼图')).toBeVisible()
  await top(page).evaluate(frame => Promise.all(frame.getAnimations().map(one => one.finished)))

  const { left, width } = await control(page, 'captcha')
  const grip = (await handle.boundingBox())!
  const x = grip.x + grip.width / 2
  const y = grip.y + grip.height / 2
  await page.mouse.move(x, y)
  await page.mouse.down()
  await page.mouse.move(x + (left + beside) * (await picture.boundingBox())!.width / width, y, { steps: 8 })
  await page.mouse.up()
}

export async function lastCode(page: Page) {
  const [{ code }] = await view<{ code: string }[]>(page, 'codes')
  return code
}

/** Asks for a code, passes the captcha and types the code that came. */
export async function enterCode(page: Page) {
  await tap(page, '获取验证码')
  await slide(page)
  await expect(top(page).getByRole('timer')).toBeVisible()
  await field(page, '验证码').fill(await lastCode(page))
}

/** Waits for the login page, and signs the owner or somebody else in. */
export async function signIn(page: Page, as = people.owner) {
  await onTop(page, '/pages/login/login')
  await tap(page, '账号密码登录')
  await field(page, '手机号').fill(as)
  await field(page, '密码').fill('Heling#2024')
  await top(page).getByRole('checkbox').click()
  await tap(page, '登录')
}
