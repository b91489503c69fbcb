/*
 * Writes a tiny Vue app with one button into a temporary folder, builds it with Vite and returns
 * the folder of the result, ready to be served. A click swaps the button for another with a
 * different id, which gives a page change something to wait for.
 */
import { mkdtemp, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { build } from 'vite'

/** The smallest page that Vue can make: the measure for everything else in the same run. */
export async function buildBarePage(project: string) {
  const root = await mkdtemp(join(tmpdir(), 'bare-'))
  await writeFile(join(root, 'index.html'), '<!doctype html><div id="app"></div><script type="module" src="./main.js"></script>')
  await writeFile(join(root, 'main.js'), `
    import { createApp, h, ref } from 'vue'
    const open = ref(false)
    createApp({ setup: () => () => open.value ? h('button', { id: 'next', onClick: () => { open.value = false } }, 'back') : h('button', { id: 'open', onClick: () => { open.value = true } }, 'open') }).mount('#app')
  `)
  // The project's own configuration is left out, so none of its plugins can weigh on the measure.
  // The folder lies outside the project and has no packages, hence the alias to the project's Vue;
  // that build has no template compiler, which is why the page uses render functions.
  await build({
    root,
    configFile: false,
    logLevel: 'error',
    base: './',
    resolve: { alias: { vue: join(project, 'node_modules/vue/dist/vue.runtime.esm-bundler.js') } },
    define: { __VUE_OPTIONS_API__: 'false', __VUE_PROD_DEVTOOLS__: 'false', __VUE_PROD_HYDRATION_MISMATCH_DETAILS__: 'false' },
    build: { outDir: join(root, 'dist') },
  })
  return join(root, 'dist')
}
