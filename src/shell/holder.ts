import { framed, start } from './start'

/** What a web page inside the app tells it. Each `type` has fields of its own. */
export interface AppMessage {
  type: string
  [field: string]: unknown
}

/** Whether this is a web page that the app shows inside itself. */
export const inApp = start === 'web' && framed

/** Posts a message to the app that shows this page. Elsewhere nobody hears it. */
export function tellApp(message: AppMessage) {
  if (inApp) window.parent.postMessage({ data: message }, '*')
}
