/*
 * Drives the pickers, the wheels of a form and the scanner in a browser, and checks what they hand
 * back to the page that opened them. Most tests open a picker through `ask`, tap in it, and
 * compare `answers(page)`, a list of pairs of event name and payload. Lookups go through
 * `top(page)`, so they follow whichever page is uppermost at that moment. For the scanner, `qr`
 * turns a text into strings of modules and `picture` turns such strings into an image file to
 * choose.
 */
import type { Page } from '@playwright/test'
import { BarcodeFormat, EncodeHintType, QRCodeWriter } from '@zxing/library'
import { answer, answers, control, expect, fail, open, openAbove, people, tapIsRefused, test, toast, top } from './app'
import { chooseFiles } from './files'

/** Opens a picker as another page does: above it, and waiting for an answer. */
async function ask(page: Page, address: string, as = '13800000001') {
  // The load has to come first: a full navigation discards whatever the document held, including a
  // page opened above.
  await page.goto(`/?as=${as}`)
  await openAbove(page, address)
}

/**
 * Names match as substrings by default in Playwright; without `exact`, "2幢" would also hit "12幢".
 */
const button = (page: Page, name: string) => top(page).getByRole('button', { name, exact: true })

test.describe('places', () => {
  // A row holds the heading, the address, what is typed, the button to tap and the payload
  // expected. `as const` keeps the rows as tuples, so each column has its own type.
  for (const [title, address, typed, place, answer] of [
    ['选择城市', '/pages/common/vaziv/select_city?type=1&cityName=杭州市', '青', '青岛市', { id: expect.any(Number), name: '青岛市' }],
    ['选择小区', '/pages/common/vaziv/select_community?city_id=330100', '云杉', '云杉里', { id: 561, name: '云杉里' }],
    ['选择楼栋', '/pages/common/vaziv/select_building?type=building&service_id=561', '2', '2幢', { id: 5612, name: '2幢' }],
    ['选择房号', '/pages/common/vaziv/select_building?type=room&service_id=561&build_id=5612', '30', '1单元302', { id: 5612302, name: '1单元302' }],
  ] as const) {
    test(`${title}: type a part, tap the hit, and the opener has it`, async ({ page }) => {
      await ask(page, address)
      await expect(top(page).getByRole('heading', { name: title })).toBeVisible()
      await expect(top(page).getByRole('searchbox')).toBeFocused()
      await top(page).getByRole('searchbox').fill(typed)
      await button(page, place).click()
      // The whole list is compared, so a picker that answered twice would fail here as well.
      expect(await answers(page)).toEqual([['callBack', answer]])
      await expect(top(page)).not.toHaveAttribute('data-route', /select_/)
    })
  }

  test('hot cities stand above the letters, and "热门" leads back to them', async ({ page }) => {
    await ask(page, '/pages/common/vaziv/select_city?cityName=杭州市')
    const index = top(page).getByRole('navigation', { name: '索引' })
    await index.getByRole('button', { name: 'W' }).click()
    await expect(button(page, '武汉市')).toBeInViewport()
    // The hot cities are listed again under their letters. `first()` means the upper copy, which
    // must have scrolled away after the jump to W.
    await expect(button(page, '深圳市').first()).not.toBeInViewport()
    await index.getByRole('button', { name: '热门' }).click()
    await button(page, '成都市').first().click()
    expect(await answers(page)).toEqual([['callBack', { id: 510100, name: '成都市' }]])
  })

  test('a place without entries says so; one without a connection can be asked again', async ({ page }) => {
    await ask(page, '/pages/common/vaziv/select_community?city_id=1')
    await expect(toast(page)).toHaveText('此城市暂无小区数据！')

    // The failure is set up before the page opens, because the list is requested on opening. The
    // retry below then gets a proper reply.
    await fail(page, '/web-common/common/buildList')
    await openAbove(page, '/pages/common/vaziv/select_building?type=building&service_id=561')
    await expect(toast(page)).toHaveText('网络异常，请求失败')
    await top(page).getByText('点击重试').click()
    await expect(button(page, '1幢')).toBeVisible()
  })

  test('10,000 communities: only the ones near the window are in the document', async ({ page }) => {
    await control(page, 'places/many')
    await ask(page, '/pages/common/vaziv/select_community?city_id=330100')
    const rows = top(page).getByRole('listitem')
    await expect(rows.first()).toBeVisible()
    await top(page).getByRole('navigation', { name: '索引' }).getByRole('button').last().click()
    // This wait has to stand before the count, because `rows.count()` reads the document once and
    // doesn't retry.
    await expect(rows.filter({ hasText: '竹径' }).first()).toBeInViewport()
    expect(await rows.count()).toBeLessThan(100)
    // The search must also reach rows that aren't in the document at the moment. The click needs
    // exactly one button left, hence the phase number and the name together.
    await top(page).getByRole('searchbox').fill('300期')
    await rows.filter({ hasText: '白鹭' }).getByRole('button').click()
    expect(await answers(page)).toHaveLength(1)
  })
})

test('a colleague: by role and name, and the choice outlives another filter', async ({ page }) => {
  await ask(page, '/pages/common/select_person?title=选择', 'steward')
  await expect(top(page).getByRole('heading', { name: '选择' })).toBeVisible()
  await tapIsRefused(page, '提交', '请选择人员')

  await button(page, '全部').click()
  await button(page, '电工').click()
  // Hides the imported `people` in the whole test body. Reading the name above this line would
  // throw, so the role is passed to `ask` as a plain string.
  const people = top(page).getByRole('radio')
  await expect(people.filter({ hasText: '马大勇' })).toHaveCount(0)
  await people.filter({ hasText: '江伟' }).click()
  await expect(people.filter({ hasText: '江伟' })).toBeChecked()

  await button(page, '搜索').click()
  // The filter empties the list, yet submitting still hands over 江伟: the choice must not depend on
  // its row being shown.
  await top(page).getByRole('searchbox').fill('没有这个人')
  await top(page).getByRole('searchbox').press('Enter')
  await expect(top(page).getByText('暂无数据～')).toBeVisible()
  await button(page, '提交').click()
  expect(await answers(page)).toEqual([['callBack', { id: 9003, name: '江伟' }]])

  await answer(page, '/sysConfigQueryRest', { code: 500, message: '系统繁忙' })
  await openAbove(page, '/pages/common/select_person?title=选择')
  // `people` is a locator and is evaluated anew at each use, so here it looks in the picker just
  // opened, not in the first one.
  await expect(people.filter({ hasText: '江伟' }), 'without the roles everybody is listed').toBeVisible()
})

test.describe('the wheels of a form, whose code comes after the page', () => {
  const address = '/page_visitorAppointment/addvisitor_ppointment'
  // The last asterisk stands for the part of the file name that changes with the build.
  const WHEELS = '**/assets/kit-wheels-*.js'
  const row = (page: Page) => top(page).getByRole('button', { name: '来访时间' })
  const sheet = (page: Page) => top(page).getByRole('dialog', { name: '来访时间' })
  const chosen = (page: Page) => sheet(page).getByRole('button', { pressed: true })

  test('a tap that comes first opens the sheet at once, and the wheels turn up in it', async ({ page }) => {
    // A promise's executor runs at once, so `arrive` is already the real resolver when the route
    // is set up. The empty function only gives the variable a value before that.
    let arrive = () => {}
    const slow = new Promise<void>(resolve => (arrive = resolve))
    await page.route(WHEELS, async route => {
      await slow
      // `fallback` passes the request on to handlers registered earlier, which `continue` would
      // skip.
      await route.fallback()
    })
    await open(page, address, people.owner)
    await row(page).click()
    await expect(sheet(page)).toBeFocused()
    // The code is still held back here, so the sheet has to open, take the focus and report
    // loading without it.
    await expect(sheet(page).getByRole('status')).toHaveText('加载中…')
    arrive()
    await expect(chosen(page)).toHaveCount(3)
    await sheet(page).getByRole('button', { name: '确认' }).click()
    await expect(sheet(page)).toBeHidden()
  })

  test('refused or cut off, they can be asked for again, also with the keyboard', async ({ page }) => {
    // Listening starts before the page opens, or the failed request could go by unnoticed. Waiting
    // for it gives the check for "加载失败" its meaning: the failure has happened and is not shown.
    const refused = page.waitForEvent('requestfailed', request => request.url().includes('/kit-wheels-'))
    await page.route(WHEELS, route => route.abort())
    await open(page, address, people.owner)
    await refused
    await expect(top(page).getByText('加载失败')).toHaveCount(0) // nobody has asked yet
    await row(page).press('Enter')
    const retry = sheet(page).getByRole('button', { name: '点击重试' })
    await expect(retry).toBeVisible()
    // The block is lifted only after the retry button is there, so the second request can succeed.
    await page.unroute(WHEELS)
    await page.keyboard.press('Tab')
    await expect(retry).toBeFocused()
    await page.keyboard.press('Enter')
    await expect(chosen(page)).toHaveCount(3)
    await page.keyboard.press('Tab')
    // The locator searches inside the sheet, so a count of one proves that Tab hasn't moved the
    // focus out of it.
    await expect(sheet(page).locator(':focus')).toHaveCount(1)
    await page.keyboard.press('Escape')
    await expect(sheet(page)).toBeHidden()
    await expect(row(page)).toBeFocused()
  })
})

/** A black-and-white picture of a code: rows of modules, "1" is black. */
function picture(rows: string[]) {
  // A BMP row must fill a multiple of four bytes, and one module is one byte here. A row of 33
  // modules is padded to 36.
  const width = Math.ceil(rows[0].length / 4) * 4
  // 14 bytes of file header, 40 of image header and two palette colours of 4 bytes each.
  const head = Buffer.alloc(62)
  head.write('BM')
  // Offset 10 says where the pixels start, 14 the size of the image header, 18 and 22 width and
  // height in pixels. The negative height means that rows run from the top down. At 26 two 16-bit
  // fields are written at once: one plane, one bit per pixel. The second palette colour, at 58, is
  // white; the first stays zero, black, so a byte of 255 is eight white pixels.
  for (const [at, value] of [[10, 62], [14, 40], [18, width * 8], [22, -rows.length * 8], [26, 1 + (1 << 16)], [58, 0xffffff]]) head.writeInt32LE(value, at)
  // One bit for a pixel: a module of eight pixels is one byte.
  const pixels = rows.map(row => Buffer.from([...row.padEnd(width, '0')].map(module => (module === '1' ? 0 : 255))))
  // Each row is repeated eight times, so a module is a square of eight by eight pixels.
  return { name: 'code.bmp', mimeType: 'image/bmp', buffer: Buffer.concat([head, ...pixels.flatMap(row => Array<Buffer>(8).fill(row))]) }
}

function qr(text: string) {
  // With a size of 0 the writer picks its smallest picture, one pixel for a module, margin
  // included. UTF-8 is named because the default character set has no 禾邻.
  const matrix = new QRCodeWriter().encode(text, BarcodeFormat.QR_CODE, 0, 0, new Map([[EncodeHintType.CHARACTER_SET, 'UTF-8']]))
  return Array.from({ length: matrix.getHeight() }, (_, y) => Array.from({ length: matrix.getWidth() }, (_, x) => Number(matrix.get(x, y))).join(''))
}

/** 6901234567892 */
const ean = '10100010110100111011001100110110111101010001101010100111010100001000100100100011101001101100101'

test.describe('scanner', () => {
  // The bar code is 95 modules wide. Padding to 107 and then to 120 leaves 12 white modules on its
  // left and 13 on its right, since a reader needs a blank margin to find the ends.
  for (const [content, rows, answer] of [
    ['a QR code', qr('http://example.com/?name=禾邻'), ['success', { scanType: 'QR_CODE', result: 'http://example.com/?name=禾邻' }]],
    ['an EAN code', Array<string>(40).fill(ean.padStart(107, '0').padEnd(120, '0')), ['success', { scanType: 'EAN_13', result: '6901234567892' }]],
    ['no code', Array<string>(40).fill('0'.repeat(40)), ['fail', { error: expect.anything() }]],
  ] as const) {
    test(`a picture with ${content} closes the page and answers "${answer[0]}"`, async ({ page }) => {
      await ask(page, '/pages/common/scan')
      await expect(top(page).getByRole('alert')).toHaveText('无法使用相机，请点右上角选择图片识别')
      await chooseFiles(page, () => button(page, '相册').click(), picture([...rows]))
      // Polled, because decoding the picture takes a while after it has been chosen.
      await expect.poll(() => answers(page)).toEqual([answer])
      await expect(top(page)).not.toHaveAttribute('data-route', 'pages/common/scan')
    })
  }

  test('the camera reads a code that is held before it', async ({ page }) => {
    await page.goto('/?as=13800000001')
    await expect(top(page)).toBeVisible()
    await page.evaluate(() => {
      // Set before the scanner opens, so the code is there when the camera starts. The lone "%"
      // must come back untouched; taken for URL encoding it would be malformed.
      window.standins!.nextScan = '物业缴费 100%'
      window.standins!.open('/pages/common/scan')
    })
    await expect.poll(() => answers(page)).toEqual([['success', { scanType: 'QR_CODE', result: '物业缴费 100%' }]])
  })
})
