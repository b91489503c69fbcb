import { Canvas, hash, type Layout, type Setting, type Size } from './canvas.ts'
import * as cutouts from './cutouts.ts'
import * as grounds from './grounds.ts'
import { palettes, type Palette, type PaletteName } from './palettes.ts'

const layouts = { ...grounds, ...cutouts } satisfies Record<string, Layout>
export type LayoutName = keyof typeof layouts

const sizes: Record<LayoutName, Size> = {
  product: [600, 600], scene: [750, 560], banner: [690, 280], poster: [750, 900], backdrop: [750, 1624], wash: [750, 1624], avatar: [160, 160],
  sticker: [200, 200], title: [640, 160], ribbon: [420, 84], button: [360, 96], goldButton: [360, 96], frame: [690, 600], popup: [600, 720],
  tile: [200, 200], coupon: [640, 180], badge: [160, 160],
}

export interface Illustration {
  /** Without one: `scene` with a setting, `product` without words, else `banner` or `poster` by the size. */
  layout?: LayoutName
  /** "\n" starts a line; the first is the headline. */
  text?: string
  /** Up to five, the main one first. `npm run motifs -- WORD` finds their names. */
  motif?: string | string[]
  palette?: PaletteName | Palette
  /** In the pixels of a 750 wide page. */
  size?: Size
  /** Where a scene plays. */
  setting?: Setting
  /** Where the headline of a poster or backdrop begins, for a page that lays a bar over it. */
  top?: number
}

const everyday: PaletteName[] = ['blue', 'orange', 'green', 'violet', 'teal', 'red']

function layoutOf({ layout, setting, text, motif, size }: Illustration): LayoutName {
  if (layout) return layout
  if (setting) return 'scene'
  if (motif && !text) return 'product'
  return !size || size[0] > size[1] * 1.5 ? 'banner' : 'poster'
}

export const paletteOf = (name: string, { palette = everyday[hash(name) % everyday.length] }: Illustration) =>
  (typeof palette === 'string' ? palettes[palette] : palette)

/** The SVG file of an illustration. Its name decides whatever it leaves open. */
export function illustrate(name: string, look: Illustration) {
  const layout = layoutOf(look)
  const canvas = new Canvas(name, look.size ?? sizes[layout], paletteOf(name, look))
  const content = { lines: look.text?.split('\n') ?? [], motifs: [look.motif ?? []].flat(), setting: look.setting, top: look.top }
  return canvas.finish(layouts[layout](canvas, content).filter(Boolean).join(''))
}
