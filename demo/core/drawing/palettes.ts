/** The colours of a campaign, each as "#rrggbb", and the small things that float about in its large pictures. */
export interface Palette {
  /** Large grounds run from `light` to `main`. A page that continues such a picture takes `main` as its background. */
  light: string
  main: string
  /** Outlines, shadows and words on a pale ground. */
  deep: string
  /** Lettering, borders and buttons: a light colour that stands out from `main`. */
  accent: string
  trim: string[]
}

const palette = (light: string, main: string, deep: string, accent: string, ...trim: string[]): Palette => ({ light, main, deep, accent, trim })

export const palettes = {
  blue: palette('#6fb6ff', '#3772ec', '#1c3fa8', '#ffdf7e'),
  orange: palette('#ffc15e', '#ff7e1f', '#c2410c', '#fff0a8'),
  red: palette('#ff9472', '#f5413f', '#ad1524', '#ffe08a'),
  green: palette('#8ee09a', '#16a866', '#0a6b45', '#fff09a'),
  violet: palette('#bd96ff', '#7451ee', '#43239f', '#ffdf8a'),
  teal: palette('#6fe0d6', '#12a0b5', '#0a6379', '#fff0a0'),
  pink: palette('#ffb9c4', '#f7658f', '#b82a5b', '#fff0c2', 'cherry-blossom', 'sparkling-heart'),
  gold: palette('#f7dca4', '#d5a052', '#80531a', '#fff3d1'),
  /** What is used up, locked or over. */
  grey: palette('#dcdfe5', '#aeb3bd', '#747a86', '#eceef2'),
  festive: palette('#ff6b4a', '#d5202a', '#8c0d18', '#ffd97a', 'red-paper-lantern', 'coin', 'red-envelope'),
  night: palette('#5b4bc4', '#1f2064', '#12123f', '#ffd97a', 'star', 'red-paper-lantern'),
  spring: palette('#a8e6dc', '#4dbb7c', '#1b7a52', '#fff3a3', 'cherry-blossom', 'butterfly', 'leaf-fluttering-in-wind'),
  summer: palette('#9be8ff', '#22a7ec', '#0b62ad', '#fff08a', 'spiral-shell', 'watermelon'),
  autumn: palette('#ffd48a', '#ec8435', '#9c4313', '#fff1bd', 'maple-leaf', 'fallen-leaf'),
  winter: palette('#c4e3ff', '#6396e6', '#2c4f9e', '#fff3cf', 'snowflake'),
  sale: palette('#ff6fae', '#8a2be2', '#4c1296', '#ffe95e', 'coin', 'wrapped-gift'),
}

export type PaletteName = keyof typeof palettes

/** A colour between two; `share` is how much of the second it has. */
export function mix(from: string, to: string, share: number) {
  const channel = (colour: string, at: number) => parseInt(colour.slice(at, at + 2), 16)
  return `#${[1, 3, 5].map(at => Math.round(channel(from, at) * (1 - share) + channel(to, at) * share).toString(16).padStart(2, '0')).join('')}`
}

export const white = '#ffffff'
export const paler = (colour: string, share: number) => mix(colour, white, share)
