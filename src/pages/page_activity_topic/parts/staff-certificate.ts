import { computed, type Ref } from 'vue'
import { postEmployeeCertifyStatusApi } from '@/api/account_api'
import { navigateTo } from '@/shell/navigation'
import type { ServiceId } from '@/utils/campaign/entry'
import { resultOf } from '@/utils/campaign/record'
import { getAccessToken } from '@/utils/common'
import { useLoaded } from '@/utils/requests/use-loaded'

/** For campaigns that only employees take part in: whether the person has proved to be one, and the way to the proof. */
export function useStaffCertificate(serviceId: Ref<ServiceId>) {
  const { content: employeeNumber, load: getStaffAuthStatus } =
    useLoaded(async () => resultOf(await postEmployeeCertifyStatusApi({ token: getAccessToken(), serviceId: serviceId.value })) ?? '')
  const isAuthentication = computed(() => Boolean(employeeNumber.value))

  const gotoStaffAuth = () => navigateTo('/pages/base_info/staffAuth', { serviceId: serviceId.value }, { callBack: getStaffAuthStatus })

  return { isAuthentication, getStaffAuthStatus, gotoStaffAuth }
}
