import type { Values } from '@/api/replies'
import { inRpx } from '@/utils/screen/in-rpx'
import type { Box, Colours } from './records'

// The designer's values as styles.

export const numberOf = ({ val }: Values<'val'>) => Number(val) || 0

/** The designer's canvas is 375 px wide: each of its pixels is 2 rpx. */
export const sizeOf = (key: Values<'val'>) => inRpx(2 * numberOf(key))

/** For the few sizes that don't grow with the screen. */
export const pixelsOf = (key: Values<'val'>) => `${numberOf(key)}px`

export const colourOf = ({ color }: Colours) => color[0].item

export const gradientOf = ({ color: [top, bottom] }: Colours) => `linear-gradient(${top.item}, ${bottom.item})`

/** The padding at the sides is each block's own. */
export const boxStyle = ({ bgColor, bgStyle, mbConfig, lrConfig, upConfig, downConfig }: Box) => ({
  margin: `${sizeOf(mbConfig)} ${sizeOf(lrConfig)} 0`,
  paddingTop: sizeOf(upConfig),
  paddingBottom: sizeOf(downConfig),
  borderRadius: sizeOf(bgStyle),
  background: gradientOf(bgColor),
})
