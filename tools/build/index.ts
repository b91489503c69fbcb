import { fileURLToPath } from 'node:url'
import type { Plugin, Rolldown } from 'vite'
import { planChunks } from './chunks.ts'

const chunksOf = (bundle: Rolldown.OutputBundle) => Object.values(bundle).filter(file => file.type === 'chunk')

function sharedChunks(): Plugin {
  let plan: ReturnType<typeof planChunks>
  const groups = [{ debugName: 'plan', name: (id: string) => plan.get(id), includeDependenciesRecursively: false }]
  return {
    name: 'shared-chunks',
    config: () => ({ build: { rolldownOptions: { preserveEntrySignatures: 'allow-extension', output: { codeSplitting: { groups } } } } }),
    buildEnd() {
      plan = planChunks(this)
    },
  }
}

/** A file that loads later brings its styles along: half the requests, and no second one to wait for. */
function stylesInScripts(): Plugin {
  return {
    name: 'styles-in-scripts',
    enforce: 'post',
    generateBundle(_, bundle) {
      const moved = new Set<string>()
      for (const chunk of chunksOf(bundle)) {
        if (chunk.isEntry || chunk.name === 'frame') continue
        const sheets = chunk.viteMetadata!.importedCss
        // Addresses were relative to the style sheet; now they are to the document.
        const style = [...sheets].map(sheet => (bundle[sheet] as Rolldown.OutputAsset).source).join('')
          .replace(/(?<=url\(["']?)\.\//g, 'assets/').replace(/(?<=url\(["']?)\.\.\//g, '')
        if (style) chunk.code = `document.head.appendChild(document.createElement("style")).textContent=${JSON.stringify(style)};${chunk.code}`
        for (const sheet of sheets) moved.add(sheet)
        sheets.clear()
      }
      for (const sheet of moved) delete bundle[sheet]
    },
  }
}

/** Chromium compiles a function when it is first called, on the thread that draws. So marked, a file is compiled on another while it loads. */
function compiledAhead(): Plugin {
  return {
    name: 'compiled-ahead',
    // Last of all: behind other code the mark counts for nothing.
    generateBundle: {
      order: 'post',
      handler(_, bundle) {
        for (const chunk of chunksOf(bundle)) chunk.code = `//# allFunctionsCalledOnLoad\n${chunk.code}`
      },
    },
  }
}

/**
 * The document asks for the second file of its start beside the first, not after it. The home tab's files follow as soon as
 * the first has come: they travel while the phone is busy with it.
 */
function earlyStart(): Plugin {
  return {
    name: 'early-start',
    transformIndexHtml(_, { bundle }) {
      const chunkOf = (module: string) => chunksOf(bundle!).find(({ moduleIds }) => moduleIds.some(id => id.endsWith(module)))!
      const [first, web, app, home] = ['/src/main.ts', '/src/page-files.ts', '/src/app.ts', '/src/pages/vaziv/commerce.vue'].map(chunkOf)
      const children = `{
        const preload = href => document.head.appendChild(Object.assign(document.createElement('link'), { rel: 'modulepreload', href }))
        if (location.pathname.includes('/tq-vaziv/')) {
          preload('${web.fileName}')
        } else {
          preload('${first.fileName}').onload = () => ${JSON.stringify([home.fileName, ...home.imports])}.forEach(preload)
          preload('${app.fileName}')
        }
      }`.replace(/^ +/gm, '') // it stands before the document's charset, which must come within 1,024 bytes
      return [{ tag: 'script', children, injectTo: 'head-prepend' }]
    },
  }
}

/** The kit's icons are a font of 28 KB inside the style of its popup. We draw the few that its controls show. */
function ownKitIcons(): Plugin {
  return {
    name: 'own-kit-icons',
    enforce: 'pre',
    resolveId: {
      filter: { id: /\/icon\/index\.css$/ },
      handler: (_, importer) => importer?.includes('/vant/') ? fileURLToPath(new URL('../../src/kit-icons.css', import.meta.url)) : undefined,
    },
  }
}

/** What keeps the built app small and its requests few. */
export const leanBuild = () =>
  [sharedChunks(), stylesInScripts(), compiledAhead(), earlyStart(), ownKitIcons()].map(plugin => ({ ...plugin, apply: 'build' as const }))
