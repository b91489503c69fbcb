import { plain } from '../html.ts'
import { motifBody } from './motifs.ts'
import { mix, paler, white, type Palette } from './palettes.ts'

export type Size = [width: number, height: number]

export const hash = (text: string) => [...text].reduce((sum, sign) => (sum * 31 + sign.charCodeAt(0)) >>> 0, 7)

export const times = (count: number, draw: (at: number) => string) => Array.from({ length: count }, (_, at) => draw(at)).join('')

/** The width of a line in ems: a Latin letter is about 0.6 as wide as a Chinese sign. */
export const ems = (line: string) => [...line].reduce((sum, sign) => sum + (sign > '⺀' ? 1.04 : sign === ' ' ? 0.3 : 0.62), 0)

/** The largest type, up to `most`, in which the line fits the width. */
export const fit = (line: string, width: number, most: number) => Math.min(most, width / (ems(line) || 1))

const font = 'PingFang SC, Noto Sans CJK SC, Microsoft YaHei, sans-serif'

/** One picture in the making, with the strokes that all layouts share. Each returns SVG elements; places are centres. */
export class Canvas {
  readonly width: number
  readonly height: number
  /** The shorter side, by which most things are measured. */
  readonly unit: number
  private readonly definitions: string[] = []
  private seed: number

  /** The same name gives the same picture. */
  constructor(name: string, [width, height]: Size, readonly colours: Palette) {
    this.width = width
    this.height = height
    this.unit = Math.min(width, height)
    this.seed = hash(name)
  }

  between(from: number, to: number) {
    this.seed = (Math.imul(this.seed, 1664525) + 1013904223) >>> 0
    return from + (to - from) * this.seed / 2 ** 32
  }

  private define(tag: string, attributes: string, stops: string) {
    const id = `paint${this.definitions.length}`
    this.definitions.push(`<${tag} id="${id}" ${attributes}>${stops}</${tag}>`)
    return `url(#${id})`
  }

  /** A paint that runs through the colours, downwards or to the right. */
  gradient(colours: string[], across = false) {
    const stops = colours.map((colour, at) => `<stop offset="${at * 100 / (colours.length - 1)}%" stop-color="${colour}"/>`)
    return this.define('linearGradient', across ? 'x2="1" y2=".3"' : 'x2="0" y2="1"', stops.join(''))
  }

  /** A paint that fades away from the middle. */
  private fading(colour: string, opacity: number, attributes = '') {
    return this.define('radialGradient', attributes,
      `<stop stop-color="${colour}" stop-opacity="${opacity}"/><stop offset="1" stop-color="${colour}" stop-opacity="0"/>`)
  }

  ground(paint: string) {
    return `<rect width="${this.width}" height="${this.height}" fill="${paint}"/>`
  }

  box(x: number, y: number, width: number, height: number, radius: number, paint: string, more = '') {
    return `<rect x="${x - width / 2}" y="${y - height / 2}" width="${width}" height="${height}" rx="${radius}" fill="${paint}" ${more}/>`
  }

  disc(x: number, y: number, radius: number, paint: string, opacity = 1) {
    return `<circle cx="${x}" cy="${y}" r="${radius}" fill="${paint}" opacity="${opacity}"/>`
  }

  glow(x: number, y: number, radius: number, opacity = 0.7, colour = white) {
    return this.disc(x, y, radius, this.fading(colour, opacity))
  }

  rays(x: number, y: number, radius: number, opacity = 0.4) {
    const paint = this.fading(white, opacity, `gradientUnits="userSpaceOnUse" cx="0" cy="0" r="${radius}"`)
    const ray = (at: number) => `<path d="M0 0L${radius} ${-radius / 11}V${radius / 11}z" transform="rotate(${at * 22.5 + 8})"/>`
    return `<g transform="translate(${x} ${y})" fill="${paint}">${times(16, ray)}</g>`
  }

  sparkle(x: number, y: number, size: number, colour = white) {
    return `<path d="M0-1Q.14-.14 1 0Q.14.14 0 1Q-.14.14-1 0Q-.14-.14 0-1z" fill="${colour}" transform="translate(${x} ${y}) scale(${size})"/>`
  }

  /** Sparks and soft lights, evenly over the whole picture. */
  glitter(count: number) {
    return times(count, at => {
      const [x, y] = [this.width * ((at * 0.618 + this.between(0, 0.1)) % 1), this.height * (at + this.between(0, 1)) / count]
      const size = this.unit * this.between(0.01, 0.026)
      return at % 3 ? this.disc(x, y, size * (at % 2 ? 0.4 : 1.5), white, at % 2 ? 0.6 : 0.13) : this.sparkle(x, y, size, this.colours.accent)
    })
  }

  /** Fills the picture from a rolling line at that height down to its foot. */
  hill(y: number, swell: number, paint: string, opacity = 1) {
    const { width, height } = this
    return `<path d="M0 ${y}C${width * 0.3} ${y - swell * 2} ${width * 0.62} ${y + swell * 1.6} ${width} ${y - swell * 0.5}V${height}H0z"
      fill="${paint}" opacity="${opacity}"/>`
  }

  cloud(x: number, y: number, width: number, opacity = 0.85) {
    return `<path d="M-38 14a13 13 0 0 1 1-26 19 19 0 0 1 35-8 15 15 0 0 1 25 7 14 14 0 1 1 13 27z" fill="#fff" opacity="${opacity}"
      transform="translate(${x} ${y}) scale(${width / 100})"/>`
  }

  motif(name: string, x: number, y: number, size: number, turn = 0) {
    return `<g transform="translate(${x} ${y}) rotate(${turn}) scale(${size / 32}) translate(-16 -16)">${motifBody(name)}</g>`
  }

  /** The first motif large, up to four more beside it, all with their shadows on the line `floor`. */
  group(names: string[], x: number, floor: number, size: number) {
    const shade = this.fading(this.colours.deep, 0.4)
    const places = [[0, 1, 0], [-0.56, 0.5, 0.06], [0.56, 0.46, 0.07], [-0.92, 0.32, 0.02], [0.92, 0.3, 0.03]]
    const shift = names.length === 2 ? size * 0.14 : 0
    return places.slice(0, names.length).map(([aside, scale, nearer], at) => {
      const [middle, foot, side] = [x + shift + aside * size, floor + nearer * size, size * scale]
      return `<ellipse cx="${middle}" cy="${foot}" rx="${side * 0.52}" ry="${side * 0.1}" fill="${shade}"/>`
        + this.motif(names[at], middle, foot - side * 0.45, side)
    }).join('')
  }

  words(line: string, x: number, y: number, size: number, paint: string, more = '') {
    return `<text x="${x}" y="${y + size * 0.36}" font-size="${size}" letter-spacing="${size * 0.04}" fill="${paint}" ${more}>${plain(line)}</text>`
  }

  /** A headline as signwriters paint it: a gilded face, a dark outline, and depth below. */
  lettering(line: string, x: number, y: number, size: number) {
    const { deep, accent, main } = this.colours
    const layer = (drop: number, colour: string) =>
      this.words(line, 0, drop * size, size, colour, `stroke="${colour}" stroke-width="${size * 0.17}"`)
    const face = this.gradient([white, white, accent])
    return `<g transform="translate(${x} ${y}) skewX(-6)" font-weight="900" stroke-linejoin="round">
      ${layer(0.09, deep)}${layer(0.045, deep)}${layer(0, mix(deep, main, 0.4))}
      ${this.words(line, 0, 0, size, face, `stroke="${face}" stroke-width="${size * 0.018}"`)}</g>`
  }

  /** A short line on a pale pill. */
  label(line: string, x: number, y: number, size: number) {
    const { accent, deep } = this.colours
    return this.box(x, y, (ems(line) + 1.7) * size, size * 1.9, size * 0.95, this.gradient([paler(accent, 0.8), paler(accent, 0.2)]))
      + this.words(line, x, y, size, deep)
  }

  /** The whole file. It stretches as a photograph would: pages rely on that for backgrounds. */
  finish(elements: string) {
    const { width, height } = this
    return `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}" preserveAspectRatio="none"
      font-family="${font}" font-weight="700" text-anchor="middle"><defs>${this.definitions.join('')}</defs>${elements}</svg>`
  }
}

/** What a layout is given to show. */
export interface Content {
  /** The first is the headline. */
  lines: string[]
  /** The first is the main one. */
  motifs: string[]
  setting?: Setting
  top?: number
}

export type Setting = 'park' | 'estate' | 'room' | 'sea' | 'night'

/** Returns the elements from back to front; one that is falsy is left out. */
export type Layout = (canvas: Canvas, content: Content) => (string | false | undefined)[]
