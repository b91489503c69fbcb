import { getQualityOptionsApi } from '@/api/quality_check_api'
import { Refusal, succeeded } from '@/config/verdict'
import { useLoaded } from '@/utils/requests/use-loaded'

/** What the pickers offer. A failure says nothing; `retry` is for the moment when one opens without its list. */
export function useOptions(kind: 'CREATE' | 'COMMON') {
  const { content: options, failed, load } = useLoaded(async () => {
    const reply = await getQualityOptionsApi(kind)
    if (!succeeded(reply, { code: 200 })) throw new Refusal()
    return reply.data ?? {}
  })
  void load()
  return { options, retry: () => failed.value && load() }
}
