import { postAppVersionApi } from '@/api/common_api'
import { appType } from '@/shell/start'
import { loadAppMenu } from '@/utils/start/app-menu'
import { earlyQuestion } from '@/utils/start/early-question'

// What the router must know before it opens the tabs: the newest version, and the estate's menu.

/** Nothing for the staff's app, and after a failure: that keeps nobody from the tabs. */
async function requestVersionInfo() {
  if (appType === 'manager') return undefined
  const reply = await postAppVersionApi().catch(() => undefined)
  return reply?.result
}

export const versionAndTabs = earlyQuestion(() => Promise.all([requestVersionInfo(), loadAppMenu()]))
