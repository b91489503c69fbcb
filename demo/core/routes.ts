/*
 * Collects the handlers of a folder into one table keyed by method and path, and returns the
 * function that looks a request up in it. Exact keys are tried before patterns.
 */
import { readdir } from 'node:fs/promises'
import type { Fields, Handler, Handlers } from './call.ts'
import { damaged } from './damage.ts'

interface Route {
  key: string
  file: string
  handler: Handler
  /** For paths with parameters only. */
  pattern?: RegExp
}

/**
 * Leaves `:` and `*` alone, since `patternOf` still has to replace them.
 */
const escaped = (text: string) => text.replace(/[.+^${}()|[\]\\]/g, '\\$&')

function patternOf(key: string) {
  if (!/[:*]/.test(key)) return undefined
  return new RegExp(`^${escaped(key).replace(/:(\w+)/g, '(?<$1>[^/]+)').replace(/\*$/, '(?<rest>.*)')}$`)
}

/** Every file of the folder, each with its own handlers. No list names them. */
export async function loadRoutes(folder: URL) {
  const routes = new Map<string, Route>()
  // Sorted because the first matching pattern wins, so file order decides between overlapping
  // ones.
  const files = (await readdir(folder)).filter(name => name.endsWith('.ts')).sort()
  for (const file of files) {
    const { default: handlers } = await import(new URL(file, folder).href) as { default?: Handlers }
    if (!handlers) throw new Error(`demo/areas/${file} has no default export with its handlers`)
    for (const [key, handler] of Object.entries(handlers)) {
      const other = routes.get(key)
      if (other) throw new Error(`"${key}" is answered by both demo/areas/${other.file} and demo/areas/${file}`)
      routes.set(key, { key, file, handler: damaged(handler), pattern: patternOf(key) })
    }
  }
  const patterns = [...routes.values()].filter(route => route.pattern)

  return function findHandler(method: string, path: string): { handler: Handler, pathFields: Fields } | undefined {
    const key = `${method} ${path}`
    const exact = routes.get(key)
    // A request that spells out a pattern's own key goes on to the patterns, which fill its path
    // fields.
    if (exact && !exact.pattern) return { handler: exact.handler, pathFields: {} }
    for (const { pattern, handler } of patterns) {
      const found = pattern!.exec(key)
      if (found) return { handler, pathFields: { ...found.groups } }
    }
    return undefined
  }
}
