import { computed } from 'vue'
import { postEmployeeCertifyStatusApi, postMyServiceDataApi } from '@/api/account_api'
import { getPointsTotal } from '@/components/signin-mask/expor_integralation'
import { succeeded } from '@/config/verdict'
import { onShow } from '@/shell/page'
import { useStore } from '@/store'
import { queryProfile } from '@/utils/account/sign-in'
import { tokenObj, updateVazivUserStorage } from '@/utils/common'
import { useLoaded } from '@/utils/requests/use-loaded'

/**
 * What the mine tab asks about the person at every return. Each answer changes only its own place, and a failure nothing.
 * A guest is asked nothing: the server would answer that the sign-in has ended.
 */
export function useStanding() {
  const store = useStore()

  const { content: points, load: loadPoints } = useLoaded(getPointsTotal)

  const { content: staffId, load: loadStaffId } = useLoaded(async () => {
    const reply = await postEmployeeCertifyStatusApi({ token: store.accessToken, serviceId: store.project.service_id })
    return succeeded(reply, { code: 1000 }) ? reply.result ?? '' : undefined
  })

  const { load: loadProfile } = useLoaded(async () => {
    const reply = await queryProfile()
    return succeeded(reply, { statu: 'success' }) ? reply.datumList?.[0] : undefined
  })

  /** A new avatar or nickname counts only once it has been approved: this is where the app learns of it. */
  async function loadUserInfo() {
    const profile = await loadProfile()
    const known = store.userInfo
    const avatarUrl = profile?.head_portrait || known.avatarUrl
    const nickname = profile?.nick_name || known.nickname
    if (avatarUrl !== known.avatarUrl || nickname !== known.nickname) updateVazivUserStorage({ avatarUrl, nickname })
  }

  function onRequestMyService() {
    if (!store.accessToken) return
    // The counters of the person's orders. The grid draws none of them.
    postMyServiceDataApi({ tokenObj: tokenObj(), service_id: String(store.project.service_id) }).catch(() => {})
    void loadPoints()
  }

  onShow(() => {
    if (!store.accessToken) return
    onRequestMyService()
    void loadStaffId()
    void loadUserInfo()
  })

  return { points, isStaff: computed(() => Boolean(staffId.value)), onRequestMyService }
}
