import { randomBytes } from 'node:crypto'
import type { Upload } from './call.ts'
import { Answer } from './replies.ts'
import { slice, type World } from './world.ts'

const kept = slice('files', () => new Map<string, Upload>())

const endings: Record<string, string> = {
  'image/jpeg': 'jpg', 'image/png': 'png', 'image/gif': 'gif', 'image/webp': 'webp', 'video/mp4': 'mp4', 'application/pdf': 'pdf',
}

/** The file's ending, without the dot; by its type where the name has none. */
export const endingOf = ({ name, type }: Upload) => /\.([a-z\d]{1,5})$/i.exec(name)?.[1].toLowerCase() ?? endings[type] ?? 'bin'

/** Keeps an upload for as long as its world lives, and returns the path that it is served under. */
export function keepFile(world: World, file: Upload) {
  const path = `/upload/${randomBytes(12).toString('hex')}.${endingOf(file)}`
  kept(world).set(path, file)
  return path
}

// Anything else could be a page with a script, which must not run as a page of this server.
const shown = /^(image\/(?!svg)|video\/|audio\/|application\/pdf$)/

export function serveFile(world: World, path: string) {
  const file = kept(world).get(path)
  if (!file) return undefined
  return new Answer(file.content, {
    headers: {
      'content-type': file.type,
      'x-content-type-options': 'nosniff',
      'cache-control': 'private, max-age=3600',
      ...(!shown.test(file.type) && { 'content-disposition': 'attachment' }),
    },
  })
}
