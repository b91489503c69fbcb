import { getQualityOptionsApi } from '@/api/quality_check_api'
import { Refusal, succeeded } from '@/config/verdict'
import { NETWORK_FAILURE } from '@/utils/requests/failure'
import { useLoaded } from '@/utils/requests/use-loaded'

/** What the pickers offer. `retry` is for the moment when one opens without its list. */
export function useOptions(kind: 'CREATE' | 'COMMON') {
  const { content: options, failed, load } = useLoaded(async () => {
    const reply = await getQualityOptionsApi(kind)
    if (!succeeded(reply, { code: 200 })) throw new Refusal()
    return reply.data ?? {}
  }, NETWORK_FAILURE)
  void load()
  return { options, retry: () => failed.value && load() }
}
