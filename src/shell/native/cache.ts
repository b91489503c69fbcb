import type { Directory, FileInfo, FilesystemPlugin } from '@capacitor/filesystem'
import { ability } from './ability'
import { nativePlugin } from './plugins'

const directory = 'CACHE' as Directory.Cache

const sum = (sizes: number[]) => sizes.reduce((all, size) => all + size, 0)

async function sizeOf(files: FilesystemPlugin, path: string): Promise<number> {
  const entries = (await files.readdir({ directory, path })).files
  return sum(await Promise.all(entries.map(one => (one.type === 'directory' ? sizeOf(files, `${path}${one.name}/`) : one.size))))
}

const remove = (files: FilesystemPlugin, { type, name: path }: FileInfo) =>
  (type === 'directory' ? files.rmdir({ directory, path, recursive: true }) : files.deleteFile({ directory, path }))

/** What the phone keeps for the app and can fetch again; never the sign-in or settings. A browser lets no page at its cache. */
export const cache = ability('cache', {
  /** In bytes. */
  async size() {
    const files = nativePlugin('Filesystem')
    return files ? sizeOf(files, '') : 0
  },
  /** An entry that can't be removed stays, and shows in the next `size`. Rejects where none can. */
  async clear() {
    const files = nativePlugin('Filesystem')
    if (!files) return
    const entries = (await files.readdir({ directory, path: '' })).files
    const outcomes = await Promise.allSettled(entries.map(one => remove(files, one)))
    if (entries.length && outcomes.every(({ status }) => status === 'rejected')) throw new Error('Nothing could be removed')
  },
})
