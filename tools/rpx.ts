import type { Plugin } from 'postcss'

/** Turns `24rpx` in styles into a length that follows the app's width, and for text its reader too (see src/shell/shell.css). */
export function rpx(): Plugin {
  const size = /(?<![\w-])(-?\d*\.?\d+)rpx\b/g
  return {
    postcssPlugin: 'rpx',
    Declaration(declaration) {
      if (!declaration.value.includes('rpx')) return
      const unit = declaration.prop.endsWith('font-size') ? '--text-rpx' : '--rpx'
      declaration.value = declaration.value.replace(size, (_, n: string) => (Number(n) === 0 ? '0px' : `calc(${n}*var(${unit}))`))
    },
  }
}
