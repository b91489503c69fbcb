import { existsSync } from 'node:fs'
import { fileURLToPath } from 'node:url'

const inConfig = (name: string) => fileURLToPath(new URL(`../static/config/${name}`, import.meta.url))

/** `--mode pre` builds with static/config/env.pre.json; a mode without a file of its own takes env.json. */
export function settingsFile(mode: string) {
  const own = inConfig(`env.${mode}.json`)
  return existsSync(own) ? own : inConfig('env.json')
}
