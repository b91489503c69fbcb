/*
 * Fetches the picker options for one `kind` through `useOffer`, with an empty object where the
 * reply has no data.
 */
import { getQualityOptionsApi } from '@/api/quality_check_api'
import { accepted } from '@/config/verdict'
import { useOffer } from '@/utils/requests/use-config'

/** What the pickers offer. */
export function useOptions(kind: 'CREATE' | 'COMMON') {
  const { content: options, retry } = useOffer(async () => accepted(await getQualityOptionsApi(kind), { code: 200 }).data ?? {})
  return { options, retry }
}
