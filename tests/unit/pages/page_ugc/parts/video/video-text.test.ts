// @vitest-environment jsdom
import { expect, test } from 'vitest'
import { flatten } from '@/pages/page_ugc/parts/video/video-text'

// Untyped text is read as markup, so its tags vanish. In typed text `<m>`, `<xl>` and the bare '<'
// are the user's own characters and stay, while `<b>` is removed and the emoji decoded.
test.each([
  [false, '<p>公众号\n<mp-profile data-id="1"></mp-profile></p>', '公众号'],
  [true, '尺码<m>或<xl>，<b>5<6</b>&#128054;', '尺码<m>或<xl>， 5<6 🐶'],
])('typed %s: %s reads on one line', (isTyped, text, read) => expect(flatten(text, isTyped).trim()).toBe(read))
