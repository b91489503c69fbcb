/**
 * The angle, one to two turns beyond `from`, at which the pointer at the top shows the middle of a sector. Without such a
 * sector it shows the line between two.
 */
export function restingAngle(from: number, index: number, sectors: number) {
  const place = index >= 0 && index < sectors ? index : 0.5
  const offset = -360 * place / sectors
  return offset + 360 * (Math.ceil((from - offset) / 360) + 1)
}
