/*
 * Feeds the older activity service's pages to `usePaging`, which keeps rows and state. A refused
 * reply throws, so the next `loadMore` asks for the same page again.
 */
import { ref } from 'vue'
import { postOldActivityListApi } from '@/api/activity_api'
import { usePaging } from '@/components/lists/use-paging'
import { Refusal, succeeded, wordsOf } from '@/config/verdict'
import { toast } from '@/shell/feedback'
import { useStore } from '@/store'
import { useEnded } from '@/utils/requests/failure'

const SIZE = 20

/** The activities of the current estate. Only an empty page ends them. `tellsRefusal` passes the server's words on. */
export function useActivities({ tellsRefusal = false } = {}) {
  const store = useStore()
  const ended = useEnded()
  const custId = ref<string | number>()

  const { rows, state, more } = usePaging(async page => {
    // Pages count from 1 here, but page 1 is sent as "0".
    const fields = { serviceId: store.project.service_id, startNum: String(page - 1), pageSize: String(SIZE), model_flag: '2' }
    const reply = await postOldActivityListApi(fields)
    if (!succeeded(reply, { code: 1000 })) throw new Refusal(tellsRefusal ? wordsOf(reply) : '')
    custId.value = reply.result?.user_id ?? custId.value
    // A first page of 7 rows doesn't end the list, as 1 * 20 >= Infinity is false.
    return { list: reply.result?.data?.community_activity, total: Infinity }
  }, { size: SIZE, failure: '网络错误' })

  async function loadMore() {
    await more()
    // At the end `more` returns at once, so further calls can say this again.
    if (state.value === 'end' && !ended()) toast('没有更多数据了')
  }

  return { activities: rows, custId, state, loadMore }
}
