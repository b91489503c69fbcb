import { ref, watch } from 'vue'
import settings from '#settings'
import { framed, start } from './start'

/** What a web page inside the app tells it. Each `type` has fields of its own. */
export interface AppMessage {
  type: string
  [field: string]: unknown
}

/** Whether this is a web page that the app shows inside itself. */
export const inApp = start === 'web' && framed

const appOrigins: string[] = [location.origin, ...settings.APP_ORIGINS]

/** Firefox doesn't name a frame's ancestors: there each may be the app's, and the message reaches only the one that is. */
const holders = () => appOrigins.filter(origin => !location.ancestorOrigins || origin === location.ancestorOrigins[0])

/** Posts a message to the app that shows this page. A stranger who frames the page hears nothing: a message may carry the sign-in. */
export function postToApp(posted: { data: object }) {
  if (inApp) for (const origin of holders()) window.parent.postMessage(posted, origin)
}

export const tellApp = (message: AppMessage) => postToApp({ data: message })

/** Such a page has no login page of its own: the app signs the person in, and brings them back here. */
export const signInThroughApp = () => tellApp({ type: 'zizLogin', path: location.href })

/** How much is open above this web page's pages. */
export const openAbove = ref(0)

/** While it is open, the app leaves its back key to this web page. */
export const takeBackKey = (isOpen: () => boolean) => watch(isOpen, (open, _, onClosed) => {
  if (!open) return
  openAbove.value++
  onClosed(() => openAbove.value--)
}, { immediate: true })
