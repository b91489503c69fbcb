import { shallowRef } from 'vue'
import { events } from './events'
import { toast } from './feedback'

// The operator may deploy a newer version while somebody has the app open. The files of this one that haven't been fetched yet are gone
// then, and some browsers ask only once for a file that didn't come. A new document finds them all.

/** The document as the server has it now; nothing where it can't be had. */
async function servedDocument() {
  const reply = await fetch(location.href, { cache: 'no-store' }).catch(() => undefined)
  return reply?.ok ? reply.text() : undefined
}

const OFFERED = 10_000

/** Set for a while whenever a file turns out to be gone: a tap may have had no effect. */
export const offersRenewal = shallowRef(false)
let timer: ReturnType<typeof setTimeout> | undefined

export function watchMissingFiles() {
  const entry = document.querySelector('script[src]')?.getAttribute('src') ?? ''
  window.addEventListener('vite:preloadError', async () => {
    if ((await servedDocument())?.includes(entry) !== false) return
    clearTimeout(timer)
    offersRenewal.value = true
    timer = setTimeout(() => (offersRenewal.value = false), OFFERED)
  })
}

/** What has left and has no reply yet, such as an order. No new document cuts it off: nobody could tell then whether it was placed. */
export const underWay = new Set<number | string | symbol>()

/** Loads the document anew for somebody who has asked for it. Whoever hears "renewal" keeps what would be lost. */
export async function renewDocument() {
  if (await servedDocument() === undefined) return // the browser's own error page would take the app's place
  if (underWay.size) return toast('正在提交，请稍后再刷新')
  events.emit('renewal')
  location.reload()
}
