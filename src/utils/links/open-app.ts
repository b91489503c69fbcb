import { toast } from '@/shell/feedback'
import { otherApps } from '@/shell/native/other-apps'
import { onHide, onShow, usePage } from '@/shell/page'

/**
 * For a page in a browser: follows a `tqowner://` link into the app. No browser tells whether there is one; a page that
 * is still in sight after a second takes it for missing.
 */
export function useOpenApp(onMissing?: () => unknown) {
  const page = usePage()
  let haveOpenApp = false
  onShow(() => (haveOpenApp = false))
  onHide(() => (haveOpenApp = true))

  return async function openApp(link: string) {
    if (await otherApps.open(link)) return
    page.later(1000, () => {
      if (haveOpenApp) return
      toast('请先下载安装zorPLUS')
      onMissing?.()
    })
  }
}
