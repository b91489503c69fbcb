import { ref } from 'vue'
import { postCustInfoApi } from '@/api/account_api'
import { succeeded } from '@/config/verdict'
import { onLoad, usePage } from '@/shell/page'
import type { Query } from '@/shell/query'
import { start } from '@/shell/start'
import { storage } from '@/shell/storage'
import { useStore } from '@/store'
import { clearStorage, tokenObj, vazivUser2Storage } from '@/utils/common'
import { NETWORK_FAILURE, tellFailure, useEnded } from '@/utils/requests/failure'

/** The estate as the link names it, or 0 for a guest. */
export type ServiceId = string | number

/** Read anew for every request: the profile arrives after the page has opened. */
export const userPhone = () => useStore().userInfo.phone ?? ''

/** A profile that comes after the page's end would give the next sign-in another person's phone number. */
async function loadUserInfo(serviceId: string, ended: () => boolean) {
  const reply = await postCustInfoApi({ token: tokenObj(), reqType: 'queryDatum', service_id: serviceId })
  if (ended()) return undefined
  const record = succeeded(reply, { statu: 'success' }) ? reply.datumList?.[0] : undefined
  if (record) vazivUser2Storage({ ...record, cust_id: reply?.cust_id ?? record.cust_id })
  return true
}

/**
 * Takes the sign-in over from the page's link, and goes on with `entered` unless the profile's request fails. The token
 * is in the store before any show hook runs.
 */
export function useEntry(entered: (signedIn: boolean, query: Query) => unknown) {
  const store = useStore()
  const serviceId = ref<ServiceId>(0)
  /** Until `entered` is through. */
  const entering = ref(true)
  /** The profile didn't come, and so nothing else was asked for. */
  const stranded = ref(false)
  const ended = useEnded()
  let asked: Promise<unknown> = Promise.resolve(true)
  /** For a sending that names the person by their phone number. */
  const profile = { need: async () => await asked ?? enter().then(() => asked) }
  const { query } = usePage()

  async function takeOver() {
    // The app's own sign-in is no link's to give or to take away.
    if (start === 'app') {
      serviceId.value = store.project.service_id ?? 0
      return entered(Boolean(store.accessToken), query)
    }
    const { accessToken, serviceId: estate } = query
    // Also for another token: whoever was here before must not lend it their phone number.
    if (!estate || accessToken !== storage.get('linkedToken')) clearStorage()
    if (!accessToken || !estate) return entered(false, query)
    serviceId.value = estate
    store.accessToken = accessToken // and not in storage: the next link may come from somebody else
    storage.set('linkedToken', accessToken)
    asked = loadUserInfo(estate, ended).catch(error => void (ended() || tellFailure(error, NETWORK_FAILURE)))
    stranded.value = !await asked
    // The server may have ended the sign-in with its reply: the app then asks for a new one.
    if (!stranded.value && store.accessToken) return entered(true, query)
  }

  function enter() {
    entering.value = true
    return takeOver().finally(() => (entering.value = false))
  }
  onLoad(enter)

  return { serviceId, entering, stranded, profile, enterAgain: enter }
}
