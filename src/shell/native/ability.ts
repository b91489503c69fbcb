import { isNative } from './plugins'

type Ways = Record<string, (...values: never[]) => Promise<unknown>>

/** Gets the ability as a browser has it, and returns the ways that the demo plays itself. */
export type Standin<Ability> = (browser: Ability) => Partial<Ability>

/**
 * Something that a phone does for a few pages, in a module that loads with them. `ways` are asynchronous functions, each
 * with the native shell's way and the browser's. In the demo the first call lays `standins/abilities/<name>.ts` over them.
 */
export function ability<Ability extends Ways>(name: string, ways: Ability): Ability {
  if (!__DEMO__ || isNative) return ways
  const played = async (): Promise<Ability> => ({ ...ways, ...(await import(`../standins/abilities/${name}.ts`)).default(ways) })
  const entries = Object.keys(ways).map(way => [way, async (...values: never[]) => (await played())[way](...values)])
  return Object.fromEntries(entries)
}
