import type { DiceBoard } from '@/api/activity_topic_api'

export type Board = NonNullable<DiceBoard['prizeInfo']>
/** Both from 0, from the top left. */
export type Cell = [row: number, column: number]

/** A gap has none of its fields. */
export const isDrawn = (cell?: Board[number][number]) => (cell?.prizeType ?? cell?.name ?? cell?.imgUrl) !== undefined

/** The server counts from 1: "17,1". */
export function cellAt(coordinate = ''): Cell | undefined {
  const [row, column] = String(coordinate).split(',').map(Number)
  return row >= 1 && column >= 1 ? [row - 1, column - 1] : undefined
}

/** Full rows run to the right and to the left in turn; the single cells between them lead upwards. */
export const headingOf = (row: number) => [1, 0, -1, 0][row % 4]

/** The cells that a roll steps on. Pips beyond the end of the path are dropped. */
export function walk(board: Board, [row, column]: Cell, pips: number): Cell[] {
  if (!(pips >= 1)) return []
  const ahead: Cell[] = headingOf(row) ? [[row, column + headingOf(row)]] : []
  const next = [...ahead, [row - 1, column] as Cell].find(([r, c]) => isDrawn(board[r]?.[c]))
  return next ? [next, ...walk(board, next, pips - 1)] : []
}

/** How far the board is raised in its window, in rpx, so that the figure's row is in sight. */
export function raisedFor(row: number) {
  if (row >= 15) return row === 15 ? 1610 : 1680
  if (row >= 4) return 100 + 140 * (row - 4)
  // On the top row the figure's head stands above the board.
  return row ? 0 : -70
}
