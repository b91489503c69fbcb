// The claw's geometry. Distances are px and the same on every screen, as the speed is.

const MS_PER_PX = 14
const REACH = 80

/** Where the carriage is after it has swept for `elapsed` ms: to and fro, from the left. */
export function sweptTo(elapsed: number, left: number, right: number) {
  const span = right - left
  return right - Math.abs((elapsed / MS_PER_PX) % (2 * span) - span)
}

/** Which box the claw catches, or -1: the first one within its reach, not the nearest. All are given by their left edges. */
export const caughtBox = (claw: number, boxes: number[]) => boxes.findIndex(box => Math.abs(claw + 59 - (box + 50)) < REACH)
