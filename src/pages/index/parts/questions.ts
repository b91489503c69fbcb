import { postAppVersionApi } from '@/api/common_api'
import { answered } from '@/config/verdict'
import { onNetworkChange } from '@/shell/device'
import { appType } from '@/shell/start'
import { loadAppMenu } from '@/utils/start/app-menu'
import { earlyQuestion } from '@/utils/start/early-question'

// What the router asks the server: the newest version, and the estate's menu.

/** None for the staff's app. */
export const newestVersion = earlyQuestion(async () => (appType === 'manager' ? {} : answered(await postAppVersionApi()).result ?? {}))

export const newestTabs = earlyQuestion(loadAppMenu)

/** The network is back, or `ms` have passed: a server that was away raises no event. */
const nextChance = (ms?: number) => new Promise<void>(resolve => {
  const timer = ms && setTimeout(go, ms)
  const stopListening = onNetworkChange(type => type !== 'none' && go())
  function go() {
    clearTimeout(timer)
    stopListening()
    resolve()
  }
})

interface Patience {
  isWanted: () => boolean
  /** Missing where nobody waits: then only the network's return counts. */
  ms?: number
  onFailure?: () => void
}

/** Asks until the answer has come, or nobody wants it any more. */
export async function insist<Answer>(ask: () => Promise<Answer>, { isWanted, ms, onFailure }: Patience) {
  while (isWanted()) {
    try {
      const answer = await ask()
      return isWanted() ? answer : undefined
    } catch (error) {
      console.warn('start', error)
    }
    if (isWanted()) onFailure?.()
    await nextChance(ms)
  }
}
