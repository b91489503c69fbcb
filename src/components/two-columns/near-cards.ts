import type { Near } from '@/components/lists/use-near'

/** The cards of a column that are in the document, from `first` to before `end`, and the room of the others in px. */
export interface NearCards {
  first: number
  end: number
  above: number
  below: number
}

export function nearCards(heights: readonly number[], { top, bottom }: Near): NearCards {
  const near = { first: 0, end: 0, above: 0, below: 0 }
  let place = 0
  for (const height of heights) {
    if (place + height < top) {
      near.first++
      near.above += height
    }
    if (place <= bottom) near.end++
    else near.below += height
    place += height
  }
  return near
}
