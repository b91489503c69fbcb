/** Entries by their initial, in the order of the list; those without one stand under "#" at the end. */
export function groupByInitial<Entry extends object>(list: readonly Entry[], field: keyof Entry): [letter: string, entries: Entry[]][] {
  const groups = new Map<string, Entry[]>()
  const others: Entry[] = []
  for (const entry of list) {
    const [letter = '#'] = String(entry[field] ?? '').trim()
    const group = letter === '#' ? others : groups.get(letter) ?? []
    if (letter !== '#') groups.set(letter, group)
    group.push(entry)
  }
  return others.length ? [...groups, ['#', others]] : [...groups]
}
