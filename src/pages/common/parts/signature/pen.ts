export interface Point {
  x: number
  y: number
}

/** Where the finger was, and when, in ms. */
export interface Touch extends Point {
  time: number
}

export interface Sample extends Point {
  width: number
}

const lineSize = 1.5
const lineMin = 0.5
const lineMax = 4
const pressure = 1
/** The speed is judged over this many px of the stroke. */
const smoothness = 60

const distance = (one: Point, other: Point) => Math.hypot(one.x - other.x, one.y - other.y)
const middle = (one: Point, other: Point) => ({ x: (one.x + other.x) / 2, y: (one.y + other.y) / 2 })

function widthOf(line: Touch[], chord: number) {
  let from = 0
  for (let way = 0; from < line.length - 1 && way <= smoothness; from++) way += distance(line[from], line[from + 1])
  const slowness = (line[0].time - line[from].time) / chord || 0 // no time and no way is no number
  return Math.min(slowness * pressure + lineMin, lineMax) * lineSize
}

/**
 * The newest curve of a stroke of at least two touches, newest first, as five samples; and the pen's width after it. The
 * slower the finger, the wider the line.
 */
export function strokeOf(line: Touch[], widthBefore: number) {
  const [newest, before, older] = line
  const end = middle(before, newest)
  const start = older ? middle(older, before) : before
  const control = older ? before : middle(start, end)
  const width = widthOf(line, distance(start, end))
  const samples = [0, 1, 2, 3, 4].map((step): Sample => {
    const u = step / 4
    const along = (axis: 'x' | 'y') => (1 - u) ** 2 * start[axis] + 2 * u * (1 - u) * control[axis] + u ** 2 * end[axis]
    return { x: along('x'), y: along('y'), width: widthBefore + (width - widthBefore) * step / 5 }
  })
  return { samples, width }
}

/** Half the line's width, pointing from one end of a piece to its middle. */
function inward(end: Sample, to: Point): Point {
  const scale = end.width / (2 * Math.sqrt(distance(end, to) ** 2 + 0.0001))
  return { x: (to.x - end.x) * scale, y: (to.y - end.y) * scale }
}

const minus = ({ x, y }: Point) => ({ x: -x, y: -y })
const sum = (...points: Point[]) => (['x', 'y'] as const).map(axis => Number(points.reduce((all, one) => all + one[axis], 0).toFixed(1))).join(',')

/** The outline of a piece through three samples, round at both ends, as an SVG path. */
export function outline([from, via, to]: Sample[]) {
  const [intoFrom, intoTo] = [inward(from, via), inward(to, via)]
  const leftFrom = { x: intoFrom.y, y: -intoFrom.x }
  const leftTo = { x: -intoTo.y, y: intoTo.x }
  const [rightFrom, rightTo, behind, ahead] = [leftFrom, leftTo, intoFrom, intoTo].map(minus)
  return [
    `M${sum(from, leftFrom)}`,
    `C${sum(via, leftFrom)} ${sum(via, leftTo)} ${sum(to, leftTo)}`,
    `C${sum(to, leftTo, ahead)} ${sum(to, rightTo, ahead)} ${sum(to, rightTo)}`,
    `C${sum(via, rightTo)} ${sum(via, rightFrom)} ${sum(from, rightFrom)}`,
    `C${sum(from, rightFrom, behind)} ${sum(from, leftFrom, behind)} ${sum(from, leftFrom)}`,
  ].join(' ')
}
