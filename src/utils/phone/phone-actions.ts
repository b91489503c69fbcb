import { toast } from '@/shell/feedback'
import { native } from '@/shell/native'
import { album } from '@/shell/native/album'
import { clipboard } from '@/shell/native/clipboard'
import { openInViewer } from '@/shell/native/viewer'
import { permissionExplain } from '@/utils/permission-explain'

/** What is said afterwards; "" says nothing, for a page that answers in its own way. */
interface Words {
  done?: string
  failed?: string
}

async function attempt(step: () => Promise<unknown>, done: string, failed: string) {
  try {
    await step()
    toast(done)
    return true
  } catch (error) {
    console.warn(error)
    toast(failed)
    return false
  }
}

/** Opens the dialler. Without a number nothing happens. */
export async function callNumber(phone?: string | number | null) {
  // "*" and "#" would make a command to the carrier of it; a comma waits before an extension.
  const number = String(phone ?? '').replace(/[^\d+,-]/g, '')
  if (!/\d/.test(number)) return
  await permissionExplain('android.permission.CALL_PHONE')
  native.openOutside(`tel:${number}`)
}

/** Resolves with whether the text is on the clipboard. */
export const copyText = (text: string, { done = '复制成功', failed = '复制失败' }: Words = {}) =>
  attempt(() => clipboard.write(text), done, failed)

/** Takes a web, `data:` or `blob:` address, and resolves with whether the picture is in the album. */
export async function savePicture(address: string, { done = '保存成功', failed = '保存失败' }: Words = {}) {
  await permissionExplain('android.permission.READ_EXTERNAL_STORAGE')
  return attempt(() => album.savePicture(address), done, failed)
}

/** Hands a document of the server to the phone, which fetches it and shows it in its own viewer. No other scheme may start an app. */
export async function openDocument(address = '') {
  if (!/^https?:\/\//i.test(address) || !await openInViewer(address)) toast('无法打开该文件')
}
