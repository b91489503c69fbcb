import { showActionSheet } from '@/shell/feedback'
import { chooseFiles } from '@/shell/media'
import { permissionExplain } from '@/utils/permission-explain'

export type MediaType = 'image' | 'video' | 'all'
export type MediaSource = 'album' | 'camera'

const camera = (name: string, accept: string) => ({ name, accept, source: 'camera' as const, permission: 'android.permission.CAMERA' })
const album = (name: string, accept: string) =>
  ({ name, accept, source: 'album' as const, permission: 'android.permission.READ_EXTERNAL_STORAGE' })

const attachment = album('附件', '.jpg,.jpeg,.png,.gif,.mp4') // endings lead to the phone's files, where a type leads to its album

const choices = {
  image: [camera('拍摄', 'image/*'), album('从相册中选择', 'image/*')],
  video: [camera('拍摄', 'video/*'), album('从相册中选择', 'video/*')],
  all: [
    album('从相册中选择', 'image/*,video/*'),
    camera('拍照', 'image/*'),
    camera('摄像', 'video/*'),
    attachment,
  ],
}

interface Wish {
  mediaType?: MediaType
  /** Of several sources an action sheet offers one; a single one opens at once. */
  sourceType?: MediaSource[]
  count?: number
  /** Says on Android why the phone asks for a permission. */
  explain?: boolean
  /** The sheet's title, and other names for its sources. */
  words?: Partial<Record<'title' | MediaSource, string>>
  /** Takes over the sheet's "附件", for a page that keeps documents elsewhere. */
  attach?: () => unknown
}

/** Photos or videos from the phone; an empty list when somebody thought better of it. */
export async function chooseMedia(wish: Wish) {
  const { mediaType = 'image', sourceType = ['album', 'camera'], count = 1, explain = false, words = {}, attach } = wish
  const offered = choices[mediaType].filter(choice => sourceType.includes(choice.source))
  const offer = async () => offered[await showActionSheet(offered.map(({ name, source }) => words[source] ?? name), { title: words.title })]

  let choice = offered.length > 1 ? await offer() : offered[0]
  while (choice && explain) {
    await permissionExplain(choice.permission)
    // A browser opens its picker only within a few seconds of a tap, and the system's question may have taken longer.
    if (navigator.userActivation?.isActive !== false) break
    choice = await offer()
  }
  if (!choice) return []
  if (choice === attachment && attach) {
    attach()
    return []
  }
  return chooseFiles({ accept: choice.accept, count, camera: choice.source === 'camera' ? 'environment' : undefined })
}
