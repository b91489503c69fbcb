import { redact } from '@/config/request-log'
import { native } from '@/shell/native'
import { onBackPress, onUnload } from '@/shell/page'
import { useStore } from '@/store'
import { partnerOfKind } from '@/utils/links/partners'

/** The address as the statistics may have it. */
export const pageName = (url: string, webviewType: string) =>
  partnerOfKind(webviewType) ? url.split('?')[0] : String(redact(url))

/** Tells the usage statistics how long a web page was open: when "back" is asked for, and when the page ends. */
export function usePageView(shown: { webURL: string, webviewType: string, sourcePage: string }) {
  const startTime = Date.now()

  function report() {
    const { userInfo, project } = useStore()
    native.statistics('Um_Event_PageView', {
      Um_Key_PageName: pageName(shown.webURL, shown.webviewType),
      Um_Key_SourcePage: shown.sourcePage,
      Um_Key_SourceLocation: shown.sourcePage,
      Um_Key_Duration: Date.now() - startTime,
      Um_Key_UserID: userInfo.phone ?? '',
      Um_Key_ProjectID: String(project.service_id || -1),
      Um_Key_ProjectName: project.service_name ?? '',
    })
  }

  onBackPress(report)
  onUnload(report)
}
