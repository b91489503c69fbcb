import { computed, ref, watch } from 'vue'
import { postRaffleTimeCountAddApi } from '@/api/activity_topic_api'
import type { Fields } from '@/api/calls'
import { wordsOf } from '@/config/verdict'
import { toast } from '@/shell/feedback'
import { storage } from '@/shell/storage'
import { sendStep, UNHEARD } from '@/utils/requests/busy'
import { NETWORK_FAILURE } from '@/utils/requests/failure'
import type { useStanding } from '@/utils/requests/use-loaded'

const KEY = 'drawsWithoutWonOne'

/**
 * The prize "one more draw". The server adds it to the `count` only when it is asked to: until it is known to be there, the phone
 * keeps in mind how many draws were left without it, also for the next visit.
 */
export function useWonDraw(count: ReturnType<typeof useStanding<number>>, person: () => Fields) {
  const leftWithout = ref(storage.get<number>(KEY))
  const missing = computed(() => leftWithout.value !== '')
  let adding: Promise<void> | undefined

  function settle() {
    storage.remove(KEY)
    leftWithout.value = ''
  }

  watch(count.content, left => missing.value && Number(left) > Number(leftWithout.value) && settle(), { flush: 'sync' })

  async function add(shown?: Promise<unknown>) {
    const reply = await sendStep(() => postRaffleTimeCountAddApi(person()), {
      success: { code: 1000 },
      failure: shown && '', // nobody has asked for it yet: the page offers it afterwards
      onRefused(refusal) {
        if (shown) return
        toast(wordsOf(refusal))
        settle() // it was asked for a second time: the server has decided
      },
    }, UNHEARD)
    if (reply) storage.remove(KEY)
    await shown // before that the count, or the offer, would tell the prize
    leftWithout.value = storage.get<number>(KEY)
    if (reply) count.content.value = Number(reply.result?.raffleCount) || 0
  }

  /** It has been drawn, and the light that shows it is running: the person may leave before it stands. */
  function keep(shown: Promise<unknown>) {
    storage.set(KEY, count.content.value)
    adding = add(shown)
  }

  /** Resolves with whether none is missing any more. Nothing is added twice: the count tells what has arrived. */
  async function fetch() {
    await adding
    if (!missing.value) return true
    await count.renew()
    if (count.failed.value) toast(NETWORK_FAILURE)
    else if (missing.value) await (adding = add())
    return !missing.value
  }

  return { missing, keep, fetch }
}
