import { ability } from './ability'
import { nativePlugin } from './plugins'

const wasReloaded = () => (performance.getEntriesByType('navigation')[0] as PerformanceNavigationTiming | undefined)?.type === 'reload'

export const launchLink = ability('launch-link', {
  /** Hears each `tqowner://` link once, as its whole text: the one that started the app, and those that bring it to the front. */
  async listen(listener: (link: string) => void) {
    const app = nativePlugin('App')
    if (!app) return
    // The link of the start may come as an event too, ahead of the answer below; and it is still the answer after a reload.
    let heard = wasReloaded()
    await app.addListener('appUrlOpen', ({ url }) => {
      heard = true
      listener(url)
    })
    const launch = await app.getLaunchUrl()
    if (launch?.url && !heard) listener(launch.url)
  },
})
