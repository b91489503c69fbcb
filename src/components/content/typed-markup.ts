/** A comment, or what is written as a tag. */
export const TAG = /<!--.*?-->|<\/?([a-z][\w:]*)(?:\s+[\w:-]+(?:\s*=\s*(?:"[^"]*"|'[^']*'|[^\s"'<>]+))?)*\s*\/?>/gis

/** Word writes tags of its own, such as "o:p". */
const isKnown = (name = '') => !name || name.includes(':') || !(document.createElement(name) instanceof HTMLUnknownElement)

/**
 * Makes of a typed text what `RichText` shows just so. The operator's own may hold real markup, which stays: "&" is a plain sign unless a
 * whole reference follows, and "<" unless a tag that browsers know does.
 */
export const typedMarkup = (text: string | number = '') => String(text)
  .replace(/&(?!#?\w+;)/g, '&amp;')
  .replace(new RegExp(`${TAG.source}|<`, TAG.flags), (found, name?: string) => (found !== '<' && isKnown(name) ? found : `&lt;${found.slice(1)}`))
