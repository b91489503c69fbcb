import { computed } from 'vue'
import { type CampaignTask, postTopicRafflePrizeConfigApi, type postTopicRaffleCountByUserApi } from '@/api/activity_topic_api'
import type { Fields } from '@/api/calls'
import { resultOf } from '@/utils/campaign/replies'
import { useLoaded, useStanding } from '@/utils/requests/use-loaded'

/**
 * The draws that the person has left, missing while nobody knows, and the tasks that earn more. `ask` is the request of the
 * campaign's family; `chances` is the standing that both belong to.
 */
export function useChances(ask: typeof postTopicRaffleCountByUserApi, fields: () => Fields) {
  const chances = useStanding(async () => resultOf(await ask(fields())) ?? {})
  const raffleCount = computed(() => chances.content.value && (Number(chances.content.value.raffleCount) || 0))
  return { chances, raffleCount, taskInfoList: computed(() => chances.content.value?.taskInfoList ?? []) }
}

/** How often a task is done, and how often it counts: "1/3". */
export const progressOf = ({ quantityCompleted = 0, quantitativeRestriction = '-' }: CampaignTask) =>
  `${quantityCompleted}/${quantitativeRestriction}`

export type Chances = ReturnType<typeof useChances>

/** What there is to win under a raffle code. */
export function usePool(raffleCode: string) {
  const asked = useLoaded(async () => resultOf(await postTopicRafflePrizeConfigApi({ raffleCode }))?.prizeRuleInfo ?? [])
  return { pool: computed(() => asked.content.value ?? []), loadPool: asked.load, asked }
}
