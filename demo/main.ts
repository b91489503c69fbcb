import { startServer } from './core/server.ts'

process.env.TZ = 'Asia/Shanghai' // the operator's clock, wherever this runs

const port = Number(process.env.PORT || 8080)
const host = process.env.HOST || undefined

try {
  await startServer({ port, host, dev: process.argv.includes('--dev'), dist: process.env.DIST })
  const reachable = !host || ['0.0.0.0', '::', '127.0.0.1', '::1'].includes(host) ? 'localhost' : host
  console.info(`禾邻管家: http://${reachable}:${port}`)
} catch (error) {
  const taken = (error as NodeJS.ErrnoException).code === 'EADDRINUSE'
  console.error(taken ? `端口 ${port} 已被占用，请换一个：PORT=${port + 1} npm start` : String(error))
  process.exit(1)
}
