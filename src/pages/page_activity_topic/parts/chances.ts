import { computed } from 'vue'
import { type CampaignTask, postTopicRafflePrizeConfigApi, type postTopicRaffleCountByUserApi } from '@/api/activity_topic_api'
import type { Fields } from '@/api/calls'
import { resultOf } from '@/utils/campaign/record'
import { useLoaded } from '@/utils/requests/use-loaded'

/** The draws that the person has left, and the tasks that earn more. `ask` is the request of the campaign's family. */
export function useChances(ask: typeof postTopicRaffleCountByUserApi, fields: () => Fields) {
  const { content, ...asked } = useLoaded(async () => resultOf(await ask(fields())))
  const raffleCount = computed(() => Number(content.value?.raffleCount) || 0)
  return { raffleCount, taskInfoList: computed(() => content.value?.taskInfoList ?? []), load: asked.load, asked }
}

/** How often a task is done, and how often it counts: "1/3". */
export const progressOf = ({ quantityCompleted = 0, quantitativeRestriction = '-' }: CampaignTask) =>
  `${quantityCompleted}/${quantitativeRestriction}`

/** What there is to win under a raffle code. */
export function usePool(raffleCode: string) {
  const { content, ...asked } = useLoaded(async () => resultOf(await postTopicRafflePrizeConfigApi({ raffleCode }))?.prizeRuleInfo)
  return { pool: computed(() => content.value ?? []), loadPool: asked.load, asked }
}
