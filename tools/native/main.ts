import { execFileSync } from 'node:child_process'
import { copyFileSync, existsSync, writeFileSync } from 'node:fs'
import { parseArgs } from 'node:util'
import { build } from 'vite'
import { writeAndroid } from './android.ts'
import { capacitorConfig, ERROR_PAGE } from './capacitor-config.ts'
import { writeIos } from './ios.ts'
import { manifestOf } from './manifest.ts'

// `npm run native [-- --mode test]`: builds the app, lets Capacitor make android/ and ios/, and writes the manifest into both.

const { mode } = parseArgs({ options: { mode: { type: 'string', default: 'production' } } }).values
const manifest = manifestOf(mode)
if (!manifest.id) throw new Error(`The settings of "${mode}" have no APP_ID`)

// Its own start script refuses Node.js 20, on which it makes the same projects.
const capacitor = (...words: string[]) =>
  execFileSync(process.execPath, ['--eval', 'require("@capacitor/cli").run()', 'capacitor', ...words], { stdio: 'inherit' })

await build({ mode, logLevel: 'warn' })
copyFileSync(new URL(ERROR_PAGE, import.meta.url), `dist/${ERROR_PAGE}`)
writeFileSync('capacitor.config.json', JSON.stringify(capacitorConfig(manifest), null, 2))

for (const [platform, write] of [['android', writeAndroid], ['ios', writeIos]] as const) {
  if (!existsSync(platform)) capacitor('add', platform)
  await write(manifest)
  capacitor('sync', platform)
}
