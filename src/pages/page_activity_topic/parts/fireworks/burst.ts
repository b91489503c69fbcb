/** Angles are in degrees, 90 is straight up; speeds in px per frame; `ticks` is a flake's life in frames. */
export interface BurstOptions {
  particleCount: number
  angle: number
  spread: number
  startVelocity: number
  decay: number
  ticks: number
  colors: string[]
  x: number
  y: number
}

type Pen = Pick<CanvasRenderingContext2D, 'fillStyle' | 'globalAlpha' | 'beginPath' | 'lineTo' | 'fill'>

const radians = (degrees: number) => degrees * Math.PI / 180

/** One burst of confetti. The function that it gives moves the flakes and draws them; it says false once they have faded. */
export function makeBurst({ particleCount, angle, spread, startVelocity, decay, ticks, colors, x, y }: BurstOptions, random = Math.random) {
  const flakes = Array.from({ length: particleCount }, (_, at) => ({
    x,
    y,
    color: colors[(particleCount - 1 - at) % colors.length],
    depth: 0.6 + 0.5 * random(),
    wobble: 10 * random(),
    velocity: startVelocity * (0.5 + random()),
    direction: radians(spread * (0.5 - random()) - angle),
    tilt: Math.PI * random(),
  }))
  let tick = 0

  return (pen: Pen) => {
    if (tick >= ticks || !flakes.length) return false
    pen.globalAlpha = 1 - tick++ / ticks
    for (const flake of flakes) {
      flake.x += Math.cos(flake.direction) * flake.velocity
      flake.y += Math.sin(flake.direction) * flake.velocity + 5 * flake.depth
      flake.wobble += 0.1
      flake.velocity *= decay
      flake.tilt += 0.12 + 0.02 * random()

      const size = 4 + random()
      const [across, down] = [size * Math.cos(flake.tilt), size * Math.sin(flake.tilt)]
      const farX = flake.x + 10 * Math.cos(flake.wobble) * flake.depth
      const farY = flake.y + 10 * Math.sin(flake.wobble) * flake.depth
      pen.fillStyle = flake.color
      pen.beginPath()
      for (const [left, top] of [[flake.x, flake.y], [farX, flake.y + down], [farX + across, farY + down], [flake.x + across, farY]])
        pen.lineTo(Math.floor(left), Math.floor(top))
      pen.fill()
    }
    return true
  }
}
