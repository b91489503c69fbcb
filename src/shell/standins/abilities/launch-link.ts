import { watch } from 'vue'
import type { Standin } from '../../native/ability'
import type { launchLink } from '../../native/launch-link'
import { pretend } from '../state'

declare module '../state' {
  interface Pretended {
    /** Set it, and the link arrives. `/?link=<link>` starts the app with one. */
    launchLink: string
  }
}

const standins = pretend({ launchLink: '' })

/** Taken out of the address: a reload is no new link. */
function takeLinkOfStart() {
  const address = new URL(location.href)
  standins.launchLink ||= address.searchParams.get('link') ?? ''
  address.searchParams.delete('link')
  if (standins.launchLink) history.replaceState(history.state, '', address)
}

export default (() => ({
  async listen(listener) {
    takeLinkOfStart()
    watch(() => standins.launchLink, link => {
      standins.launchLink = ''
      if (link) listener(link)
    }, { immediate: true })
  },
})) satisfies Standin<typeof launchLink>
