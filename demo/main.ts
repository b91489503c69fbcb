/*
 * Starts the server on the configured port, and exits with code 1 if that fails.
 */
import { startServer } from './core/server.ts'

process.env.TZ = 'Asia/Shanghai' // the operator's clock, wherever this runs

/**
 * An empty PORT also gives 8080.
 */
const port = Number(process.env.PORT || 8080)

try {
  await startServer({ port, dev: process.argv.includes('--dev'), dist: process.env.DIST })
  console.info(`禾邻管家: http://localhost:${port}`)
} catch (error) {
  const taken = (error as NodeJS.ErrnoException).code === 'EADDRINUSE'
  console.error(taken ? `端口 ${port} 已被占用，请换一个：PORT=${port + 1} npm start` : String(error))
  process.exit(1)
}
