// @vitest-environment jsdom
// The sanitiser doesn't work on the lighter DOM of the other tests.
import { createApp, nextTick } from 'vue'
import { expect, test, vi } from 'vitest'
import RichText from '@/components/content/rich-text.vue'
import { typedMarkup } from '@/components/content/typed-markup'

/**
 * Mounts the component in a detached box and returns its root element. The listeners go in beside
 * the props, where Vue takes names such as onLink for event handlers.
 */
async function shown(html: string, listeners = {}) {
  const box = document.createElement('div')
  createApp(RichText, { html, ...listeners }).mount(box)
  await nextTick()
  return box.firstElementChild!
}

// An inline style survives, while scripts, event attributes, class and id go. A form loses its
// tags but keeps its words, and a picture without a description gains one.
test.each([
  ['<p style="color:red">停水</p><script>alert(1)</script>', '<p style="color:red">停水</p>'],
  ['<img src="a.png" onerror="alert(1)">', '<img src="a.png" alt="图片">'],
  ['<a href=" javascript:alert(1)">看</a>', '<a>看</a>'],
  ['看<iframe src="https://a.test"></iframe><svg onload="alert(1)"></svg>', '看'],
  ['看<style>body{display:none}</style>', '看'],
  ['<form action="https://a.test">密码<input type="password"></form>', '密码'],
  ['<p class="toast" id="app">看</p>', '<p>看</p>'],
])('%s shows as %s', async (html, safe) => expect((await shown(html)).innerHTML).toBe(safe))

test('taps are reported, and no link leaves the app', async () => {
  const [onLink, onPicture] = [vi.fn(), vi.fn()]
  const html = '<a href="https://a.test/x"><b>看</b></a><a href="/y"><b>看</b></a><img src="https://a.test/1"><img src="https://a.test/2">'
  const text = await shown(html, { onLink, onPicture })
  // The click starts on the word inside the link and bubbles up. dispatchEvent returns false once
  // a handler has prevented the default, so two times false means that neither link was followed.
  const followed = [...text.querySelectorAll('b')].map(word => word.dispatchEvent(new MouseEvent('click', { bubbles: true, cancelable: true })))
  text.querySelectorAll('img')[1].click()
  expect(followed).toEqual([false, false])
  // The relative address /y is held back as well, but not reported.
  expect(onLink.mock.calls).toEqual([['https://a.test/x']])
  expect(onPicture.mock.calls).toEqual([[['https://a.test/1', 'https://a.test/2'], 1]])
})

// A row with one entry must come out unchanged. In the first, an HTML parser would read &times,
// &para and &reg as characters even without a semicolon, unless the ampersands are escaped.
test.each<[typed: string, read?: string]>([
  ['拼团 https://a.cn/x?id=88&timestamp=1&params=a&region=hz'],
  ['人数<N+1就走，费用AA。电话13800000009'],
  ['身高<1.2米免票，a<b 且c>d，<小禾>，<Apple> AT&T <http://a.cn/x>'],
  ['出婴儿车，加<VX:heling88>或<tel:13800000009>'],
  ['&#128054;&amp;&lt;b&gt;', '🐶&<b>'],
  ['<!-- 1 --><p class="a">停水<br/>通知<o:p></o:p></p><img src=a.png alt="<1>">&nbsp;<b>急</B>', '停水通知\u00a0急'],
])('typed, %s reads just so, but for markup', async (typed, read = typed) => expect((await shown(typedMarkup(typed))).textContent).toBe(read))
