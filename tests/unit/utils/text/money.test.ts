import { expect, test } from 'vitest'
import { shortYuan, sumInFen, toFen, yuan } from '@/utils/text/money'

// As a binary fraction 1.005 lies just below its written value, yet must round up to 101. The
// comparison tells 0 from -0, so -0.001 has to give a plain 0.
test.each([
  ['19.99', 1999], [1.005, 101], [-1.005, -101], ['1,200.5', 120050], [-0.001, 0], ['', 0], [undefined, 0], ['面议', NaN],
])('%s yuan are %s fen', (amount, fen) => expect(toFen(amount)).toBe(fen))

test('sums are exact', () => expect(sumInFen([0.1, '0.2', null])).toBe(30))

test.each([
  [1230, '12.30', '12.3'], ['10000', '100.00', '100'], [-5, '-0.05', '-0.05'], [0, '0.00', '0'], [NaN, '--', '--'],
])('%s fen read %s, or %s for short', (fen, long, short) => expect([yuan(fen), shortYuan(fen)]).toEqual([long, short]))
