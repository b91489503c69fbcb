/** One column: what it got of each page. */
export type Column<Row> = Row[][]

/**
 * Deals pages of rows into a left and a right column. With `weigh` each row goes where less weight is so far, earlier
 * pages included, and to the left when both are equal. Without it the rows of every page take turns, left first.
 */
export function splitIntoWaterfallColumns<Row>(pages: readonly (readonly Row[])[], weigh?: (row: Row) => number) {
  const columns: [Column<Row>, Column<Row>] = [[], []]
  const weights = [0, 0]
  pages.forEach((rows, page) => {
    for (const column of columns) column.push([])
    rows.forEach((row, at) => {
      const side = weigh ? Number(weights[0] > weights[1]) : at % 2
      columns[side][page].push(row)
      weights[side] += weigh?.(row) ?? 0
    })
  })
  return columns
}
