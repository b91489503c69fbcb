/*
 * Reads the build manifest and works out what each page loads beyond the files of the start, as a
 * number of files and as compressed size. The medians go into the report, with the heaviest page
 * named in the note. It needs a finished build in dist.
 */
import { readFileSync } from 'node:fs'
import { gzipSync } from 'node:zlib'
import type { Manifest } from 'vite'
import { median, report, worst } from './report.ts'

const dist = new URL('../../dist/', import.meta.url)

/** What a page loads that nobody foresaw: all at once, beside the files of the start. */
export function files() {
  const manifest: Manifest = JSON.parse(readFileSync(new URL('.vite/manifest.json', dist), 'utf8'))
  function withImports(...roots: string[]) {
    const keys = new Set(roots)
    // A set also visits keys that are added during the loop, so imports of imports are followed to
    // the end, and circular ones are met only once. Dynamic imports are left out.
    for (const one of keys) for (const imported of manifest[one].imports ?? []) keys.add(imported)
    return [...keys]
  }
  const sizeOf = (key: string) => gzipSync(readFileSync(new URL(manifest[key].file, dist))).length / 1024

  const there = withImports(...Object.keys(manifest).filter(key => manifest[key].name?.startsWith('start-')))
  const pages = Object.keys(manifest).filter(key => key.startsWith('src/pages/') && !key.includes('/parts/'))
  // The page's own file is part of its list, unless the start has it already; a page wholly within
  // the start counts 0 files and 0 KB.
  const loads = pages.map(page => [page, withImports(page).filter(file => !there.includes(file))] as const)
  const counts = new Map(loads.map(([page, more]) => [page, more.length]))
  const sizes = new Map(loads.map(([page, more]) => [page, more.reduce((sum, file) => sum + sizeOf(file), 0)]))

  const most = ([page, number]: [string, number]) => `at most ${Math.round(number)}: ${page.replace('src/pages/', '')}`
  report('a further page: script and style, median', { value: median([...sizes.values()]), unit: 'KB', budget: 25, note: most(worst(sizes)) })
  report('a further page: files, median', { value: median([...counts.values()]), unit: 'files', budget: 6, note: most(worst(counts)) })
}
