import { ref, shallowRef } from 'vue'
import { postThirdOrderListApi } from '@/api/third_order_api'
import { answered, Refusal, succeeded } from '@/config/verdict'
import { useStore } from '@/store'

const all = { name: '全部', type: '' }

/** A service that names a status -1 has its own tab for all orders. */
export function statusTabs(statusMap: Record<string, string> = {}) {
  const tabs = Object.entries(statusMap).map(([type, name]) => ({ name, type })).sort((one, other) => Number(one.type) - Number(other.type))
  return tabs[0]?.type === '-1' ? tabs : [all, ...tabs]
}

/** One service's orders. Its status tabs come with the first reply; the one that is open is kept while another service shows. */
export function useOrders(source: number) {
  const userId = useStore().userInfo.phone
  const statuses = shallowRef([all])
  const current = ref(0)

  async function ask(status: string, page: number, limit: number) {
    const reply = answered(await postThirdOrderListApi({ userId, source, limit, page, ...(status && { orderStatus: status }) }))
    if (!succeeded(reply, { code: 1000 })) throw new Refusal('网络异常！')
    return reply.result ?? {}
  }

  async function load(tab: number, page: number, limit: number) {
    const asked = statuses.value[tab].type
    const { list, statusMap } = await ask(asked, page, limit)
    if (statuses.value.length < 2) statuses.value = statusTabs(statusMap)
    const { type } = statuses.value[tab]
    return (type === asked ? list : (await ask(type, page, limit)).list) ?? []
  }

  return { statuses, current, load }
}
