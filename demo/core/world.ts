/** Everything that one visitor of the demo sees. Each browser test has a world of its own, so tests run side by side. */
export class World {
  /** How far the control page has moved the clock forward, in milliseconds. */
  ahead = 0
  readonly slices = new Map<string, unknown>()
  private lastId = 100_000

  constructor(readonly name: string) {}

  get now() {
    return new Date(Date.now() + this.ahead)
  }

  /** A number that no other record of this world has. */
  newId() {
    return ++this.lastId
  }
}

const slices = new Map<string, (world: World) => unknown>()

/**
 * A part of every world, made from its seed when it is first asked for:
 *
 *   const orders = slice('orders', world => [{ id: world.newId(), … }])
 *   orders(world).push(order)
 */
export function slice<Value>(name: string, seed: (world: World) => Value) {
  if (slices.has(name)) throw new Error(`Two slices are named "${name}"`)
  const valueIn = (world: World) => {
    if (!world.slices.has(name)) world.slices.set(name, seed(world))
    return world.slices.get(name) as Value
  }
  slices.set(name, valueIn)
  return valueIn
}

export const findSlice = (name: string) => slices.get(name)

const worlds = new Map<string, World>()
const defaultName = 'default'
const mostWorlds = 60

/** The world of that name, new when it is not known; the ones unused for longest make room. */
export function findWorld(name = defaultName) {
  const world = worlds.get(name) ?? new World(name)
  worlds.delete(name)
  worlds.set(name, world)
  for (const old of worlds.keys()) {
    if (worlds.size <= mostWorlds) break
    if (old !== defaultName) worlds.delete(old)
  }
  return world
}
