import { postAppVersionApi } from '@/api/common_api'
import { appType } from '@/shell/start'
import { loadAppMenu } from '@/utils/start/app-menu'
import { earlyQuestion } from '@/utils/start/early-question'

// What the router asks the server: the newest version, and the estate's menu.

/** None for the staff's app. */
export const newestVersion = earlyQuestion(async () => (appType === 'manager' ? undefined : (await postAppVersionApi())?.result))

export const newestTabs = earlyQuestion(loadAppMenu)
