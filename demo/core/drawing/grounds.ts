/*
 * Composes pictures that cover the whole canvas, from product shots to page backgrounds. A layout
 * with a heading first lays that out and, where motifs follow, uses the foot it returns to limit
 * their size, although the heading is painted last. Scattered ornaments take their places from the
 * canvas's seeded sequence. The same name, size and order of calls therefore give the same
 * picture, and moving a call that draws random numbers changes those after it.
 */
import { ems, fit, times, type Canvas, type Layout } from './canvas.ts'
import { mix, paler, white } from './palettes.ts'
import { scenery } from './scenery.ts'

// Layouts that fill their whole rectangle.

/** How large the main one of a group may be, so that all fit the width. */
const groupSize = (motifs: string[], width: number, most: number) => Math.min(most, width / ([1, 1, 1.35, 1.65][motifs.length] ?? 2.2))

/** The palette's small things, down both edges. */
function trim(canvas: Canvas, count: number, from: number, to: number) {
  const { width, unit, colours } = canvas
  // Even ones stand 5 to 11% from the left edge, odd ones as far from the right, which the
  // absolute value achieves. Each keeps to its own slice of the height: with four between 100 and
  // 500, the second lands between 220 and 280. A palette without small things draws none.
  return times(colours.trim.length && count, at => canvas.motif(
    colours.trim[at % colours.trim.length], width * Math.abs(at % 2 - canvas.between(0.05, 0.11)),
    from + (to - from) * (at + canvas.between(0.2, 0.8)) / count, unit * canvas.between(0.07, 0.11), canvas.between(-22, 22)))
}

/** A headline with its further lines below, from `top` downwards; returns where they end, too. */
function heading(canvas: Canvas, [headline, ...more]: string[], top: number, most: number) {
  // Without a headline the further lines are dropped too, and the space below starts at `top`.
  if (!headline) return { drawn: '', foot: top }
  const { width } = canvas
  const size = fit(headline, width * 0.76, most) // clear of the tabs at a page's edges
  // All further lines share one size, set by the longest of them and at most 0.36 of the headline.
  const small = Math.min(size * 0.36, ...more.map(line => fit(line, width * 0.72, size)))
  // The centre of a further line. With `top` 0, a size of 100 and a small size of 36, the first
  // lies at 168.2 and the next 82.8 lower. The foot is half a step past the last one, or just
  // under the headline if there are none.
  const lineAt = (at: number) => top + size * 1.25 + small * (1.2 + at * 2.3)
  return {
    drawn: canvas.lettering(headline, width / 2, top + size / 2, size)
      + more.map((line, at) => canvas.label(line, width / 2, lineAt(at), small)).join(''),
    foot: lineAt(more.length - 0.5),
  }
}

export const product: Layout = (canvas, { lines: [caption], motifs }) => {
  const { width, height, unit, colours: { light, deep } } = canvas
  const size = groupSize(motifs, width * 0.86, unit * (caption ? 0.54 : 0.62))
  // The group's floor is 0.46 sizes below this point and a motif's centre 0.45 above its floor, so
  // the main one sits almost exactly on the pale disc.
  const middle = height * (caption ? 0.43 : 0.49)
  return [
    canvas.ground(canvas.gradient([paler(light, 0.84), paler(light, 0.55)])),
    canvas.disc(width / 2, middle, unit * 0.39, white, 0.5),
    canvas.hill(middle + size * 0.36, unit * 0.012, white, 0.45),
    canvas.sparkle(width / 2 + unit * 0.35, middle - unit * 0.3, unit * 0.04),
    canvas.sparkle(width / 2 - unit * 0.39, middle - unit * 0.18, unit * 0.025),
    canvas.group(motifs, width / 2, middle + size * 0.46, size),
    caption && canvas.words(caption, width / 2, height * 0.86, fit(caption, width * 0.8, unit * 0.095), deep),
  ]
}

export const scene: Layout = (canvas, { lines, motifs, setting = 'park' }) => {
  const { width, height, unit } = canvas
  const { drawn, foot } = heading(canvas, lines, height * (height > width * 1.6 ? 0.17 : 0.08), unit * 0.14)
  const horizon = height * 0.66
  const floor = horizon + Math.min(unit * 0.21, height * 0.18)
  // The last limit keeps the motifs from growing up into the heading, so the heading has to be
  // measured first.
  const size = groupSize(motifs, width * 0.9, Math.min(unit * 0.56, floor - foot))
  return [scenery[setting](canvas, horizon), canvas.group(motifs, width / 2, floor, size), drawn]
}

export const banner: Layout = (canvas, { lines: [headline, subline, action], motifs }) => {
  const { width, height, colours: { light, main, deep } } = canvas
  const size = groupSize(motifs, width * (headline ? 0.38 : 0.8), height * 0.68)
  const x = width * (headline ? 0.78 : 0.5)
  // Words end at 58% of the width, and the motifs, at most 38% wide around 78%, begin at 59%.
  // Without motifs the words may use nearly the full width.
  const [left, room] = [width * 0.06, width * (motifs.length ? 0.52 : 0.86)]
  const large = fit(headline ?? '', room, height * (subline ? 0.23 : 0.32))
  // Small print keeps a readable size beside a small headline: at a height of 100 and a headline
  // of 23 it gets 15 rather than 10.1. The floor of 22 applies to taller banners, and a long line
  // still shrinks to fit.
  const small = fit(subline ?? '', room, Math.max(large * 0.44, Math.min(height * 0.15, 22)))
  const top = (height - large - (subline ? small * 1.8 : 0) - (action ? small * 2.6 : 0)) / 2
  // Overrides the centred text that `finish` sets for the whole picture. The label below stays
  // centred on its pill, so its place adds half the pill's width to `left`.
  const start = 'text-anchor="start"'
  return [
    canvas.ground(canvas.gradient([mix(main, deep, 0.12), main, light], true)),
    canvas.rays(x, height * 0.55, height * 1.1, 0.3),
    canvas.disc(x, height * 0.55, height * 0.56, white, 0.12),
    canvas.glow(x, height * 0.55, height * 0.55, 0.6),
    canvas.hill(height * 0.84, height * 0.08, white, 0.1),
    canvas.hill(height * 0.9, -height * 0.07, white, 0.13),
    canvas.glitter(12),
    canvas.group(motifs, x, height * 0.53 + size * 0.44, size),
    headline && canvas.words(headline, left, top + large * 0.56, large, deep, `${start} font-weight="900" opacity=".45"`),
    headline && canvas.words(headline, left, top + large / 2, large, white, `${start} font-weight="900"`),
    subline && canvas.words(subline, left, top + large + small * 1.2, small, white, `${start} font-weight="500"`),
    action && canvas.label(action, left + (ems(action) + 1.7) * small * 0.44, top + large + small * 3.5, small * 0.88),
  ]
}

export const poster: Layout = (canvas, { lines, motifs, top }) => {
  const { width, height, unit, colours: { light, main, accent } } = canvas
  const { drawn, foot } = heading(canvas, lines, top ?? height * (height > width * 1.6 ? 0.17 : 0.12), unit * 0.17)
  const size = groupSize(motifs, width * 0.84, Math.min(width * 0.52, (height * 0.88 - foot) * 0.86))
  // Leaves equal space above and below the group, between the heading and 86% of the height. With
  // a height of 800, a foot of 250 and a size of 208 the floor is 573, with 115 free on both
  // sides. The cap at 84% keeps large motifs off the bottom.
  const floor = Math.min(height * 0.84, (foot + height * 0.86 + size) / 2)
  // The same 0.45 that `group` uses, so rays and glow spread from the centre of the main motif.
  const middle = floor - size * 0.45
  return [
    canvas.ground(canvas.gradient([main, light, main])),
    canvas.rays(width / 2, middle, unit * 0.95),
    canvas.disc(width / 2, middle, size * 0.86, white, 0.12),
    canvas.glow(width / 2, middle, size * 1.05, 0.95, paler(accent, 0.5)),
    canvas.cloud(width * 0.06, floor - unit * 0.1, unit * 0.36, 0.3),
    canvas.cloud(width * 0.95, floor - unit * 0.16, unit * 0.3, 0.3),
    canvas.glitter(24),
    canvas.hill(floor - unit * 0.07, -unit * 0.05, mix(light, accent, 0.45), 0.75),
    // Ends in the palette's main colour, so that the page below continues it.
    canvas.hill(floor - unit * 0.04, unit * 0.04, canvas.gradient([light, main, main])),
    trim(canvas, 4, foot, floor - size * 0.5),
    canvas.group(motifs, width / 2, floor, size),
    drawn,
  ]
}

export const backdrop: Layout = (canvas, { lines, top }) => {
  const { width, height, unit, colours: { light, main } } = canvas
  // The ornaments multiply with the shape: 400 by 800 gets 28 sparks and 6 small things, 800 by
  // 400 gets 14 and 2.
  return [
    canvas.ground(canvas.gradient([light, main, main])),
    canvas.rays(width / 2, 0, Math.min(width * 1.1, height), 0.3),
    canvas.cloud(width * 0.05, height * 0.3, unit * 0.4, 0.12),
    canvas.cloud(width * 0.96, height * 0.62, unit * 0.46, 0.1),
    canvas.glitter(Math.ceil(height / unit * 14)),
    `<g opacity=".7">${trim(canvas, Math.round(height / width * 3), 0, height)}</g>`,
    heading(canvas, lines, top ?? unit * 0.16, unit * 0.15).drawn,
  ]
}

/**
 * Ignores words and motifs, and grows paler downwards.
 */
export const wash: Layout = canvas => {
  const { width, height, unit, colours: { light, accent } } = canvas
  return [
    canvas.ground(canvas.gradient([paler(light, 0.5), paler(light, 0.82), paler(light, 0.92)])),
    canvas.glow(width * 0.9, unit * 0.1, unit * 0.7, 0.5, paler(accent, 0.3)),
    canvas.disc(width * 0.06, unit * 0.16, unit * 0.24, white, 0.22),
    canvas.disc(width * 0.94, unit * 0.42, unit * 0.13, white, 0.3),
    canvas.hill(height - unit * 0.12, unit * 0.05, light, 0.12),
  ]
}

export const avatar: Layout = (canvas, { motifs: [motif] }) => {
  const { width, height, unit, colours: { light } } = canvas
  // Without a motif only the ground remains.
  return [canvas.ground(canvas.gradient([paler(light, 0.7), paler(light, 0.2)])), motif && canvas.motif(motif, width / 2, height / 2, unit * 0.7)]
}
