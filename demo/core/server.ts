import { createServer, type IncomingMessage, type ServerResponse } from 'node:http'
import type { AddressInfo } from 'node:net'
import { fileURLToPath } from 'node:url'
import { gzipSync } from 'node:zlib'
import { privacyPolicy, serviceAgreement } from './agreements.ts'
import type { Handler } from './call.ts'
import { findControl } from './control-page.ts'
import { serveFile } from './files.ts'
import { rememberUnknown } from './journal.ts'
import { paintedPicture } from './pictures.ts'
import { Answer, refuse, stop } from './replies.ts'
import { readCall } from './request.ts'
import { loadRoutes } from './routes.ts'
import { serveSources } from './sources.ts'
import { serveFolder } from './static.ts'
import { sufferTrouble } from './trouble.ts'
import { findWorld } from './world.ts'

const project = fileURLToPath(new URL('../..', import.meta.url))

interface Options {
  /** 0 takes any free port. */
  port: number
  /** Serves the sources and reloads the page when they change, in place of the build. */
  dev?: boolean
  /** The folder of the build. */
  dist?: string
}

/** Starts the server for this machine alone, and answers once it can be reached. */
export async function startServer({ port, dev = false, dist = `${project}dist` }: Options) {
  const findHandler = await loadRoutes(new URL('../areas/', import.meta.url))
  // Long: on a busy machine a request on its way would meet a connection that is just being closed, and a browser would send it twice.
  const server = createServer({ keepAliveTimeout: 120_000 })
  const app = dev ? await serveSources(project, server) : { serve: serveFolder(dist), close: async () => {} }

  server.on('request', async (request, response) => {
    try {
      await answer(request, response).catch(error => {
        if (!(error instanceof Answer)) throw error
        send(request, response, error)
      })
    } catch (error) {
      // The client went away before it had sent everything.
      if (request.destroyed && !request.complete) return
      console.error(`${request.method} ${request.url}`, error)
      if (!response.headersSent) send(request, response, stop(refuse('服务异常', 500), 500))
    }
  })

  async function answer(request: IncomingMessage, response: ServerResponse) {
    const { host = 'localhost' } = request.headers
    if (!URL.canParse(`http://${host}`)) throw stop(refuse('Host无效', 400), 400)
    const url = new URL(request.url!.replace(/^\/+/, '/'), `http://${host}`)
    const method = request.method === 'HEAD' ? 'GET' : request.method!
    const world = findWorld(/(?:^|;\s*)world=([^;]+)/.exec(request.headers.cookie ?? '')?.[1])
    const path = url.pathname
    const run = async (handler: Handler, pathFields = {}) => {
      const reply = await handler(await readCall(request, url, world, pathFields))
      send(request, response, reply instanceof Answer ? reply : stop(reply ?? {}))
    }

    if (path === '/__demo') return redirect(response, '/__demo/')
    if (path.startsWith('/__demo/')) {
      const control = findControl(method, path)
      if (control) return run(control)
    }

    const route = findHandler(method, path)
    if (route) {
      return run(call => sufferTrouble(call, path, route.handler), route.pathFields)
    }
    if (method === 'GET') {
      const own = ownPages[path] ?? serveFile(world, path) ?? await paintedPicture(path)
      if (own) return send(request, response, own)
      if (['/tq-vaziv', '/zuz-ar-izuz/'].includes(path)) return redirect(response, `/tq-vaziv/${url.search}`)
      if (path === '/favicon.ico') return redirect(response, '/static/icon.svg') // browsers ask for it unbidden
      // One build serves both starts.
      if (await app.serve(request, response, path.replace(/^\/tq-vaziv\//, '/'))) return
    }
    return run(() => {
      rememberUnknown(world, `${method} ${path}`)
      return stop(refuse(`没有这个接口：${method} ${path}`, 404), 404)
    })
  }

  await new Promise<void>((resolve, reject) => server.once('error', reject).listen(port, '127.0.0.1', resolve))
  return {
    port: (server.address() as AddressInfo).port,
    async close() {
      server.closeAllConnections()
      await app.close()
      await new Promise(resolve => server.close(resolve))
    },
  }
}

const ownPages: Record<string, Answer | undefined> = { '/yhxy': serviceAgreement, '/ysxy': privacyPolicy }

const redirect = (response: ServerResponse, location: string) => void response.writeHead(302, { location }).end()

function send(request: IncomingMessage, response: ServerResponse, { body, options: { status = 200, headers, cut } }: Answer) {
  const raw = typeof body === 'string' || Buffer.isBuffer(body)
  const plain = raw ? Buffer.from(body) : Buffer.from(JSON.stringify(body))
  // Long replies travel compressed, like the app's own files.
  const packed = !raw && plain.length > 1024 && request.headers['accept-encoding']?.includes('gzip')
  const content = packed ? gzipSync(plain) : plain
  const part = headers?.['content-type']?.startsWith('video/') ? partOf(content, request.headers.range) : undefined
  response.writeHead(part ? 206 : status, {
    'content-type': raw ? 'text/plain; charset=utf-8' : 'application/json; charset=utf-8',
    'content-length': content.length,
    'cache-control': 'no-store',
    ...(packed && { 'content-encoding': 'gzip' }),
    ...headers,
    ...part?.headers,
  })
  // The head must have arrived: where a browser has heard nothing on a connection used before, it sends the request again by itself.
  if (cut) return void response.write(content.subarray(0, 1), () => response.destroy())
  response.end(request.method === 'HEAD' ? undefined : part?.content ?? content)
}

/** A browser seeks only in a video of which it can ask for a range. */
function partOf(whole: Buffer, range = '') {
  const [, from, to] = /^bytes=(\d+)-(\d*)$/.exec(range) ?? []
  const content = from ? whole.subarray(Number(from), to ? Number(to) + 1 : undefined) : undefined
  if (!content?.length) return undefined
  const place = `bytes ${from}-${Number(from) + content.length - 1}/${whole.length}`
  return { content, headers: { 'accept-ranges': 'bytes', 'content-range': place, 'content-length': content.length } }
}
