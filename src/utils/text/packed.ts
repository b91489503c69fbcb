// Lists and records that travel as one text: in a field of the server, in a query, in storage.

/** The entries of a text that joins them with commas, such as ids. A single id may come as a number. */
export const commaList = (text: string | number = '') => String(text).split(',').filter(Boolean)

/** What a JSON text holds; nothing where it is missing or no JSON. */
export function jsonValue(text = ''): unknown {
  try {
    return JSON.parse(text)
  } catch {
    return undefined
  }
}

/** The record of a JSON text; one without fields where there is none. */
export const jsonRecord = <Fields extends object>(text?: string): Partial<Fields> => Object(jsonValue(text))

/** The entries of a list that came as its JSON text; none for "", "null" and whatever else is no list. */
export function jsonList<Entry = string>(text?: string): Entry[] {
  const list = jsonValue(text)
  return Array.isArray(list) ? list : []
}
