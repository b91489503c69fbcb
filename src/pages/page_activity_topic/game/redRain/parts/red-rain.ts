// The rules of one game of red-packet rain. Times are in ms since its start, without its pauses.

export type DropType = 'small' | 'big' | 'bombs'

interface Falling {
  /** In px. */
  left: number
  start: number
  duration: number
}

export interface Drop extends Falling {
  type: DropType
  scale: number
  touchedAt?: number
}

const DROPS = 60
const SECONDS = 15
const GO_AT = 1000
const RAIN_AT = 1500
const HIT_MARK = 500
const LAST_LOOK = 1000
const STREAMER_GAP = 171
const STREAMER_MARGIN = 52

/** A streamer has fallen before this many more have started. */
export const STREAMERS_IN_SIGHT = 24

const worth: Record<DropType, number> = { small: 1, big: 5, bombs: 0 }

function makeDrops(width: number, random: () => number) {
  const left = { small: 49, big: 6, bombs: 5 }

  function typeOf(at: number, pick: number): DropType {
    if (at < 5) return 'small'
    if (at % 11 === 0 && left.bombs) return 'bombs'
    return (left.big && pick % left.big === 0) || !left.small ? 'big' : 'small'
  }

  return Array.from({ length: DROPS }, (_, at): Drop => {
    const size = 1.2 * random()
    const inHalf = 0.5 * random() * (width - 20)
    const type = typeOf(at, Math.floor(random() * at))
    left[type]--
    return {
      type,
      scale: size < 0.7 ? size + 0.7 : size,
      left: Math.floor(at % 2 ? width / 2 + inHalf - 62 : inHalf + 20),
      start: RAIN_AT + at * SECONDS * 1000 / DROPS,
      duration: 3000 - 20 * at,
    }
  })
}

function makeStreamers(width: number, random: () => number, until: number) {
  return Array.from({ length: Math.floor((until - RAIN_AT) / STREAMER_GAP) }, (_, at): Falling => {
    const x = Math.floor(random() * width)
    return {
      left: x < STREAMER_MARGIN ? STREAMER_MARGIN + Math.floor(random() * STREAMER_MARGIN) : Math.min(x, width - STREAMER_MARGIN),
      start: RAIN_AT + (at + 1) * STREAMER_GAP,
      duration: (2 + Math.floor(2.5 * random())) * 1000,
    }
  })
}

/** A drop is accounted for at its touch, or once it has fallen out. */
const settledAt = (drop: Drop) => drop.touchedAt ?? drop.start + drop.duration

export class RedRain {
  readonly drops: Drop[]
  readonly streamers: Falling[]
  score = 0
  private time = 0
  private endedAt = Infinity
  /** The clock's reading at the last step; missing during a pause. */
  private read?: number

  constructor(width: number, private clock: () => number, random: () => number) {
    this.drops = makeDrops(width, random)
    this.streamers = makeStreamers(width, random, this.allSettledAt + LAST_LOOK)
    this.resume()
  }

  private get allSettledAt() {
    return Math.max(...this.drops.map(settledAt))
  }

  /** Catches up with the clock. */
  advance() {
    if (this.read === undefined) return
    const now = this.clock()
    this.time += now - this.read
    this.read = now
    if (this.allSettledAt <= this.time) this.endedAt = Math.min(this.endedAt, this.allSettledAt)
  }

  pause() {
    this.advance()
    this.read = undefined
  }

  resume() {
    this.read ??= this.clock()
  }

  /** Nothing counts from here on; the game is over a second later. */
  end() {
    this.advance()
    this.endedAt = Math.min(this.endedAt, this.time)
  }

  touch(drop: Drop) {
    this.advance()
    if (this.endedAt <= this.time || drop.touchedAt !== undefined || this.fallOf(drop) === undefined) return
    drop.touchedAt = this.time
    this.score += worth[drop.type]
    if (drop.type === 'bombs') this.end()
  }

  get isOver() {
    return this.time >= this.endedAt + LAST_LOOK
  }

  get banner() {
    return this.time < GO_AT ? 'ready' : this.time < RAIN_AT ? 'Go' : ''
  }

  private get dropped() {
    const until = Math.min(this.time, this.endedAt)
    return this.isOver ? DROPS : this.drops.filter(drop => settledAt(drop) <= until).length
  }

  get percentage() {
    return 100 * this.dropped / DROPS
  }

  /** The countdown follows the drops, not the clock. */
  get downTime() {
    return SECONDS - Math.floor(SECONDS * this.dropped / DROPS)
  }

  /** How far something has fallen, from 0 to 1; nothing while it is out of sight. A touched drop stays for a moment. */
  fallOf({ start, duration, touchedAt }: Falling & { touchedAt?: number }) {
    const goneAt = touchedAt === undefined ? start + duration : touchedAt + HIT_MARK
    if (this.isOver || start > Math.min(this.time, this.endedAt) || this.time >= goneAt) return undefined
    return ((touchedAt ?? this.time) - start) / duration
  }
}
