import { createRequire } from 'node:module'

// The illustrations come from a package that only the demo depends on. None of them belongs into public/ or src/.
const { icons } = createRequire(import.meta.url)('@iconify-json/fluent-emoji-flat/icons.json') as { icons: Record<string, { body: string }> }

// People come in five more skin tones, which would bury every other find.
const names = Object.keys(icons).filter(name => !/-(light|medium|dark)$/.test(name))

/** The names that hold this word. */
export const findMotifs = (word: string) => names.filter(name => name.includes(word.toLowerCase()))

/** The SVG elements of a motif, in a square of 32. */
export function motifBody(name: string) {
  if (Object.hasOwn(icons, name)) return icons[name].body
  const parts = name.split(/[-_ ]/).map(part => part.slice(0, 4))
  const likeness = (other: string) => parts.filter(part => other.includes(part)).length
  const alike = names.filter(likeness).sort((a, b) => likeness(b) - likeness(a) || a.length - b.length).slice(0, 8)
  throw new Error(`No motif is named "${name}".${alike.length ? ` Alike: ${alike.join(', ')}.` : ''} Search with: npm run motifs -- WORD`)
}
