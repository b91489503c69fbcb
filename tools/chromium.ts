import { execFileSync } from 'node:child_process'
import { accessSync, constants, existsSync } from 'node:fs'
import { delimiter, join } from 'node:path'
import { pathToFileURL } from 'node:url'

// The headless shell comes first: it opens no window of its own for each test, which saves about a third of the time.
const names = ['chromium-headless-shell', 'chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome']

const isProgram = (path: string) => {
  try {
    accessSync(path, constants.X_OK)
    return true
  } catch {
    return false
  }
}

/** The browser for tests and bench: CHROMIUM_PATH, or the first one on PATH. */
export function findChromium() {
  const named = process.env.CHROMIUM_PATH
  if (named) return isProgram(named) ? named : undefined
  return names.flatMap(name => (process.env.PATH ?? '').split(delimiter).map(folder => join(folder, name))).find(isProgram)
}

/** On Debian as root the browser is installed; elsewhere one sentence says how to get it. */
function ensureChromium() {
  if (findChromium()) return
  if (process.env.CHROMIUM_PATH) throw `CHROMIUM_PATH names no program: ${process.env.CHROMIUM_PATH}`
  if (process.getuid?.() !== 0 || !existsSync('/usr/bin/apt-get'))
    throw 'The browser tests need Chromium: install it (Debian: apt-get install chromium fonts-noto-cjk) or set CHROMIUM_PATH.'
  console.info('Installing Chromium for the browser tests …')
  const apt = (...words: string[]) => execFileSync('apt-get', words, { stdio: ['ignore', 'ignore', 'inherit'], env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' } })
  apt('update')
  apt('install', '-y', '--no-install-recommends', 'chromium-headless-shell', 'fonts-noto-cjk')
}

if (import.meta.url === pathToFileURL(process.argv[1] ?? '').href) {
  try {
    ensureChromium()
  } catch (error) {
    console.error(typeof error === 'string' ? error : `Chromium could not be installed: ${error}`)
    process.exit(1)
  }
}
