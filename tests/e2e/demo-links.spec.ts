import { expect, onTop, test } from './app'

for (const title of ['由外部链接打开的页面', '没有入口的页面', '工具与测试页面']) {
  test(`every link under "${title}" of the demo's control page opens its page`, async ({ page }) => {
    test.slow()
    await page.goto('/__demo/')
    const section = page.locator('section', { has: page.getByRole('heading', { name: title }) })
    const links = await section.getByRole('link').evaluateAll(all => all.map(link => (link as HTMLAnchorElement).href))
    expect(links).not.toEqual([])

    for (const link of links) {
      const { searchParams, hash } = new URL(link)
      await page.goto('about:blank')
      await page.goto(link)
      await onTop(page, searchParams.get('open') ?? hash.slice(1))
    }
  })
}
