export const ORDINARY = 1
export const NEW_ENERGY = 2
export type PlateType = typeof ORDINARY | typeof NEW_ENERGY

/** A plate while it is typed: a character or "" for each cell, and the cell that takes the next key. */
export interface Entry {
  cells: string[]
  at: number
}

const provinces = [...'京津沪渝冀豫云辽黑湘皖鲁新苏浙赣鄂桂甘晋蒙陕吉闽贵粤青藏川宁琼']
const letters = [...'ABCDEFGHJKLMNPQRSTUVWXYZ'] // I and O would be read as digits
const digits = [...'1234567890']
const lastWords = [...'挂学警港澳']

export const typeOf = (cells: ArrayLike<string>): PlateType => (cells.length > 7 ? NEW_ENERGY : ORDINARY)

export function entryOf(plate: ArrayLike<string>, type = typeOf(plate)): Entry {
  const cells = Array.from({ length: type === NEW_ENERGY ? 8 : 7 }, (_, at) => plate[at] ?? '')
  return { cells, at: cells.includes('') ? cells.indexOf('') : cells.length - 1 }
}

/** The two types end differently: only what they have in common stays. */
export const switchType = ({ cells }: Entry, type: PlateType) => entryOf(cells.slice(0, 6), type)

export function keysOf({ cells, at }: Entry) {
  if (at === 0) return provinces
  if (at === 1) return letters
  return [...digits, ...letters, ...(at === 6 && typeOf(cells) === ORDINARY ? lastWords : [])]
}

const write = (cells: string[], at: number, key: string) => cells.map((cell, index) => (index === at ? key : cell))

export const chooseKey = ({ cells, at }: Entry, key: string): Entry => ({ cells: write(cells, at, key), at: Math.min(at + 1, cells.length - 1) })

export function deleteKey({ cells, at }: Entry): Entry {
  const emptied = cells[at] ? at : Math.max(at - 1, 0)
  return { cells: write(cells, emptied, ''), at: emptied }
}

export const plateText = (plate: string) => (plate ? `${plate.slice(0, 2)} · ${plate.slice(2)}` : '请先填写车辆号牌')
