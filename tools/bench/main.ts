import { campaigns } from './campaigns.ts'
import { files } from './files.ts'
import { lists } from './lists.ts'
import { opening } from './opening.ts'
import { asked, SLOWER, switchOff } from './phone.ts'
import { printReport } from './report.ts'
import { start } from './start.ts'
import { walk } from './walk.ts'

// How the app feels on a cheap phone. `npm run bench -- start lists` measures only these.

const benches = { start, files, opening, campaigns, lists, walk }

for (const [name, measure] of Object.entries(benches)) {
  if (!asked.length || asked.includes(name)) await measure()
}
await switchOff()

console.info(`The processor is slowed down ${SLOWER} times, except for the games and the walk.`)
if (!printReport()) process.exit(1)
