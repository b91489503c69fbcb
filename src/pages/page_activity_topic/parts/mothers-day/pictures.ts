/**
 * Builds picture paths in one static folder and lays out two banners as lists of pieces with size,
 * place and stacking. The lists hold bare names rather than paths, and what both banners share is
 * defined once above them.
 */
export const picture = (name: string) => `static/images/MotherSDay/${name}.svg`

/** In it the banner's background ends. */
export const GROUND = '#ffe3e8'

/** A picture on the banner, in rpx. Those `above` lie over the others. */
export interface Piece {
  name: string
  size: [width: number, height: number]
  at: [left: number, top: number]
  above?: boolean
  /** In degrees. */
  skew?: number
  /** What its lettering says. */
  words?: string
}

/**
 * Both lists hold this same object, so a change here shows on both banners. It starts 44 left of
 * the edge and, before the skew, ends at 540.93 - 44 = 496.93.
 */
const light: Piece = { name: 'light', size: [540.93, 606], at: [-44, -0.23], skew: 16.96 }
/**
 * Not a whole piece yet: each list adds its own size and place.
 */
const title = { name: 'titleText', above: true, words: '5.12 感恩母亲节' }

/**
 * `Star` occurs several times, so a name alone can't identify a piece.
 */
export const homePieces: Piece[] = [
  light,
  { ...title, size: [429, 217], at: [101, 108] },
  { name: 'character', size: [394.64, 808.83], at: [203, 284] },
  { name: 'flowers', size: [234.43, 292], at: [516, 157], above: true },
  { name: 'loveImg', size: [272, 272], at: [427, -31] },
  { name: 'Star', size: [88, 88], at: [672.13, 170] },
  { name: 'Star', size: [40, 40], at: [666, 138] },
  { name: 'Star', size: [88, 88], at: [101, 269] },
  { name: 'Star', size: [62, 62], at: [510, 282] },
  { name: 'mail', size: [633.37, 746.6], at: [50, 538], above: true },
  { name: 'flowers2', size: [324.3, 269.07], at: [456, 920] },
]

/**
 * Stacking differs from the home banner: here `character` and `flowers2` lie above and `flowers`
 * doesn't.
 */
export const indexPieces: Piece[] = [
  light,
  { ...title, size: [429, 182], at: [101, 158] },
  { name: 'character', size: [461, 944.83], at: [171, 399], above: true },
  { name: 'flowers', size: [234.42, 292], at: [509, 281] },
  { name: 'loveImg', size: [272, 272], at: [427, 44] },
  { name: 'Star', size: [88, 88], at: [655, 273] },
  { name: 'Star', size: [88, 88], at: [101, 341] },
  { name: 'Star', size: [40, 40], at: [650, 241] },
  { name: 'mail', size: [709, 836.2], at: [20, 948], above: true },
  { name: 'flowers2', size: [324.3, 269.07], at: [494, 163], above: true },
]
