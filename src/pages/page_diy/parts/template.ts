/*
 * Turns a stored page template into what the page can draw: its blocks in order, a test for each
 * block, and the style of the page behind them.
 */
import type { DiyPageTemplate } from '@/api/diy_coupon_api'
import { blockKeys, type BlockName, type Keys } from './records'

type Written = NonNullable<DiyPageTemplate['value']>

/**
 * The keys are numbers as text and are sorted by value, so "10" follows "9" and not "1".
 */
export const objToArr = (value: Written = {}) =>
  Object.keys(value).sort((one, other) => Number(one) - Number(other)).map(key => value[key])

/** Whether a block is of a known kind, and has all that its kind reads. */
export function isDrawable(block: Written[string]): block is { name: BlockName } {
  const { name = '' } = block
  // Looks at own keys only: a name such as "constructor" would otherwise be found on the
  // prototype.
  if (!Object.hasOwn(blockKeys, name)) return false
  const keys: Keys = blockKeys[name as BlockName]
  return Object.entries(keys).every(([key, check]) => check(Object(block)[key]))
}

export const pageStyle = ({ isBgColor, colorPicker, isBgPic, bgPic, bgTabVal }: DiyPageTemplate) => ({
  backgroundColor: isBgColor === 1 ? colorPicker : undefined,
  backgroundImage: isBgPic === 1 && bgPic ? `url(${JSON.stringify(bgPic)})` : undefined,
  backgroundRepeat: bgTabVal === 1 ? 'repeat-y' : 'no-repeat',
  backgroundSize: bgTabVal === 2 ? 'cover' : 'contain',
})
