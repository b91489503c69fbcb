import { computed } from 'vue'
import { postPointsSearchDetailApi } from '@/api/points_api'
import { succeeded } from '@/config/verdict'
import { userPhone } from '@/utils/campaign/entry'
import { useLoaded } from '@/utils/requests/use-loaded'

/** The person's 禾豆, for campaigns that take them as payment: 0 until the server has told them. */
export function useBalance() {
  const { content, load } = useLoaded(async () => {
    const reply = await postPointsSearchDetailApi({ userPhone: userPhone() })
    return succeeded(reply, { code: 200 }) ? Number(reply.data?.value) || 0 : undefined
  })
  return { balance: computed(() => content.value ?? 0), loadBalance: load }
}
