import { showModal } from '@/shell/feedback'
import { native } from '@/shell/native'

/** Opens a mini program of WeChat. `type` 0 is its released version. */
export async function onOpenMiniWx(id: string, path = '', type = 0) {
  const services = await native.shareServices().catch(() => undefined)
  if (!services) await showModal({ title: '获取服务供应商失败', confirmText: '知道了', showCancel: false })
  else if (!services.includes('weixin')) await showModal({ content: '当前环境不支持微信操作!', showCancel: false })
  else await native.launchMiniProgram({ id, path, type })
}
