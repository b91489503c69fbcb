import { computed, type Ref } from 'vue'
import { postEmployeeCertifyStatusApi } from '@/api/account_api'
import { answered } from '@/config/verdict'
import { toast } from '@/shell/feedback'
import { navigateTo } from '@/shell/navigation'
import type { ServiceId } from '@/utils/campaign/entry'
import { resultOrNothing } from '@/utils/campaign/replies'
import { getAccessToken } from '@/utils/common'
import { NETWORK_FAILURE } from '@/utils/requests/failure'
import { useStanding } from '@/utils/requests/use-loaded'

/** For campaigns that only employees take part in: whether the person has proved to be one, and the way to the proof. */
export function useStaffCertificate(serviceId: Ref<ServiceId>) {
  const { content: employeeNumber, load: getStaffAuthStatus, renew } = useStanding(async () =>
    resultOrNothing(answered(await postEmployeeCertifyStatusApi({ token: getAccessToken(), serviceId: serviceId.value }))) ?? '')
  const isAuthentication = computed(() => Boolean(employeeNumber.value))

  /** For a tap that depends on it: nobody is asked for a proof that the server may have. False where it doesn't tell. */
  async function knowsEmployee() {
    if (employeeNumber.value === undefined && await renew() === undefined) toast(NETWORK_FAILURE)
    return employeeNumber.value !== undefined
  }

  const gotoStaffAuth = () => navigateTo('/pages/base_info/staffAuth', { serviceId: serviceId.value })

  return { isAuthentication, getStaffAuthStatus, knowsEmployee, gotoStaffAuth }
}
