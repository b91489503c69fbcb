interface Figure {
  value: number
  unit: 'ms' | 'KB' | 'MB' | 'files' | 'pages' | 'nodes' | 'listeners' | 'timers'
  budget?: number
  /** The same of a bare Vue page in the same run. */
  bare?: number
  /** The same of the build that `--against` names. */
  other?: number
  note?: string
}

const figures = new Map<string, Figure>()

export const report = (what: string, figure: Figure) => void figures.set(what, figure)

export const median = (values: number[]) => values.toSorted((a, b) => a - b)[values.length >> 1]

/** The median of several measurements, one after the other. */
export async function medianOf(runs: number, measure: () => Promise<number>) {
  const values: number[] = []
  while (values.length < runs) values.push(await measure())
  return median(values)
}

/** The name with the highest value, and that value. */
export const worst = (values: Map<string, number>) => [...values].reduce((highest, one) => (one[1] > highest[1] ? one : highest))

const isOver = ({ value, budget = Infinity }: Figure) => value > budget

/** Returns whether sizes and counts keep their budgets: they are the same everywhere. Times are for whoever reads them. */
export function printReport() {
  console.table(Object.fromEntries([...figures].map(([what, figure]) => {
    const { value, unit, budget, bare, other, note = '' } = figure
    const amount = (number: number) => `${Number(number.toFixed(number < 100 ? 1 : 0))} ${unit}`
    return [what, {
      measured: amount(value),
      budget: budget === undefined ? '' : `${amount(budget)}${isOver(figure) ? ', MISSED' : ''}`,
      'bare page': bare ? `${amount(bare)} (× ${(value / bare).toFixed(1)})` : '',
      ...other !== undefined && { against: `${amount(other)} (× ${(value / other).toFixed(2)})` },
      note,
    }]
  })))
  return ![...figures.values()].some(figure => figure.unit !== 'ms' && isOver(figure))
}
