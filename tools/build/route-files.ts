import { existsSync } from 'node:fs'
import type { Plugin } from 'vite'
import { routes } from '../../src/routes.ts'

const fileOf = (route: string) => `src/pages/${route.replace(/^pages\//, '')}.vue`

/** A route without its file would show only when somebody opens it. */
export function everyRouteHasItsPage(): Plugin {
  return {
    name: 'every-route-has-its-page',
    apply: 'build',
    buildStart() {
      const missing = [...routes.keys()].map(fileOf).filter(file => !existsSync(new URL(`../../${file}`, import.meta.url)))
      if (missing.length) this.error(`src/routes.ts names pages that aren't there:\n${missing.join('\n')}`)
    },
  }
}
