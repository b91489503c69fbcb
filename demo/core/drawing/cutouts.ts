/*
 * Draws pictures that leave part of their rectangle unpainted, such as labels, buttons, frames and
 * tickets. Each layout measures itself by the canvas, so the same code serves different sizes, and
 * returns its elements from back to front. The folded band and the bordered sheet are shared
 * pieces that several layouts combine. Paints are registered on the canvas as they are requested,
 * so a layout has to run before `finish` writes the definitions.
 */
import { ems, fit, times, type Canvas, type Layout } from './canvas.ts'
import { mix, paler, white } from './palettes.ts'

// Layouts with a shape of their own: the page shows around them.

const paper = (canvas: Canvas) => canvas.gradient(['#fffefa', paler(canvas.colours.accent, 0.72)])
/**
 * Three stops from pale to dark, for a gradient. The badge also takes the last one alone as a flat
 * colour.
 */
const gilt = ({ colours: { accent, main } }: Canvas) => [paler(accent, 0.6), accent, mix(accent, main, 0.2)]

export const sticker: Layout = (canvas, { lines: [caption], motifs }) => {
  const { width, height, unit } = canvas
  // A caption reserves the lowest 26% of the height. The divisors below keep a group within the
  // width: five motifs reach 1.08 sizes to either side, 2.16 in all, hence 2.2. The caption's
  // divisor adds 1.8 ems because its pill is 1.7 ems wider than the words.
  const room = height * (caption ? 0.74 : 1)
  return [
    motifs.length === 1
      ? canvas.motif(motifs[0], width / 2, room / 2, Math.min(width, room))
      : canvas.group(motifs, width / 2, room * 0.84, Math.min(room * 0.85, width / (motifs.length > 3 ? 2.2 : 1.7))),
    caption && canvas.label(caption, width / 2, height * 0.82, Math.min(unit * 0.18, width / (ems(caption) + 1.8))),
  ]
}

export const title: Layout = (canvas, { lines: [headline = '', subline], motifs: [motif] }) => {
  const { width, height, colours: { accent } } = canvas
  // The ems added to the headline leave room for the ornaments. With motifs, 600 by 120 and four
  // Chinese signs (4.16 ems), the height allows 81.6 and the width 85, so the size is 81.6. Each
  // motif then ends about 276 from the centre, within the 300 available.
  const size = Math.min(height * (subline ? 0.46 : 0.68), width / (ems(headline) + (motif ? 2.9 : 1.3)))
  const y = height * (subline ? 0.33 : 0.47)
  const aside = (ems(headline) / 2 + (motif ? 0.8 : 0.4)) * size
  return [
    ...[-1, 1].map(side => (motif
      ? canvas.motif(motif, width / 2 + side * aside, y, size, side * 10)
      : canvas.sparkle(width / 2 + side * aside, y - side * size * 0.3, size * 0.2, accent))),
    canvas.lettering(headline, width / 2, y, size),
    subline && canvas.label(subline, width / 2, height * 0.81, fit(subline, width * 0.76, height * 0.15)),
  ]
}

/** A band with folded ends around its middle at `y`. */
function band(canvas: Canvas, words: string, y: number, width: number, height: number) {
  const { light, main, deep, accent } = canvas.colours
  const [x, half, tail] = [canvas.width / 2, width / 2, height * 0.55]
  // One path serves both ends, since a `side` of -1 mirrors it. It begins 1.6 tails inside the
  // outer edge, whereas the middle piece stops one tail inside. The middle is drawn later and
  // hides the overlap of 0.6 tails, so the ends seem to come from behind it.
  const end = (side: number) => `<path transform="translate(${x} ${y}) scale(${side} 1)" fill="${mix(main, deep, 0.55)}"
    d="M${half - tail * 1.6} ${-height * 0.26}H${half}l${-tail * 0.45} ${height * 0.38}L${half} ${height / 2}H${half - tail * 1.6}z"/>`
  // Raising the middle lets the ends hang below it. It spans from 0.48 of the height above `y` to
  // 0.34 below, and its outline still stays within the band's height.
  const middle = y - height * 0.07
  return end(1) + end(-1)
    + canvas.box(x, middle, width - tail * 2, height * 0.82, height * 0.16, canvas.gradient([mix(light, main, 0.3), main]),
      `stroke="${accent}" stroke-width="${height * 0.035}"`)
    + canvas.words(words, x, middle, fit(words, width - tail * 3, height * 0.44), white)
}

/**
 * Without words the band is drawn blank.
 */
export const ribbon: Layout = (canvas, { lines: [words = ''] }) => [band(canvas, words, canvas.height / 2, canvas.width, canvas.height)]

/** Gilded, for a coloured page, or in the palette's own colour, for a pale one. A square one is round. */
const pill = (gilded: boolean): Layout => (canvas, { lines, motifs: [motif] }) => {
  const { width, height, unit, colours: { light, main, deep, accent } } = canvas
  const lip = unit * 0.07
  // The face is shorter than the picture by the lip, and a darker copy lies one lip lower. At a
  // height and unit of 100 the face takes 93, and the copy ends exactly at 100, showing as an edge
  // of 7.
  const [x, y, face] = [width / 2, (height - lip) / 2, height - lip]
  const stout = width < height * 1.6
  // At least one em, so that a button without lines does not divide by zero below.
  const longest = Math.max(1, ...lines.map(ems))
  // Space in ems for a motif to the left of the words. The words move right by half of it, which
  // keeps the pair centred. A motif without words needs none and stands in the middle.
  const beside = motif && lines.length ? 1.4 : 0
  // The smaller of what height and width allow. The 1.6 keeps a single line from filling the face.
  // On 300 by 100, with a motif and four Chinese signs, the limits are 40.7 and 43.2, so the size
  // is 40.7.
  const size = Math.min(face * (stout ? 0.56 : 0.7) / Math.max(lines.length, 1.6), (width - unit * (stout ? 0.28 : 0.6)) / (longest + beside))
  return [
    canvas.box(x, y + lip, width, face, unit / 2, gilded ? mix(accent, deep, 0.42) : mix(main, deep, 0.7)),
    canvas.box(x, y, width, face, unit / 2, canvas.gradient(gilded ? gilt(canvas) : [light, main, main])),
    canvas.box(x, y, width - lip, face - lip, (unit - lip) / 2, 'none',
      `stroke="${canvas.gradient(['#fffc', '#fff1'])}" stroke-width="${lip * 0.3}"`),
    motif && (beside ? canvas.motif(motif, x - (longest / 2 + 0.1) * size, y, size * 1.15) : canvas.motif(motif, x, y, face * 0.6)),
    ...lines.map((line, at) =>
      canvas.words(line, x + beside * size / 2, y + (at - (lines.length - 1) / 2) * size * 1.15, size, gilded ? deep : white)),
  ]
}

export const button = pill(false)
export const goldButton = pill(true)

/** A bordered sheet from `top` down to the foot. */
function sheet(canvas: Canvas, top: number) {
  const { width, height, unit, colours: { light, main, accent } } = canvas
  // The rim grows with the picture but stops at 14: a unit of 200 gives 9, one of 400 gives 14.
  // The outer box is 3 smaller than its space, so that its stroke of 3 is not cut off.
  const [rim, y, tall] = [Math.min(14, unit * 0.045), (top + height) / 2, height - top]
  return canvas.box(width / 2, y, width - 3, tall - 3, rim * 2.6, canvas.gradient([light, mix(light, main, 0.7)]), `stroke="${accent}" stroke-width="3"`)
    + canvas.box(width / 2, y, width - rim * 2, tall - rim * 2, rim * 1.8, paper(canvas))
}

export const frame: Layout = (canvas, { lines: [words] }) => {
  // The sheet starts at 0.36 of the band's height, so the band overlaps its upper edge. At a
  // height of 400 the cap makes the band 84 tall, and the sheet begins at about 30.
  const tall = Math.min(84, canvas.height * 0.26)
  return [
    sheet(canvas, words ? tall * 0.36 : 0),
    words && band(canvas, words, tall / 2, Math.min(canvas.width * 0.9, (ems(words) * 0.44 + 2.8) * tall), tall),
  ]
}

export const popup: Layout = (canvas, { lines: [words, ...more], motifs }) => {
  const { width, height, unit, colours: { deep, accent } } = canvas
  // The sheet begins at `top`, and the motifs stand just above that edge. They are 0.96 of `top`
  // in size, which leaves their upper end barely inside the picture. The band comes after them and
  // covers their feet.
  const [top, tall] = [unit * 0.32, unit * 0.15]
  return [
    canvas.glow(width / 2, top, top, 0.9, accent),
    canvas.rays(width / 2, top, top, 0.8),
    ...[0.16, 0.26, 0.76, 0.86].map((x, at) => canvas.sparkle(width * x, top * (at % 2 ? 0.35 : 0.7), unit * (at % 2 ? 0.02 : 0.032), accent)),
    sheet(canvas, top),
    canvas.group(motifs, width / 2, top * 0.93, top * 0.96),
    words && band(canvas, words, top + tall * 0.3, width * 0.8, tall),
    ...more.map((line, at) => canvas.words(line, width / 2, (top + height) / 2 + (at - (more.length - 1) / 2) * unit * 0.09,
      fit(line, width * 0.78, unit * 0.055), deep, 'font-weight="500"')),
  ]
}

export const tile: Layout = (canvas, { lines: [caption], motifs: [motif] }) => {
  const { width, height, unit, colours: { light, accent, deep } } = canvas
  const lip = unit * 0.05
  // The motif moves up to make room for a caption. A caption without a motif takes the middle
  // itself.
  const y = height * (caption ? 0.38 : 0.47)
  return [
    canvas.box(width / 2, height / 2, width, height, unit * 0.13, mix(accent, light, 0.55)),
    canvas.box(width / 2, (height - lip) / 2, width, height - lip, unit * 0.13, paper(canvas)),
    motif && canvas.glow(width / 2, y, unit * 0.38, 0.9, accent) + canvas.motif(motif, width / 2, y, unit * (caption ? 0.5 : 0.64)),
    caption && canvas.words(caption, width / 2, height * (motif ? 0.78 : 0.47), fit(caption, width * 0.84, unit * (motif ? 0.14 : 0.22)), deep),
  ]
}

/** A long one has a stub for the amount, and its second line beside that. Without words, the page writes on it. */
export const coupon: Layout = (canvas, { lines: [amount, terms] }) => {
  const { width, height, unit, colours: { light, main, deep } } = canvas
  const long = width > height * 2.2
  const [stub, notch] = [long ? width * 0.32 : width, unit * 0.08]
  // The notches sit at both ends of the tear line: above and below the stub on a long ticket, at
  // the left and right edges otherwise. White in the mask keeps the ticket and black cuts it away.
  // The group opened with the mask is closed by a later element, so whatever stands between them
  // is clipped.
  const holes = long ? [[stub, 0], [stub, height]] : [[0, height / 2], [width, height / 2]]
  const stacked = terms && !long
  return [
    `<mask id="ticket">${canvas.box(width / 2, height / 2, width, height, unit * 0.1, white)}
      ${holes.map(([x, y]) => canvas.disc(x, y, notch, '#000')).join('')}</mask><g mask="url(#ticket)">`,
    canvas.ground(paper(canvas)),
    canvas.box(stub / 2, height / 2, stub, height, 0, canvas.gradient([mix(light, main, 0.25), main], true)),
    canvas.disc(stub * 0.08, height * 0.05, unit * 0.42, white, 0.13),
    '</g>',
    canvas.box(stub / 2, height / 2, stub - notch * 3, height - notch * 2, notch * 0.7, 'none',
      'stroke="#fff8" stroke-width="2" stroke-dasharray="7 6"'),
    amount && canvas.words(amount, stub / 2, height * (stacked ? 0.41 : 0.5), fit(amount, stub * 0.68, height * 0.34), white, 'font-weight="900"'),
    stacked && canvas.words(terms, stub / 2, height * 0.71, fit(terms, stub * 0.68, height * 0.13), white),
    terms && long && canvas.words(terms, (stub + width) / 2, height / 2, fit(terms, (width - stub) * 0.8, height * 0.2), deep),
  ]
}

export const badge: Layout = (canvas, { lines: [words], motifs: [motif] }) => {
  const { width, height, unit, colours: { light, main } } = canvas
  const [x, y] = [width / 2, height / 2]
  // Sixteen discs at steps of 22.5 degrees. Their centres lie 0.16 units apart and each is 0.176
  // wide, so they overlap into a closed rim. The rim reaches 0.498 units from the centre, just
  // inside the picture.
  const scallop = (at: number) =>
    canvas.disc(x + Math.cos(at * Math.PI / 8) * unit * 0.41, y + Math.sin(at * Math.PI / 8) * unit * 0.41, unit * 0.088, gilt(canvas)[2])
  return [
    times(16, scallop),
    canvas.disc(x, y, unit * 0.43, canvas.gradient(gilt(canvas))),
    canvas.disc(x, y, unit * 0.36, canvas.gradient([light, main])),
    motif && canvas.glow(x, y, unit * 0.36) + canvas.motif(motif, x, y - (words ? unit * 0.04 : 0), unit * 0.48),
    words && (motif
      ? band(canvas, words, y + unit * 0.34, unit, unit * 0.28)
      : canvas.words(words, x, y, fit(words, unit * 0.58, unit * 0.42), white, 'font-weight="900"')),
  ]
}
