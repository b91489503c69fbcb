import { device } from '@/shell/device'
import { native } from '@/shell/native'
import { storage } from '@/shell/storage'

const reasons: Record<string, [title: string, reason: string]> = {
  'android.permission.ACCESS_FINE_LOCATION': ['定位权限', '需要通过地理位置定位您所在的城市和社区，以提供更准确的周边服务，您是否允许应用期间访问您的地理位置'],
  'android.permission.READ_EXTERNAL_STORAGE': ['存储权限', '应用保存运行状态等信息,需要获取读写手机存储'],
  'android.permission.CAMERA': ['相机权限', '需要获取您的相机权限，用于拍摄或识别二维码'],
  'android.permission.CALL_PHONE': ['电话权限', '请允许我们获取您的电话权限，以便您使用呼叫服务'],
}

/** Built by hand, since it stands above all pages, beside the system's own question. */
function showReason([title, reason]: [string, string]) {
  const view = document.createElement('aside')
  view.setAttribute('role', 'note')
  view.style.cssText = `position:absolute;z-index:9999;inset:0 0 auto;padding:${device.statusBarHeight + 48}px 8% 24px;`
    + 'background:#444;color:#fff;line-height:1.5'
  const heading = document.createElement('strong')
  heading.style.cssText = 'display:block;font-size:25px;font-weight:400;line-height:35px'
  heading.textContent = title
  view.append(heading, reason)
  document.getElementById('app')!.append(view)
  return view
}

/**
 * Android only: says why the app needs a permission while the system asks for it, once for each permission. Await it
 * before the step that needs the permission; whatever was answered, that step meets the system's own refusal.
 */
export async function permissionExplain(permission: string) {
  const reason = reasons[permission]
  if (device.platform !== 'android' || !reason || storage.get(permission) === 1) return
  const view = showReason(reason)
  try {
    await native.requestPermission(permission)
    storage.set(permission, 1)
  } catch (error) {
    console.error(error)
  } finally {
    view.remove()
  }
}
