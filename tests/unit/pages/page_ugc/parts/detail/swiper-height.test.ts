/*
 * Checks the height at a width of 375: 500 fits as it is, 150 is raised to 200, 1500 is cut to
 * 580.
 */
import { expect, test } from 'vitest'
import { swiperHeight } from '@/pages/page_ugc/parts/detail/swiper-height'

test.each([[750, 1000, 500], [1000, 400, 200], [300, 1200, 580]])('a first picture of %i × %i makes the swiper %i px high', (width, height, px) => {
  expect(swiperHeight(375, { width, height })).toBe(px)
})
