import { postAppLogoApi } from '@/api/home_tab_api'
import { succeeded } from '@/config/verdict'
import { appIcon } from '@/shell/native/app-icon'

/** Gives the app the icon that the operator has chosen, a festive one or the usual. After a failure it keeps the one it has. */
export async function getAppLogoDetail() {
  try {
    const reply = await postAppLogoApi({})
    if (succeeded(reply, { code: 1000 })) await appIcon.set(reply.result?.[0]?.imgCode ?? 'icon_common')
  } catch (error) {
    console.warn('app icon', error)
  }
}
