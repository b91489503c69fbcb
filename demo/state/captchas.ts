import { slice, type World } from '../core/index.ts'

/** Slider captchas by id, newest last: how far the piece has to move, and whether somebody has moved it there. */
export const captchas = slice('captchas', () => new Map<string, { left: number, passed: boolean }>())

/** True once for the id of a passed captcha. */
export const spendCaptcha = (world: World, id: string) => captchas(world).get(id)?.passed === true && captchas(world).delete(id)
