import { readFileSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import vue from '@vitejs/plugin-vue'
import { defineConfig } from 'vite'
import { leanBuild } from './tools/build/index.ts'
import { everyRouteHasItsPage } from './tools/build/route-files.ts'
import { rpx } from './tools/rpx.ts'
import { settingsFile } from './tools/settings-file.ts'

const path = (name: string) => fileURLToPath(new URL(name, import.meta.url))

const { version } = JSON.parse(readFileSync(path('./package.json'), 'utf8'))

export default defineConfig(({ mode }) => ({
  // Relative, so that one build serves "/", "/tq-vaziv/" and a phone's native shell.
  base: './',
  // Pictures under public/ are named relative to the page ("static/…"): they are no modules to import.
  plugins: [vue({ template: { transformAssetUrls: false } }), everyRouteHasItsPage(), leanBuild()],
  resolve: {
    alias: { '@': path('./src'), '#settings': settingsFile(mode) },
  },
  define: { __APP_VERSION__: JSON.stringify(version), __DEMO__: String(mode === 'demo'), __VUE_OPTIONS_API__: 'false' },
  css: { postcss: { plugins: [rpx()] } },
  build: {
    target: 'es2022',
    assetsInlineLimit: 1024,
    chunkSizeWarningLimit: 600,
  },
}))
