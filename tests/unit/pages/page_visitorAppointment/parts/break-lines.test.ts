/*
 * Checks how poster text is cut to a width of 84, four wide characters. Narrow ones take half a
 * place, so 一二三abc would need 4.5 and the word moves down whole.
 */
import { expect, test } from 'vitest'
import { breakLines } from '@/pages/page_visitorAppointment/parts/break-lines'

test.each([
  ['', []],
  ['一二三四', ['一二三四']],
  ['一二三四五', ['一二三四', '五']],
  ['一二三四，', ['一二三四', '，']],
  ['一二三-+=', ['一二三-+', '=']],
  ['一二三abc', ['一二三', 'abc']],
  ['一二abc三', ['一二abc', '三']],
  ['一\n二\\n三\n', ['一', '二', '三']],
  ['abcdefghij', ['abcdefgh', 'ij']],
  ['abc def ghi', ['abc def ', 'ghi']],
])('the poster breaks %j into lines four characters wide', (text, lines) => expect(breakLines(text, 84)).toEqual(lines))
