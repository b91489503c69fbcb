/*
 * Answers requests for files below one folder. The request path becomes a file path, and where
 * that leads to no regular file the result is false with the response untouched, so the caller can
 * still answer. Otherwise the headers are set first, then a 304 or the body follows. Compressed
 * bodies are kept in a map that belongs to one `serveFolder` call, while other files are read from
 * disk for each request.
 */
import { readFile, stat } from 'node:fs/promises'
import type { IncomingMessage, ServerResponse } from 'node:http'
import { extname, resolve, sep } from 'node:path'
import { promisify } from 'node:util'
import { brotliCompress, constants, gzip } from 'node:zlib'

const types: Record<string, string> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.css': 'text/css; charset=utf-8',
  '.json': 'application/json; charset=utf-8',
  '.svg': 'image/svg+xml',
  '.txt': 'text/plain; charset=utf-8',
  '.map': 'application/json',
  '.wasm': 'application/wasm',
  '.woff2': 'font/woff2',
  '.png': 'image/png',
  '.jpg': 'image/jpeg',
  '.gif': 'image/gif',
  '.webp': 'image/webp',
  '.ico': 'image/x-icon',
  '.mp3': 'audio/mpeg',
  '.mp4': 'video/mp4',
}
const worthCompressing = /^text\/|json|svg|wasm/

const packers = {
  br: (content: Buffer) => promisify(brotliCompress)(content, { params: { [constants.BROTLI_PARAM_QUALITY]: 9 } }),
  gzip: (content: Buffer) => promisify(gzip)(content),
}

/** Serves a folder's files, text compressed once and kept. Answers whether the path names one. */
export function serveFolder(folder: string) {
  const root = resolve(folder)
  const packed = new Map<string, Promise<Buffer>>()

  return async function serve(request: IncomingMessage, response: ServerResponse, path: string) {
    const file = fileOf(root, path.endsWith('/') ? `${path}index.html` : path)
    const found = file ? await stat(file).catch(() => undefined) : undefined
    if (!file || !found?.isFile()) return false

    const type = types[extname(file)] ?? 'application/octet-stream'
    // Changes with size or modification time, both in base 36: 1296 bytes give "100-…".
    const etag = `"${found.size.toString(36)}-${found.mtimeMs.toString(36)}"`
    response.setHeader('content-type', type)
    response.setHeader('etag', etag)
    // The build puts a digest into the names below assets/: such a file never changes.
    response.setHeader('cache-control', path.startsWith('/assets/') ? 'public, max-age=31536000, immutable' : 'no-cache')
    if (request.headers['if-none-match'] === etag) {
      response.writeHead(304).end()
      return true
    }

    const accepted = String(request.headers['accept-encoding'] ?? '')
    // "br" comes first in the list, so it wins when the client names both.
    const encoding = worthCompressing.test(type) ? (['br', 'gzip'] as const).find(one => accepted.includes(one)) : undefined
    let content: Buffer
    if (encoding) {
      // With the etag in the key, a changed file is packed anew.
      const key = `${encoding} ${etag} ${file}`
      // The promise is stored before it settles, so simultaneous requests share one compression.
      if (!packed.has(key)) packed.set(key, readFile(file).then(packers[encoding]))
      content = await packed.get(key)!
      response.setHeader('content-encoding', encoding)
      response.setHeader('vary', 'accept-encoding')
    } else {
      content = await readFile(file)
    }
    response.setHeader('content-length', content.length)
    response.end(request.method === 'HEAD' ? undefined : content)
    return true
  }
}

/** The file below the root that an address names, never one beside it. */
function fileOf(root: string, path: string) {
  try {
    // The dot keeps "/a.js" relative; `resolve` would take it as absolute and drop the root.
    // Malformed escapes throw.
    const file = resolve(root, `.${decodeURIComponent(path)}`)
    // The separator matters: without it, root "/dist" would also admit "/dist-old/a.js".
    return file.startsWith(root + sep) && !file.includes('\0') ? file : undefined
  } catch {
    return undefined
  }
}
