const [LOWEST, HIGHEST] = [200, 580]

/** In px: that of the first picture at the screen's width, within bounds. Until that one has loaded, the greatest. */
export function swiperHeight(screenWidth: number, first?: { width: number, height: number }) {
  if (!first?.width) return HIGHEST
  return Math.min(HIGHEST, Math.max(LOWEST, Math.floor(screenWidth / first.width * first.height)))
}
