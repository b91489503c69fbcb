import { randomBytes } from 'node:crypto'
import type { Upload } from './call.ts'
import { Answer } from './replies.ts'
import type { World } from './world.ts'

// One store for all worlds, oldest first: the limits are those of the server's memory.
const kept = new Map<string, Upload & { world: string }>()
const mostFiles = 1000
const mostBytes = 200 * 1024 * 1024

function makeRoom() {
  let bytes = [...kept.values()].reduce((sum, file) => sum + file.content.length, 0)
  for (const [path, file] of kept) {
    if (kept.size <= mostFiles && bytes <= mostBytes) return
    kept.delete(path)
    bytes -= file.content.length
  }
}

const endings: Record<string, string> = {
  'image/jpeg': 'jpg', 'image/png': 'png', 'image/gif': 'gif', 'image/webp': 'webp', 'video/mp4': 'mp4', 'application/pdf': 'pdf',
}

/** The file's ending, without the dot; by its type where the name has none. */
export const endingOf = ({ name, type }: Upload) => /\.([a-z\d]{1,5})$/i.exec(name)?.[1].toLowerCase() ?? endings[type] ?? 'bin'

/** Keeps an upload until newer ones need its room, and returns the path that it is served under. */
export function keepFile(world: World, file: Upload) {
  const path = `/upload/${randomBytes(12).toString('hex')}.${endingOf(file)}`
  kept.set(path, { ...file, world: world.name })
  makeRoom()
  return path
}

// Anything else could be a page with a script, which must not run as a page of this server.
const shown = /^(image\/(?!svg)|video\/|audio\/|application\/pdf$)/

export function serveFile(world: World, path: string) {
  const file = kept.get(path)
  if (file?.world !== world.name) return undefined
  return new Answer(file.content, {
    headers: {
      'content-type': file.type,
      'x-content-type-options': 'nosniff',
      'cache-control': 'private, max-age=3600',
      ...(!shown.test(file.type) && { 'content-disposition': 'attachment' }),
    },
  })
}
