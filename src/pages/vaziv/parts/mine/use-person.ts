import { computed } from 'vue'
import { postEmployeeCertifyStatusApi, postMyServiceDataApi } from '@/api/account_api'
import { Refusal, succeeded } from '@/config/verdict'
import { onShow } from '@/shell/page'
import { useStore } from '@/store'
import { keepPhone, queryProfile } from '@/utils/account/sign-in'
import { updateVazivUserStorage } from '@/utils/common'
import { getPointsTotal } from '@/utils/points/finished-tasks'
import { estateFieldsAsText } from '@/utils/requests/resident-fields'
import { tellSent } from '@/utils/requests/sent'
import { useLoaded, useStanding } from '@/utils/requests/use-loaded'

/**
 * What the mine tab asks about the person at every return. Each answer changes only its own place, and a failure nothing.
 * A guest is asked nothing: the server would answer that the sign-in has ended.
 */
export function usePerson() {
  const store = useStore()

  const points = useStanding(getPointsTotal)

  const { content: staffId, load: loadStaffId } = useLoaded(async () => {
    const reply = await postEmployeeCertifyStatusApi({ token: store.accessToken, serviceId: store.project.service_id })
    if (!succeeded(reply, { code: 1000 })) throw new Refusal()
    return reply.result ?? ''
  })

  const { load: loadProfile } = useLoaded(async () => {
    const reply = await queryProfile()
    return (succeeded(reply, { statu: 'success' }) && reply.datumList?.[0]) || {}
  })

  /**
   * A new avatar or nickname counts only once it has been approved: this is where the app learns of it, and of a phone number that
   * the office has changed.
   */
  async function loadUserInfo() {
    const profile = await loadProfile()
    if (keepPhone(profile?.contact)) tellSent() // points and level go by the number
    const known = store.userInfo
    const avatarUrl = profile?.head_portrait || known.avatarUrl
    const nickname = profile?.nick_name || known.nickname
    if (avatarUrl !== known.avatarUrl || nickname !== known.nickname) updateVazivUserStorage({ avatarUrl, nickname })
  }

  /** The counters of the person's orders. The grid draws none of them. */
  const countOrders = () => postMyServiceDataApi(estateFieldsAsText()).catch(() => {})

  function onRequestMyService() {
    if (!store.accessToken) return
    void countOrders()
    void points.load()
  }

  onShow(() => {
    if (!store.accessToken) return
    void countOrders()
    if (points.content.value === undefined) void points.load()
    void loadStaffId()
    void loadUserInfo()
  })

  return { points: points.content, isStaff: computed(() => Boolean(staffId.value)), onRequestMyService }
}
