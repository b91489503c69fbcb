/*
 * Runs Vite inside the demo's own server, which asks `serve` only after its handlers and files
 * have had their turn.
 */
import { readFile } from 'node:fs/promises'
import type { IncomingMessage, Server, ServerResponse } from 'node:http'

/** Serves the sources in place of a build; the page follows every change. */
export async function serveSources(root: string, server: Server) {
  // Loaded here so that a start from the build doesn't need Vite.
  const { createServer } = await import('vite')
  const vite = await createServer({ root, mode: 'demo', appType: 'custom', server: { middlewareMode: true, hmr: { server } } })

  async function serve(request: IncomingMessage, response: ServerResponse, path: string) {
    if (path === '/') {
      const html = await vite.transformIndexHtml('/index.html', await readFile(`${root}index.html`, 'utf8'))
      response.writeHead(200, { 'content-type': 'text/html; charset=utf-8', 'cache-control': 'no-cache' }).end(html)
      return true
    }
    // Vite's middlewares read `request.url`, not `path`, so the prefix must go here too.
    request.url = request.url!.replace(/^\/tq-vaziv\//, '/')
    return new Promise<boolean>(resolve => {
      // Whichever comes first settles it: `false` lets the caller answer with its 404.
      response.once('close', () => resolve(true))
      vite.middlewares(request, response, () => resolve(false))
    })
  }
  return { serve, close: () => vite.close() }
}
