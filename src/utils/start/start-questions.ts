import { postAppVersionApi } from '@/api/common_api'
import { appType } from '@/shell/start'
import { useStore } from '@/store'
import { loadAppMenu } from './app-menu'

// What the router must know before it opens the tabs: the newest version, and the estate's menu.

/** Nothing for the staff's app, and after a failure: that keeps nobody from the tabs. */
async function requestVersionInfo() {
  if (appType === 'manager') return undefined
  const reply = await postAppVersionApi().catch(() => undefined)
  return reply?.result
}

const ask = () => Promise.all([requestVersionInfo(), loadAppMenu()])

const whoAsks = () => `${useStore().accessToken} ${useStore().project.service_id}`

let ahead: { by: string, answers: ReturnType<typeof ask> } | undefined

/** While the advertisement is on show. */
export function askAhead() {
  ahead = { by: whoAsks(), answers: ask() }
  ahead.answers.catch(() => {})
}

/** What was asked ahead counts once, for the same person and estate, and only if it has come. */
export function versionAndTabs() {
  const early = ahead
  ahead = undefined
  return early?.by === whoAsks() ? early.answers.catch(ask) : ask()
}
