/*
 * Reads stored answers that are JSON strings or bare markup; a bare number keeps its digits, and
 * null in either spelling shows nothing.
 */
import { expect, test } from 'vitest'
import { answerMarkup } from '@/pages/base_info/parts/answer-markup'

test.each([
  [JSON.stringify('<p class="a">好</p>'), '<p class="a">好</p>'],
  ['<p>好</p>', '<p>好</p>'],
  ['4001234567', '4001234567'],
  ['null', ''],
  ['"null"', ''],
  ['""', ''],
  [undefined, ''],
])('the stored answer %s', (stored, markup) => expect(answerMarkup(stored)).toBe(markup))
