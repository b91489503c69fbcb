/** A comment, or what is written as a tag. */
const TAG = /<!--.*?-->|<\/?([a-z][\w:]*)(?:\s+[\w:-]+(?:\s*=\s*(?:"[^"]*"|'[^']*'|[^\s"'<>]+))?)*\s*\/?>/gis

/** Word writes tags of its own; "VX:name" is somebody's address. */
const isKnown = (name = '') => !name || /^(o:p$|st1:)/i.test(name) || !(document.createElement(name) instanceof HTMLUnknownElement)

/** Puts a blank in place of each tag that `typedMarkup` leaves. */
export const withoutTags = (text: string) => text.replace(TAG, (found, name?: string) => (isKnown(name) ? ' ' : found))

/**
 * Makes of a typed text what `RichText` shows just so. The operator's own may hold real markup, which stays: "&" is a plain sign unless a
 * whole reference follows, and "<" unless a tag that browsers know does.
 */
export const typedMarkup = (text: string | number = '') => String(text)
  .replace(/&(?!#?\w+;)/g, '&amp;')
  .replace(new RegExp(`${TAG.source}|<`, TAG.flags), (found, name?: string) => (found !== '<' && isKnown(name) ? found : `&lt;${found.slice(1)}`))
