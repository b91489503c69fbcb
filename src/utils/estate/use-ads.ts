import { type AdRecord, postAdsByLocationApi } from '@/api/ad_api'
import { answered, succeeded } from '@/config/verdict'
import { useStore } from '@/store'
import { pushAdvertisingApi } from '@/utils/common'
import { NETWORK_FAILURE } from '@/utils/requests/failure'
import { useLoaded } from '@/utils/requests/use-loaded'

/** The advertisements of one place in the current estate. A refusal means that there are none. */
export async function adsAt(adLocationCd: string): Promise<AdRecord[]> {
  const reply = answered(await postAdsByLocationApi({ adLocationCd, adReleaseScopeCd: useStore().project.service_id || 0 }))
  return succeeded(reply, { code: 1000 }) ? reply.result ?? [] : []
}

export const useAds = (adLocationCd: string) => useLoaded(() => adsAt(adLocationCd), NETWORK_FAILURE)

/** For the advertisement service. 1: seen, 2: tapped. */
export function logAd({ adId }: AdRecord, kind: 1 | 2) {
  const { userInfo, accessToken } = useStore()
  pushAdvertisingApi(userInfo, adId, kind, accessToken)
}
