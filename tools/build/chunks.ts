// Which modules share a file. Left to itself the bundler makes a file for every combination of pages that share a module,
// and a form arrives in sixteen. Here the import graph decides, so that nobody keeps a list:
//
//   frame            what every start needs
//   start-app, start-home    what only the app's start needs: the advertisement and the router, then the home tab
//   base             what the home tab shares with other pages
//   common, forms    what several areas share: with campaigns, and between residents and staff
//   resident, staff, campaign    what several areas of one kind share
//   area-<folder>    what the pages of one folder share
//
// A page brings the rest in a file of its own. A file imports only from those above it in this list, so there are no cycles.
// What a module does while it is imported happens when its file loads, for every page that needs anything of that file.

interface Graph {
  getModuleIds(): Iterable<string>
  getModuleInfo(id: string): { importedIds: readonly string[], dynamicallyImportedIds: readonly string[] } | null
}

/** A module that something starts with, and all that it imports at once. */
interface Root {
  id: string
  modules: Set<string>
}

const FRAME = /\/index\.html$|\/src\/shell\/standins\/index\.ts$/
const LAUNCH = /\/src\/(app\.ts|pages\/guide_page\/advertising_page\.vue|pages\/index\/index\.vue)$/
const HOME = /\/src\/pages\/vaziv\/commerce\.vue$/
/** Too heavy for a file that many pages load. The kit's controls aren't. */
const LIBRARY = /\/node_modules\/(@zxing|qrcode|cropperjs|gcoord)\//

function reached(graph: Graph, root: string) {
  const modules = new Set([root])
  for (const id of modules) for (const imported of graph.getModuleInfo(id)?.importedIds ?? []) modules.add(imported)
  return modules
}

function findRoots(graph: Graph): Root[] {
  const all = [...graph.getModuleIds()]
  const ids = new Set([...all.filter(id => FRAME.test(id)), ...all.flatMap(id => graph.getModuleInfo(id)?.dynamicallyImportedIds ?? [])])
  return [...ids].map(id => ({ id, modules: reached(graph, id) }))
}

function kindOf({ modules }: Root) {
  const uses = (module: RegExp) => [...modules].some(id => module.test(id))
  if (uses(/\/src\/utils\/campaign\/index\.ts$/)) return 'campaign'
  return uses(/\/staff-look\.ts$/) ? 'staff' : 'resident'
}

const areaOf = ({ id }: Root) => id.match(/\/src\/pages\/([^/]+)\//)?.[1]

/** The file of every module that more than one root needs. */
export function planChunks(graph: Graph) {
  const roots = findRoots(graph)
  const kinds = new Map(roots.map(root => [root, kindOf(root)]))

  function chunkFor(module: string, users: Root[]) {
    const has = (wanted: RegExp) => users.some(({ id }) => wanted.test(id))
    const onlyTheStart = users.every(({ id }) => LAUNCH.test(id) || HOME.test(id))
    if (has(FRAME)) return 'frame'
    if (has(LAUNCH)) return onlyTheStart ? 'start-app' : 'frame'
    if (has(HOME)) return onlyTheStart ? 'start-home' : 'base'
    if (users.length === 1 || LIBRARY.test(module)) return undefined

    const [area, ...otherAreas] = new Set(users.map(areaOf))
    if (area && !otherAreas.length) return `area-${area}`
    const usedBy = new Set(users.map(user => kinds.get(user)!))
    if (usedBy.size === 1) return [...usedBy][0]
    return usedBy.has('campaign') ? 'common' : 'forms'
  }

  const chunks = new Map<string, string | undefined>()
  for (const id of graph.getModuleIds()) {
    const users = roots.filter(({ modules }) => modules.has(id))
    if (users.length) chunks.set(id, chunkFor(id, users))
  }
  return chunks
}
