import { postPointsSearchDetailApi } from '@/api/points_api'
import { accepted } from '@/config/verdict'
import { userPhone } from '@/utils/campaign/entry'
import { useStanding } from '@/utils/requests/use-loaded'

/** The person's 禾豆, for campaigns that take them as payment. */
export const useBalance = () =>
  useStanding(async () => Number(accepted(await postPointsSearchDetailApi({ userPhone: userPhone() }), { code: 200 }).data?.value) || 0)
