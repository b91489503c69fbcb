/*
 * Reads the links under five headings of the demo's control page and follows them one by one to
 * see which page ends up on top; two further tests click links by name. The addresses come from
 * the page itself, so a new link is covered without a change here, and a heading without links
 * fails.
 */
import { button, expect, onTop, tap, test, top } from './app'

const titles = ['由外部链接打开的页面', '企业微信工具栏打开的页面', '没有入口的页面', '空白的页面', '工具与测试页面']

for (const title of titles) {
  test(`every link under "${title}" of the demo's control page opens its page`, async ({ page }) => {
    test.slow()
    await page.goto('/__demo/')
    const section = page.locator('section', { has: page.getByRole('heading', { name: title }) })
    const links = await section.getByRole('link').evaluateAll(all => all.map(link => (link as HTMLAnchorElement).href))
    expect(links).not.toEqual([])

    for (const link of links) {
      const { searchParams, hash } = new URL(link)
      const address = searchParams.get('open') ?? hash.slice(1)
      // Going between addresses that differ only behind the # loads no new document, so a blank
      // page in between gives the next link a fresh start.
      await page.goto('about:blank')
      await page.goto(link)
      await onTop(page, address === '/pages/index/launch' ? '/pages/vaziv/commerce' : address) // the launch screen leads on by itself
    }
  })
}

test('a resident’s link opens the residents’ app, also after a steward’s in the same tab', async ({ page }) => {
  for (const [name, address] of [['重新整改', 'page_quality_inspection/input_submit_page'], ['应用介绍', 'pages/base_info/about_ziz']]) {
    await page.goto('/__demo/')
    await page.getByRole('link', { name }).click()
    await onTop(page, address)
  }
  await tap(page, '返回')
  await onTop(page, '/pages/vaziv/commerce')
})

test('the steward’s payment code can be paid by its link', async ({ page }) => {
  await page.goto('/__demo/')
  await page.getByRole('link', { name: '管家最新的收款码' }).click()
  await expect(top(page)).toContainText('门禁卡工本费')
  await expect(button(page, '支付')).toBeEnabled()
})
