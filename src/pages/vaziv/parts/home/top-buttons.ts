import { postSignInClickLogApi } from '@/api/home_tab_api'
import { toast } from '@/shell/feedback'
import { navigateTo } from '@/shell/navigation'
import { useStore } from '@/store'
import { isOwnHost, openWebPage, type WebPage, withSignIn } from '@/utils/links/web-page'
import { permissionExplain } from '@/utils/permission-explain'

/** For what belongs to a resident of some estate. Leads a guest to the login page, and tells who has no estate. */
export function mayEnter() {
  const { accessToken, project } = useStore()
  if (!accessToken) navigateTo('/pages/login/login')
  else if (!Number(project.service_id)) toast('请先添加项目')
  else return true
  return false
}

export const onChooseProject = () => navigateTo('/pages/vaziv/choose_project', { path: '/pages/vaziv/commerce' })

export const onMsgClick = () => mayEnter() && navigateTo('/page_msg/msg_center')

export function signin() {
  if (!mayEnter()) return
  navigateTo('/page_integration/integral_paradise')
  postSignInClickLogApi({ userPhone: useStore().userInfo.phone }).catch(() => {})
}

/** The page behind a scanned text, if it is a web link. Anybody can print a code: only our own hosts learn who has scanned it. */
function scannedPage(text: string): WebPage | undefined {
  if (!/^https?:\/\/[^\s"]+$/i.test(text)) return undefined
  if (!text.includes('evaluate/evaluate?')) return { title: '', url: text }
  return { title: '评价', url: isOwnHost(text) ? withSignIn(text, { cust_id: useStore().userInfo.cust_id }) : text }
}

export async function onScanClick() {
  if (!mayEnter()) return
  await permissionExplain('android.permission.CAMERA')
  navigateTo('/pages/common/scan', undefined, {
    success({ result }: { result: string }) {
      const page = scannedPage(result)
      if (page) openWebPage(page)
      else toast('无法识别的二维码')
    },
    fail: () => toast('扫描失败'),
  })
}
