import { residentOf } from '#demo/core/index.ts'
import { World } from '#demo/core/world.ts'

/** A server of its own, and two of the people in it. */
export function newWorld() {
  const world = new World('test')
  return { world, owner: residentOf(world, 20001)!, tenant: residentOf(world, 20002)! }
}
