// Which modules share a file. Left to itself the bundler makes a file for every combination of pages that share a module,
// and a form arrives in thirty. Here the import graph decides, so that nobody keeps a list:
//
//   frame            what every start needs
//   start-app, start-home    what only the app's start needs: the advertisement and the router, then the home tab
//   base             what the home tab shares with other pages
//   shared-<number>  what other pages share: joined where a request less is worth more than the code that some load in vain
//
// A page brings the rest in a file of its own. No two files import each other, also not by way of others.
// What a module does while it is imported happens when its file loads, for every page that needs anything of that file.

interface Graph {
  getModuleIds(): Iterable<string>
  getModuleInfo(id: string): { code?: string | null, importedIds: readonly string[], dynamicallyImportedIds: readonly string[] } | null
}

const FRAME = /\/index\.html$|\/src\/shell\/standins\/index\.ts$/
const LAUNCH = /\/src\/(app\.ts|pages\/guide_page\/advertising_page\.vue|pages\/index\/index\.vue)$/
const HOME = /\/src\/pages\/vaziv\/commerce\.vue$/

/** So many characters of source could travel in place of one request more. */
const REQUEST = 50_000
/** Of a style the graph doesn't tell the length. */
const STYLE = 1000

/** Modules that travel together. Whoever loads a part also loads what it imports, and is among the users of that. */
interface Part {
  modules: string[]
  size: number
  users: Set<string>
  imports: Set<Part>
}

/** The first, what it leads to, and so on. */
function reached<One>(first: One, next: (one: One) => Iterable<One>) {
  const all = new Set([first])
  for (const one of all) for (const further of next(one)) all.add(further)
  return all
}

/** For each module, whatever starts with it or imports it at once: the document, and all that loads later. */
function findUsers(graph: Graph) {
  const ids = [...graph.getModuleIds()].sort()
  const roots = new Set([...ids.filter(id => FRAME.test(id)), ...ids.flatMap(id => graph.getModuleInfo(id)!.dynamicallyImportedIds)])
  const users = new Map(ids.map(id => [id, [] as string[]]))
  for (const root of roots) for (const id of reached(root, one => graph.getModuleInfo(one)?.importedIds ?? [])) users.get(id)?.push(root)
  return users
}

function fileOfStart(users: string[]) {
  const has = (wanted: RegExp) => users.some(id => wanted.test(id))
  const onlyTheStart = users.every(id => LAUNCH.test(id) || HOME.test(id))
  if (has(FRAME)) return 'frame'
  if (has(LAUNCH)) return onlyTheStart ? 'start-app' : 'frame'
  if (has(HOME)) return onlyTheStart ? 'start-home' : 'base'
  return undefined
}

/** At first, modules with the same users are a part. */
function findParts(graph: Graph, users: Map<string, string[]>) {
  const parts = new Map<string, Part>()
  const partOf = (id: string) => parts.get(String(users.get(id)))
  for (const [id, by] of users) {
    if (by.length < 2 || fileOfStart(by)) continue
    if (!partOf(id)) parts.set(String(by), { modules: [], size: 0, users: new Set(by), imports: new Set() })
    const part = partOf(id)!
    part.modules.push(id)
    part.size += graph.getModuleInfo(id)!.code?.length || STYLE
  }
  for (const part of parts.values())
    for (const id of part.modules) for (const imported of graph.getModuleInfo(id)!.importedIds) if (partOf(imported)) part.imports.add(partOf(imported)!)
  for (const part of parts.values()) part.imports.delete(part)
  return new Set(parts.values())
}

const withImports = (part: Part) => reached(part, one => one.imports)

function countLacking(users: Set<string>, others: Set<string>) {
  let count = 0
  for (const user of users) if (!others.has(user)) count++
  return count
}

/** What it costs when these users load a part, too. */
function costOf(part: Part, users: Set<string>) {
  let cost = 0
  for (const one of withImports(part)) cost += countLacking(users, one.users) * (one.size + REQUEST)
  return cost
}

/** Whether one of them imports the other by way of a third. */
const isBetween = (one: Part, other: Part) =>
  [...withImports(one)].some(third => third !== one && third !== other && withImports(third).has(other))

function gainOfJoining(one: Part, other: Part) {
  const lacking = countLacking(one.users, other.users)
  const common = one.users.size - lacking
  // What they import only adds to the cost, and takes time to count.
  if (common * REQUEST <= lacking * other.size + (other.users.size - common) * one.size) return 0
  const gain = (other.users.size + lacking) * REQUEST - costOf(other, one.users) - costOf(one, other.users)
  return gain > 0 && !isBetween(one, other) && !isBetween(other, one) ? gain : 0
}

function join(part: Part, other: Part, parts: Set<Part>) {
  parts.delete(other)
  part.modules.push(...other.modules)
  part.size += other.size
  for (const user of other.users) part.users.add(user)
  for (const one of parts) if (one.imports.delete(other)) one.imports.add(part)
  for (const one of other.imports) part.imports.add(one)
  part.imports.delete(part)
  for (const one of withImports(part)) for (const user of part.users) one.users.add(user)
}

/** Of all pairs the one that saves most is joined, until none saves anything. */
function joinParts(parts: Set<Part>) {
  const plans = new Map<Part, { other: Part, gain: number }>()
  function plan(one: Part) {
    let best = { other: one, gain: 0 }
    for (const other of parts) {
      const gain = other === one ? 0 : gainOfJoining(one, other)
      if (gain > best.gain) best = { other, gain }
    }
    plans.set(one, best)
  }
  parts.forEach(plan)

  for (;;) {
    const [one, { other, gain }] = [...plans].reduce((best, next) => (next[1].gain > best[1].gain ? next : best))
    if (!gain) return
    // Another joining may have changed what this one is worth.
    if (gainOfJoining(one, other) !== gain) {
      plan(one)
      continue
    }
    join(one, other, parts)
    plans.delete(other)
    for (const [part, { other: wanted }] of plans) if ([one, other].includes(wanted) || part === one) plan(part)
  }
}

/** The file of every module that more than one root needs. */
export function planChunks(graph: Graph) {
  const users = findUsers(graph)
  const chunks = new Map<string, string | undefined>()
  for (const [id, by] of users) if (by.length) chunks.set(id, fileOfStart(by))
  const parts = findParts(graph, users)
  joinParts(parts)
  for (const [at, part] of [...parts].entries()) for (const id of part.modules) chunks.set(id, `shared-${at}`)
  return chunks
}
