// Amounts are whole fen wherever they are added or compared; yuan are for the screen and for endpoints that want them.

type Amount = string | number | null | undefined

/** From yuan, as the server or a field has them. A missing amount is 0; a text that is no amount is NaN, never "free". */
export function toFen(amount: Amount) {
  const value = Number(String(amount ?? '').replaceAll(',', ''))
  // 1.005 × 100 is 100.49999999999999: fifteen digits are what a number can vouch for.
  const fen = Math.round(Number((Math.abs(value) * 100).toPrecision(15)))
  return value < 0 ? 0 - fen : fen
}

/** Adds amounts in yuan, and answers in fen. */
export const sumInFen = (amounts: readonly Amount[]) => amounts.reduce<number>((sum, amount) => sum + toFen(amount), 0)

/** From fen, with two decimals: "12.30". */
export function yuan(fen: Amount) {
  const whole = Math.round(Number(fen ?? 0))
  return Number.isFinite(whole) ? (whole / 100).toFixed(2) : '--'
}

/** From fen, without idle zeros: "12.3", "50". */
export const shortYuan = (fen: Amount) => yuan(fen).replace(/\.?0+$/, '')
