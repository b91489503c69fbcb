import type { MediaPlugin } from '@capacitor-community/media'
import { device } from '../device'
import { ability } from './ability'
import { nativePlugin } from './plugins'

const ALBUM = '禾邻管家'

/** Android saves only into an album of the app's own. */
async function ownAlbum(media: MediaPlugin) {
  const { path } = await media.getAlbumsPath()
  const identifier = `${path}/${ALBUM}`
  const { albums } = await media.getAlbums()
  if (!albums.some(one => one.identifier === identifier)) await media.createAlbum({ name: ALBUM })
  return identifier
}

async function fetchPicture(address: string) {
  const reply = await fetch(address)
  if (!reply.ok) throw new Error(`HTTP ${reply.status}`)
  return reply.blob()
}

/** The native side fetches other hosts' pictures itself, but can't reach what only the web view holds. */
async function forNativeSide(address: string) {
  const url = new URL(address, location.href)
  if (url.protocol !== 'blob:' && url.host !== location.host) return url.href
  const picture = await fetchPicture(url.href)
  return new Promise<string>((resolve, reject) => {
    const reader = new FileReader()
    reader.onload = () => resolve(reader.result as string)
    reader.onerror = () => reject(reader.error)
    reader.readAsDataURL(picture)
  })
}

async function download(address: string) {
  const link = document.createElement('a')
  link.href = URL.createObjectURL(await fetchPicture(address)) // a link to another host would open, not download
  link.download = `${ALBUM}-${Date.now()}` // the browser adds the ending
  link.click()
  setTimeout(() => URL.revokeObjectURL(link.href), 60_000)
}

export const album = ability('album', {
  /** Takes a web, `data:` or `blob:` address. A browser downloads the picture. Rejects where it was not saved. */
  async savePicture(address: string) {
    const media = nativePlugin('Media')
    if (!media) return download(address)
    const albumIdentifier = device.platform === 'android' ? await ownAlbum(media) : undefined
    await media.savePhoto({ path: await forNativeSide(address), albumIdentifier })
  },
})
