import { computed, ref, watch } from 'vue'
import { getExpLevelCardInfosApi, type LevelCard } from '@/api/member_api'
import { accepted, answered } from '@/config/verdict'
import { useStore } from '@/store'
import { useStanding } from '@/utils/requests/use-loaded'

const TOP_LEVEL = 5

/** What is missing for the next level. On the mine tab the last step is worded without "至". */
export function targetText({ level, needExpUpGrades }: LevelCard, place: 'mine' | 'member') {
  const next = Number(level) + 1
  if (!Number(needExpUpGrades) || next > TOP_LEVEL) return ''
  return `还需${needExpUpGrades}成长值可升级${place === 'mine' && next === TOP_LEVEL ? '' : '至'}V${next}`
}

const FULL_GROWTH = 14_000

/** In per cent, the same on every card. */
export const progressOf = (growth: number) => Math.min(100, growth / FULL_GROWTH * 100)

const looks = [
  { rest: 'rgb(150 151 152)', filled: 'rgb(78 83 106)', head: ['#505576', '#6a6b72'] },
  { rest: 'rgb(191 174 157)', filled: 'rgb(119 93 67)', head: ['#876a4e', '#a88e73'] },
  { rest: 'rgb(139 153 179)', filled: 'rgb(48 68 105)', head: ['#384967', '#51617d'] },
  { rest: 'rgb(207 171 111)', filled: 'rgb(144 95 12)', head: ['#6d5430', '#a3793a'] },
  { rest: 'rgb(144 144 184)', filled: 'rgb(72 72 141)', head: ['#44446c', '#4d4d74'] },
]

/** The colours of a level's progress bar, and of the page's head behind its card. */
export const lookOf = (level: number) => looks[level - 1] ?? looks[0]

/** The person's level and the cards of all levels. `current` is the card in view. */
export function useLevelCards() {
  const store = useStore()
  const { content, failed, load } = useStanding(async () => {
    const { phone: userPhone, cust_name: userName = '' } = store.userInfo
    const fields = { userPhone, userName: encodeURI(encodeURI(userName)) } // as the points mall expects a name
    return answered(accepted(await getExpLevelCardInfosApi(fields), { code: 200 }).data)
  })
  const userLevel = computed(() => content.value?.userLevel)
  const cards = computed(() => content.value?.experienceLevelList)
  const growth = computed(() => userLevel.value?.expValue ?? 0)

  // The cards are asked for again and again: only another level moves them from under the person's finger.
  const current = ref(0)
  watch(() => userLevel.value?.level, (level = 1) => (current.value = level - 1))

  return { userLevel, cards, growth, current, failed, load }
}
