import type { Page } from '@playwright/test'
import { button, openAbove, tap } from './app'

// What the tests share that hand the app a picture or a document.

export interface TestFile {
  name: string
  mimeType: string
  buffer: Buffer
}

export const png = (buffer: Buffer, name = 'picture.png'): TestFile => ({ name, mimeType: 'image/png', buffer })

/** Answers the file picker that `opens` brings up. */
export async function chooseFiles(page: Page, opens: () => Promise<unknown>, files: TestFile | TestFile[]) {
  const [picker] = await Promise.all([page.waitForEvent('filechooser'), opens()])
  await picker.setFiles(files)
}

/** Answers the open sheet "camera or album" with these files of the album. */
export const fromAlbum = (page: Page, files: TestFile | TestFile[]) =>
  chooseFiles(page, () => page.getByRole('button', { name: '从相册中选择' }).click(), files)

/** So many pictures: "0.png", "1.png" and so on. */
export async function pictures(page: Page, count: number) {
  const buffer = await page.screenshot({ clip: { x: 0, y: 0, width: 60, height: 60 } })
  return Array.from({ length: count }, (_, at) => png(buffer, `${at}.png`))
}

/** Gives a form so many pictures. It doesn't wait for their upload. */
export async function choosePictures(page: Page, count: number) {
  const chosen = await pictures(page, count)
  await button(page, '添加图片').click()
  await fromAlbum(page, chosen)
}

/** Lets the app's own scanner read a picture: what it finds is among the `answers`. */
export async function scanPicture(page: Page, buffer: Buffer) {
  await openAbove(page, '/pages/common/scan')
  await chooseFiles(page, () => tap(page, '相册'), png(buffer))
}
