import { postAppVersionApi } from '@/api/common_api'
import { appType } from '@/shell/start'
import { within } from '@/utils/requests/failure'
import { loadAppMenu } from '@/utils/start/app-menu'
import { earlyQuestion } from '@/utils/start/early-question'

// What the router must know before it opens the tabs: the newest version, and the estate's menu.

/** A version service that hangs keeps nobody from the tabs longer than this. */
const PATIENCE = 5000

/** Nothing for the staff's app, and after a failure. */
async function requestVersionInfo() {
  if (appType === 'manager') return undefined
  const reply = await within(postAppVersionApi(), PATIENCE).catch(() => undefined)
  return reply?.result
}

export const versionAndTabs = earlyQuestion(() => Promise.all([requestVersionInfo(), loadAppMenu()]))
