import { readFileSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import vue from '@vitejs/plugin-vue'
import { defineConfig } from 'vite'
import { rpx } from './tools/rpx.ts'
import { settingsFile } from './tools/settings-file.ts'

const path = (name: string) => fileURLToPath(new URL(name, import.meta.url))

const { version } = JSON.parse(readFileSync(path('./package.json'), 'utf8'))

/** Small modules that the first tab shares with most other pages. Each file of their own would cost more than they weigh. */
const commonModules = [
  'plugin-vue:export-helper',
  'src/api/(ad_api|calls|common_api|invite_api)',
  'src/shell/native/(ability|app-icon|notifications)',
  'src/utils/(app-menu|busy|common|deferred-open|door-keys|failure|nearest-scroller)',
  'src/utils/(permission-explain|push-client|statistics|tabs|tool|use-loaded|web-page)',
  'src/components/(imgCache/easy-cacheimage|load-state|nav-bar/nav-bar-util|paging-list|pv-tabbar|tq-empty-view|two-columns/[\\w-]+|use-paging)',
  'src/components/signin-mask/expor_integralation',
]

export default defineConfig(({ mode }) => ({
  // Relative, so that one build serves "/", "/tq-vaziv/" and a phone's native shell.
  base: './',
  // Pictures under public/ are named relative to the page ("static/…"): they are no modules to import.
  plugins: [vue({ template: { transformAssetUrls: false } })],
  resolve: {
    alias: { '@': path('./src'), '#settings': settingsFile(mode) },
  },
  define: { __APP_VERSION__: JSON.stringify(version), __DEMO__: String(mode === 'demo'), __VUE_OPTIONS_API__: 'false' },
  css: { postcss: { plugins: [rpx()] } },
  build: {
    target: 'es2022',
    assetsInlineLimit: 1024,
    chunkSizeWarningLimit: 600,
    // What every start needs comes in one file instead of a dozen small ones.
    rolldownOptions: {
      output: {
        codeSplitting: {
          groups: [
            { name: 'frame', test: /node_modules\/(@vue|vue|pinia)\/|src\/(config|store|shell\/([\w-]+|native\/index)\.ts)/ },
            { name: 'common', test: new RegExp(`(${commonModules.join('|')})(\\.|$)`) },
          ],
        },
      },
    },
  },
}))
