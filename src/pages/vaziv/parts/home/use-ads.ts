import { type AdRecord, postAdsByLocationApi } from '@/api/ad_api'
import { answered, succeeded } from '@/config/verdict'
import { useStore } from '@/store'
import { NETWORK_FAILURE } from '@/utils/failure'
import { useLoaded } from '@/utils/use-loaded'

/** The advertisements of one place in the current estate. A refusal means that there are none. */
export const useAds = (adLocationCd: string) => useLoaded(async (): Promise<AdRecord[]> => {
  const reply = answered(await postAdsByLocationApi({ adLocationCd, adReleaseScopeCd: useStore().project.service_id || 0 }))
  return succeeded(reply, { code: 1000 }) ? reply.result ?? [] : []
}, NETWORK_FAILURE)
