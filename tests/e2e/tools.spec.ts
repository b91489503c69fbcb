/*
 * Drives the tool pages in a real browser and checks them from two sides: what the screen shows,
 * and what the app handed to the phone or the server, read back through `sent` and `bodies`.
 * Pictures come back as data addresses, which `saved` turns into bytes for sharp to inspect.
 * Pretended scans, failures, held requests and listeners have to be in place before the tap they
 * concern. Because much happens after a tap returns, a toast, a poll or a count is awaited before
 * recorded data is trusted to be complete.
 */
import type { Locator, Page } from '@playwright/test'
import sharp from 'sharp'
import {
  answerDialog, bodies, button, control, expect, fail, hold, inside, onTop, open, openAbove, people, pretend, queryOnTop, scrollToEnd, sent, tap, test, toast, top,
} from './app'
import { chooseFiles, scanPicture, type TestFile } from './files'

const inSheet = (page: Page, name: string) => page.getByRole('dialog').getByRole('button', { name, exact: true }).click()
/**
 * Takes a data address apart at its comma and decodes the base64 after it. An address without a
 * comma makes `Buffer.from` throw, so a wrong kind of address fails the test here.
 */
const bytesOf = (address: unknown) => Buffer.from(String(address).split(',')[1], 'base64')
/**
 * The list grows with every picture saved on the page, so callers take the last one or the length.
 */
const saved = async (page: Page) => (await sent(page, 'savePicture')).map(one => bytesOf(one.address))

async function openTool(page: Page, name: string) {
  await open(page, '/pages/common/test', people.owner)
  await tap(page, name)
}

/** What the page and its frames log from now on. */
function logOf(page: Page) {
  const lines: string[] = []
  page.on('console', line => lines.push(line.text()))
  return lines
}

test('a signature is written in two colours, saved, uploaded and cleared', async ({ page }) => {
  // Hovering counts from the corner of the signature area, while `mouse.move` counts from the
  // corner of the viewport. The twelve steps send moves in between, so the stroke is more than its
  // two ends.
  async function write(y: number) {
    await top(page).getByRole('img', { name: '签名区' }).hover({ position: { x: 30, y } })
    await page.mouse.down()
    await page.mouse.move(300, y + 40, { steps: 12 })
    await page.mouse.up()
  }
  // Waits for the toast first, so that `at(-1)` is the picture from this tap. Raw pixels without
  // alpha are three bytes each, so an ink is found as its three bytes in a row: `ca262a` is 202,
  // 38, 42.
  async function inks(name: string, words: string) {
    await tap(page, name)
    await expect(toast(page)).toHaveText(words)
    const pixels = await sharp((await saved(page)).at(-1)).removeAlpha().raw().toBuffer()
    return ['1a1a1a', 'ca262a'].filter(ink => pixels.includes(Buffer.from(ink, 'hex')))
  }
  await openTool(page, '签名')
  await write(200)
  await tap(page, '红色')
  await write(300)
  expect(await inks('保存', '已保存到相册')).toEqual(['1a1a1a', 'ca262a'])

  await fail(page, '/samples/signature')
  await tap(page, '上传')
  await expect(toast(page)).toHaveText('上传失败')
  // The wait starts together with the tap, or a quick reply could pass unnoticed. This second
  // upload succeeds, so the failure set above holds for one request.
  const [reply] = await Promise.all([page.waitForResponse('**/samples/signature'), tap(page, '上传')])
  expect(reply.status(), 'the file is in its field').toBe(200)
  expect((await bodies(page, '/samples/signature')).at(-1)).toEqual({ user: 'test' })

  await tap(page, '预览')
  await page.getByRole('dialog', { name: '图片预览' }).click()
  await tap(page, '清除')
  // Neither ink is left in the new picture, so clearing removed the black stroke as well as the
  // red one.
  expect(await inks('完成', '已成功保存到相册')).toEqual([])
})

test('a whole plate is taken, a short one is not, and a new-energy one has eight cells', async ({ page }) => {
  // Spreading a string gives one key per character, and the taps are awaited in order: '陕A1234学'
  // is seven taps.
  const press = async (...keys: string[]) => {
    for (const key of keys) await tap(page, key)
  }
  await openTool(page, '车辆键盘')
  await press('输入车牌号', ...'陕A1234学', '完成')
  await expect(top(page)).toContainText('陕A · 1234学')
  await expect(button(page, '确认支付 ¥30.00')).toBeVisible()
  // One of seven characters is deleted, and finishing with six leaves the earlier plate on the
  // page.
  await press('填写车牌', '删除', '完成')
  await expect(top(page)).toContainText('陕A · 1234学')

  await press('填写车牌', '新能源车牌')
  await expect(top(page)).toContainText('请先填写车辆号牌')
  // The six characters left over from the deletion are still in the keyboard: 陕A1234 with 5 and 6
  // makes the eight of 陕A123456.
  await press('5', '6', '完成')
  await expect(top(page).getByText('陕A · 123456')).toHaveCSS('background-color', 'rgb(0, 127, 66)')

  // Given up half-way, the new-energy type doesn't colour the next plate.
  await press('填写车牌', '普通车牌', '新能源车牌', '完成', '输入车牌号', ...'陕A12345', '完成')
  await expect(top(page).getByText('陕A · 12345')).toHaveCSS('background-color', 'rgb(37, 99, 230)')
})

test.describe('an incident', () => {
  test('gets three stamped photos at most', async ({ page }) => {
    // Set before the page opens, so that the second in the stamp is known in advance.
    await page.clock.setFixedTime(new Date('2024-03-05T08:07:09+08:00'))
    await open(page, '/pages/common/test', people.owner)
    await pretend(page, { nextScan: '前方拥堵' })
    // Records the texts that would be drawn on a canvas instead of drawing them. It must come
    // after `open`, since a newly loaded document has its own prototype. The handle points to the
    // live array, which is read after the shots.
    const stamped = await page.evaluateHandle(() => {
      const texts: string[] = []
      CanvasRenderingContext2D.prototype.fillText = text => void texts.push(text)
      return texts
    })
    await tap(page, '拍照')
    await answerDialog(page, '知道了')
    await expect(top(page)).toContainText('云杉路18号')
    await expect(top(page).locator('video')).toHaveJSProperty('videoWidth', 600)
    for (let shot = 0; shot < 4; shot++) await tap(page, '拍照')
    await expect(toast(page)).toHaveText('最大上传3张照片')
    // Nine texts, three for each of three photos, so the refused fourth shot stamped nothing.
    expect(await stamped.jsonValue()).toEqual(Array(3).fill(['陕A88888', '2024年03月05日 08:07:09', expect.stringContaining('云杉路18号')]).flat())

    await button(page, '查看照片').click()
    await tap(page, '删除图片2')
    await answerDialog(page, '确认')
    await expect(button(page, '查看图片')).toHaveCount(2)
    await tap(page, '结束上报')
    await tap(page, '查看照片')
    await expect(top(page)).toContainText('还没有照片')
  })

  test('names the permissions that are missing', async ({ page }) => {
    await pretend(page, { permissions: { 'android.permission.CAMERA': 0, 'android.permission.ACCESS_FINE_LOCATION': 0 } })
    await openTool(page, '拍照')
    await answerDialog(page, '知道了')
    // Missing location is told on the page itself, missing camera in a toast once a photo is
    // tried.
    await expect(top(page)).toContainText('没有定位权限')
    await tap(page, '拍照')
    await expect(toast(page)).toContainText('没有相机权限')
  })
})

test('the sample document opens outside the app', async ({ page, baseURL }) => {
  await openTool(page, '文档预览')
  await onTop(page, '/pages/common/pv_open_document')
  await tap(page, '文档预览')
  await expect.poll(() => sent(page)).toContainEqual({ kind: 'openOutside', url: `${baseURL}/samples/guide.pdf` })
  // Fetching the file proves that the address leads to a PDF and not to an error page.
  expect(await (await page.request.get('/samples/guide.pdf')).text()).toMatch(/^%PDF/)
})

test('the language changes at once, and on Android after a question and a restart', async ({ page, baseURL }) => {
  await open(page, '/pages/common/locale_switch', people.owner)
  await tap(page, '多语言 zh-Hans')
  await inSheet(page, 'English')
  await pretend(page, { platform: 'android' })
  // Cancelling comes first: the second round finds the button 'Language en' again, which shows
  // that the refused change left English in place.
  for (const answer of ['取消', '确定']) {
    await tap(page, 'Language en')
    await inSheet(page, '日语')
    await expect(page.getByRole('alertdialog')).toContainText('Applying this setting will restart the app')
    // The wait for the reload begins before the answer is given. When cancelling, the first entry
    // is `false`, which `Promise.all` passes through without waiting.
    await Promise.all([answer === '确定' && page.waitForEvent('load'), answerDialog(page, answer)])
  }
  await expect(button(page, '多语言 ja')).toBeVisible()
  await tap(page, '服务协议')
  expect(await queryOnTop(page)).toMatchObject({ title: '服务协议', url: `${baseURL}/yhxy` })
})

test.describe('the page for trying controls', () => {
  async function add(page: Page, source: string, files: TestFile[]) {
    await button(page, '添加图片').click()
    await chooseFiles(page, () => inSheet(page, source), files)
  }

  // A finger moves 310 pixels to the left. The end carries no touches, because by then the finger
  // has left the screen.
  async function swipeLeft(target: Locator) {
    for (const [type, clientX] of [['touchstart', 340], ['touchmove', 30], ['touchend', 30]] as const) {
      await target.dispatchEvent(type, { touches: type === 'touchend' ? [] : [{ identifier: 0, clientX, clientY: 400 }] })
    }
  }

  test('plays a video over the page, and files a document below', async ({ page }) => {
    await open(page, '/pages/test', people.owner)
    // The player's code is held back until after the tap on the video, so the preview has to cope
    // with a player that arrives late.
    const release = await hold(page, '/assets/mz-preview*') // the player
    await add(page, '从相册中选择', [
      { name: 'clip.mp4', mimeType: 'video/mp4', buffer: Buffer.from('video') },
      { name: 'photo.png', mimeType: 'image/png', buffer: await page.screenshot() },
    ])
    await add(page, '附件', [{ name: '合同.pdf', mimeType: 'application/pdf', buffer: Buffer.from('%PDF') }])
    // The size is that of the buffer: '%PDF' is four bytes. The document isn't counted in the
    // preview below, which has two entries, the video and the photo.
    await expect(top(page).getByRole('article')).toHaveText('合同.pdf4B')

    const preview = top(page).getByRole('dialog', { name: '预览' })
    await tap(page, '播放视频1')
    release()
    await expect(preview).toContainText('1/2')
    await preview.locator('video').hover() // nothing lies over it
    await swipeLeft(preview.locator('video'))
    await expect(preview).toContainText('2/2')
    await expect(preview.locator('video')).toHaveCount(0)
    await page.touchscreen.tap(20, 30)
    await expect(preview).toBeHidden()
  })

  test('keeps the slider open until it is right', async ({ page }) => {
    const picture = top(page).getByAltText('缺了一块的图片')
    // Drags the slider to the gap, or `beside` pixels of the original picture away from it. The
    // distance is scaled to the picture as shown: with a gap at 120 in a width of 300, shown 240
    // wide, `slide(-30)` drags 90 * 240 / 300 = 72 pixels. The 10 added to x is where the slider
    // was grabbed.
    async function slide(beside: number) {
      await expect(top(page).getByText('向右拖动滑块，完成拼图')).toBeVisible()
      // Asked anew for each attempt, because a miss brings another picture.
      const { left, width } = await control(page, 'captcha')
      await top(page).getByRole('slider').hover({ position: { x: 10, y: 10 } })
      const { x, y } = (await top(page).getByRole('slider').boundingBox())!
      await page.mouse.down()
      await page.mouse.move(x + 10 + (left + beside) * (await picture.boundingBox())!.width / width, y)
      await page.mouse.up()
    }
    await open(page, '/pages/test', people.owner)
    await tap(page, '获取验证码')
    const first = await picture.getAttribute('src')
    await slide(-30)
    await expect(picture).not.toHaveAttribute('src', first!)
    await slide(0)
    await expect(picture).toBeHidden()
  })
})

test('every article goes to the shorter column, once in each round', async ({ page }) => {
  const cards = top(page).getByRole('article')
  await open(page, '/pages/common/test2/hello', people.owner)
  await expect(cards).toHaveCount(14)
  await expect(cards.locator('img')).toHaveCount(12)
  await expect(cards.first()).toContainText('1. ')
  // The cards come in document order, which needn't be their number, so the number is read from
  // the text: `parseInt` stops at the dot of "7. ".
  const places = await cards.evaluateAll(all => all.map(card => [parseInt(card.textContent), card.getBoundingClientRect().top]))
  const tops = places.sort(([one], [other]) => one - other).map(([, y]) => Math.round(y))
  // Filling the shorter column means that tops never go back up. With columns ending at 300 and
  // 200, a card starts at 200 and ends at 350, and the next starts at 300. Choosing the longer
  // column first would give 300, then 200.
  expect(tops, 'no card begins above an earlier one').toEqual([...tops].sort((one, other) => one - other))

  for (const count of [28, 42]) {
    await scrollToEnd(page)
    await expect(cards).toHaveCount(count)
  }
  // Numbers start again in each round of fourteen, so 42 cards contain a 7 three times.
  await expect(cards.filter({ hasText: /^7\. / })).toHaveCount(3)
})

test('the goods poster starts over after a failed download, and is made only once', async ({ page }) => {
  await open(page, '/page_visitorAppointment/test', people.owner)
  let downloads = 0
  // Counts requests made by `fetch` and fails the first. Other requests for the same picture, such
  // as those of an image element, go through uncounted.
  await page.route('**/goods_code.png', route =>
    (route.request().resourceType() === 'fetch' && ++downloads === 1 ? route.fulfill({ status: 404 }) : route.fallback()))
  await tap(page, '保存海报')
  await expect(toast(page)).toHaveText('海报制作失败，图片下载失败')
  expect(await saved(page)).toEqual([])

  for (const count of [1, 2]) {
    await tap(page, '保存海报')
    await expect.poll(async () => (await saved(page)).length).toBe(count)
  }
  await expect(toast(page)).toHaveText('保存成功')
  // One failed and one successful download serve three taps, so the second saved poster needed no
  // new download.
  expect(downloads).toBe(2)
  const [buffer] = await saved(page)
  expect(await sharp(buffer).metadata()).toMatchObject({ format: 'png', width: 750, height: 1346 })

  // The finished poster is itself scanned, so its code must be readable in the picture as saved.
  await scanPicture(page, buffer)
  await expect.poll(() => sent(page, 'answer')).toMatchObject([{ value: { result: 'https://shop.example.com/goods/1' } }])
})

test.describe('between the app and a web page', () => {
  // The address must be encoded, or a `#` within it would cut off the rest of the query.
  const framed = (url: string) => `/pages/common/pv_webview?isNav=true&url=${encodeURIComponent(url)}`
  const tapInside = (page: Page, name: string) => inside(page).getByRole('button', { name }).click()
  const routes = (page: Page) => page.evaluate(() => window.standins!.pages().map(one => one.route))

  /** Everything that frames ask of the app from now on. How deep their stacks are, they tell by themselves. */
  const listen = (page: Page) => page.evaluateHandle(() => {
    const heard: unknown[] = []
    // For a depth message the left side is true, so nothing is pushed. The optional chaining lets
    // messages without an object pass through to the list.
    addEventListener('message', ({ data }) => data?.data?.type === 'depth' || heard.push(data))
    return heard
  })

  test('an event reaches the page inside', async ({ page }) => {
    const log = logOf(page)
    await open(page, '/pages/common/test2/test2', people.owner)
    // The articles show that the inner page has rendered before the event is sent to it.
    await expect(inside(page).getByRole('article')).toHaveCount(14)
    await tap(page, '发送事件')
    await expect.poll(() => log).toContain('接收参数： {"text":"App向网页传值"}')
  })

  test('parameters reach the app, which stays where it is', async ({ page, baseURL }) => {
    await open(page, framed(`${baseURL}/tq-vaziv/#/pages/common/tq_jstest`), people.owner)
    const heard = await listen(page)
    await tapInside(page, '传递参数给app')
    await expect.poll(() => heard.jsonValue()).toEqual([{ data: { msg: '?name=测试&age=16', method: 'goWebviewPage' } }])
    await onTop(page, '/pages/common/pv_webview')
  })

  test('a plain page steers the app to routes that exist, and only from the top and from our own host', async ({ page, baseURL }) => {
    const local = `${baseURL}/tq-vaziv/hybrid/html/test/local.html`
    await open(page, framed(local), people.owner)
    const [tab, holder] = await routes(page)
    const heard = await listen(page)
    for (const name of ['切换标签页', '打开页面', '替换页面']) await tapInside(page, name)

    // The same server under another host name, so a page with the same content counts as foreign.
    await openAbove(page, framed(local.replace('localhost', '127.0.0.1')))
    await tapInside(page, '返回上一页')
    // This page is from our own host but covered by another. A dispatched event reaches its button
    // all the same, where a real click would be blocked.
    await page.frame({ url: local })!.locator('[data-call=navigateBack]').dispatchEvent('click')
    // Three requests from the first page and one from each of the last two. Only once all five
    // have arrived does an unchanged stack prove that they were ignored.
    await expect.poll(() => heard.jsonValue()).toHaveLength(5)
    expect(await routes(page)).toEqual([tab, holder, holder])

    await openAbove(page, framed(local))
    await tapInside(page, '返回上一页')
    await expect.poll(() => routes(page)).toEqual([tab, holder, holder])
    await openAbove(page, framed(local))
    await tapInside(page, '重新启动')
    await expect.poll(() => routes(page)).toEqual([tab])
  })
})
