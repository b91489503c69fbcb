/*
 * Builds the background of a scene as one string of SVG elements, with a painter for each setting.
 * The painters join strings in drawing order, and SVG paints later elements over earlier ones, so
 * the order of the terms is the depth of the picture: ground colour first, nearest slope or floor
 * last. Outdoor places share `sky`, `towers` and `lawn`. Positions and measures are shares of the
 * canvas and the horizon, so a scene adapts to other sizes.
 */
import { times, type Canvas, type Setting } from './canvas.ts'
import { paler, white } from './palettes.ts'

// The places in which scenes are set. Each has its horizon at the height given, and free ground below it.

function sky(canvas: Canvas, horizon: number) {
  const { width, unit } = canvas
  // Picked once, so that the glow and the disc share a centre.
  const sun = width * canvas.between(0.72, 0.86)
  return canvas.ground(canvas.gradient(['#8fd0fb', '#e6f6ff', '#fff6dc'])) + canvas.glow(sun, horizon * 0.26, unit * 0.34, 0.9, '#fff7cf')
    + canvas.disc(sun, horizon * 0.26, unit * 0.065, '#fff3b0')
    + canvas.cloud(width * canvas.between(0.12, 0.3), horizon * 0.24, unit * 0.28) + canvas.cloud(width * 0.94, horizon * 0.5, unit * 0.2, 0.7)
}

function towers(canvas: Canvas, horizon: number, walls: string[], lit: string) {
  const side = canvas.unit * 0.15
  // Rounded up, so that no gap stays at the right edge: a canvas one unit wide takes 1 / 0.15 =
  // 6.67, hence 7 towers.
  return times(Math.ceil(canvas.width / side), at => {
    const [x, floors] = [(at + 0.5) * side, Math.round(canvas.between(3, 7))]
    const top = horizon - floors * side * 0.32
    // Three panes to a floor, counted from the top left: number 7 is in the middle column (7 % 3 -
    // 1 = 0) of the third row.
    const pane = (which: number) => canvas.box(x + (which % 3 - 1) * side * 0.24, top + (Math.floor(which / 3) + 0.8) * side * 0.32,
      side * 0.13, side * 0.15, 1, lit, `opacity="${canvas.between(0.2, 1)}"`)
    // The wall is 3.2 sides high whatever its floors, and even seven take only 2.24 above the
    // horizon. The rest hangs below it, so callers must paint a slope afterwards.
    return canvas.box(x, top + side * 1.6, side * 0.92, side * 3.2, side * 0.06, walls[at % walls.length]) + times(floors * 3, pane)
  })
}

function lawn(canvas: Canvas, horizon: number) {
  const { width, height, unit } = canvas
  // One flower to each fourteenth of the width, which spreads them without a visible grid. They
  // start below the front slope's edge at 0.09 units.
  const flower = (at: number) => canvas.disc(width * (at + canvas.between(0, 1)) / 14, canvas.between(horizon + unit * 0.14, height),
    unit * 0.007, at % 2 ? white : '#ffe680', 0.9)
  return canvas.hill(horizon, unit * 0.04, canvas.gradient(['#b4e59a', '#7fcf7c']))
    + canvas.motif('deciduous-tree', width * 0.09, horizon - unit * 0.08, unit * 0.24)
    + canvas.motif('deciduous-tree', width * 0.92, horizon - unit * 0.05, unit * 0.17)
    + canvas.hill(horizon + unit * 0.09, -unit * 0.04, canvas.gradient(['#97da84', '#5dbd70'])) + times(14, flower)
}

export const scenery: Record<Setting, (canvas: Canvas, horizon: number) => string> = {
  park: (canvas, horizon) => sky(canvas, horizon) + canvas.hill(horizon - canvas.unit * 0.1, -canvas.unit * 0.1, '#bfe6d2') + lawn(canvas, horizon),

  estate: (canvas, horizon) => sky(canvas, horizon) + towers(canvas, horizon, ['#bcd6f2', '#f6dfc8', '#a9c8ec'], white) + lawn(canvas, horizon),

  room(canvas, horizon) {
    const { width, height, unit, colours } = canvas
    const [x, y, side] = [width * 0.8, horizon * 0.4, unit * 0.3]
    return canvas.ground(canvas.gradient([paler(colours.light, 0.78), paler(colours.light, 0.5)]))
      + canvas.glow(x, y, unit * 0.6)
      + canvas.box(x, y, side, side * 1.15, unit * 0.02, canvas.gradient(['#a5dafc', '#e9f8ff']), `stroke="#fff" stroke-width="${unit * 0.02}"`)
      + canvas.box(x, y, unit * 0.012, side * 1.15, 0, white) + canvas.box(x, y, side, unit * 0.012, 0, white)
      + canvas.motif('framed-picture', width * 0.16, horizon * 0.32, unit * 0.16)
      + canvas.box(width / 2, (horizon + height) / 2, width, height - horizon, 0, canvas.gradient(['#f3d9b5', '#e2b886']))
      + canvas.box(width / 2, horizon, width, unit * 0.022, 0, white)
  },

  sea(canvas, horizon) {
    const { width, height, unit } = canvas
    // The water begins above the horizon, which leaves the ground below it to the beach. The white
    // slope shows as foam because the sand starts 0.025 units lower.
    const far = horizon - unit * 0.14
    return sky(canvas, horizon)
      + canvas.box(width / 2, (far + height) / 2, width, height - far, 0, canvas.gradient(['#3db2ea', '#9af0ea', '#9af0ea']))
      + canvas.motif('sailboat', width * 0.13, far - unit * 0.02, unit * 0.11)
      + canvas.hill(horizon + unit * 0.03, unit * 0.04, white, 0.8)
      + canvas.hill(horizon + unit * 0.055, unit * 0.045, canvas.gradient(['#ffefc7', '#f6d596']))
  },

  night(canvas, horizon) {
    const { width, unit } = canvas
    return canvas.ground(canvas.gradient(['#1d2066', '#6b4fb8', '#f29b8f'])) + canvas.glitter(22)
      + canvas.glow(width * 0.82, horizon * 0.24, unit * 0.24, 0.5, '#fff3c4') + canvas.disc(width * 0.82, horizon * 0.24, unit * 0.07, '#fff3c4')
      + towers(canvas, horizon, ['#39357f', '#2d2b6e'], '#ffd97a') + canvas.hill(horizon, unit * 0.02, canvas.gradient(['#54499f', '#2b2868']))
  },
}
