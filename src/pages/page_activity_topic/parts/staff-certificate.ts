import { computed, type Ref } from 'vue'
import { postEmployeeCertifyStatusApi } from '@/api/account_api'
import { answered } from '@/config/verdict'
import { navigateTo } from '@/shell/navigation'
import type { ServiceId } from '@/utils/campaign/entry'
import { resultOrNothing } from '@/utils/campaign/replies'
import { getAccessToken } from '@/utils/common'
import { useStanding } from '@/utils/requests/use-loaded'

/** For campaigns that only employees take part in: whether the person is one, unless the server says no, and the way to the proof. */
export function useStaffCertificate(serviceId: Ref<ServiceId>) {
  const { content: employeeNumber, load: getStaffAuthStatus } = useStanding(async () =>
    resultOrNothing(answered(await postEmployeeCertifyStatusApi({ token: getAccessToken(), serviceId: serviceId.value }))) ?? '')
  const isAuthentication = computed(() => employeeNumber.value !== '')
  const gotoStaffAuth = () => navigateTo('/pages/base_info/staffAuth', { serviceId: serviceId.value })

  return { isAuthentication, getStaffAuthStatus, gotoStaffAuth }
}
