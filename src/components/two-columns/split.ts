/**
 * Deals pages of rows into a left and a right column. With `weigh` each row goes where less weight is so far, earlier
 * pages included, and to the left when both are equal. Without it the rows of every page take turns, left first.
 */
export function splitIntoWaterfallColumns<Row>(pages: readonly (readonly Row[])[], weigh?: (row: Row) => number) {
  const columns: [Row[], Row[]] = [[], []]
  const weights = [0, 0]
  for (const rows of pages) {
    rows.forEach((row, at) => {
      const side = weigh ? Number(weights[0] > weights[1]) : at % 2
      columns[side].push(row)
      weights[side] += weigh?.(row) ?? 0
    })
  }
  return columns
}
