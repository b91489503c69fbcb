import { computed, ref, shallowRef } from 'vue'
import { postLatticeGameConfig0501Api, postRaffleCount0501Api, postUserRaffle0501Api, type PrizeRecord } from '@/api/activity_topic_api'
import { accepted, succeeded } from '@/config/verdict'
import { toast } from '@/shell/feedback'
import type { CampaignFrame } from '@/utils/campaign'
import { resultOrNothing } from '@/utils/campaign/record'
import { useBusy } from '@/utils/requests/busy'
import { useLoaded } from '@/utils/requests/use-loaded'
import { usePause } from '@/utils/screen/pause'
import { type Cell, cellAt, walk } from './board'
import { NO_PRIZE, PRIZE_GONE } from './campaign'

const FRAMES = ['dA', 'dB', 'dC', 'dD']

export type Dice = ReturnType<typeof useDice>

/** The game: the server rolls and knows the prize, the page shows the way there. */
export function useDice({ fields, arrivalOf }: CampaignFrame, won: (prize: PrizeRecord) => unknown) {
  const pause = usePause()
  const { busy: playing, run } = useBusy()
  const { send } = useBusy('加载中')

  const coordinateMan = shallowRef<Cell>()
  const pips = ref(1)
  /** The picture of the rolling die, while it rolls. */
  const rollingFrame = ref('')

  const { content: game, ...asked } = useLoaded(async () => resultOrNothing(await postLatticeGameConfig0501Api(fields())))
  const { content: counts, load: getCount } = useLoaded(async () => accepted(await postRaffleCount0501Api(fields()), { code: 1000 }).result)
  const checkerboard = computed(() => game.value?.prizeInfo ?? [])
  const raffleCount = computed(() => Number(counts.value?.raffleCount) || 0)
  const isStart = computed(() => Boolean(coordinateMan.value) && !playing.value)

  async function getGame() {
    const loaded = await asked.load()
    if (loaded?.prizeInfo?.length) coordinateMan.value = cellAt(loaded.coordinate)
  }

  const reread = () => Promise.all([getGame(), getCount()])
  const arrival = arrivalOf({ ...asked, load: reread })

  async function startAnimation() {
    for (let frame = 0; frame < 9; frame++) {
      rollingFrame.value = FRAMES[frame % FRAMES.length]
      await pause(200)
    }
    rollingFrame.value = ''
  }

  async function moveDiceMan(number: number) {
    const cells = walk(checkerboard.value, coordinateMan.value!, number)
    for (let step = 0; step < number; step++) {
      coordinateMan.value = cells[step] ?? coordinateMan.value
      await pause(number === 1 ? 1000 : 700)
    }
  }

  function land(prize?: PrizeRecord) {
    void getCount()
    pips.value = 1
    const type = Number(prize?.prizeType ?? NO_PRIZE)
    if (type === PRIZE_GONE) toast('您来晚了哦，这个奖品已经被别人领完了')
    else if (prize && type !== NO_PRIZE) won(prize)
  }

  async function roll() {
    const reply = await send(() => postUserRaffle0501Api(fields()), { success: one => succeeded(one, { code: 1000 }) && !!one.result, failure: '' })
    // Only the reply may have got lost, and the server has moved the figure.
    if (!reply?.result) return void await reread()
    await startAnimation()
    pips.value = Number(reply.result.number) || 1
    await moveDiceMan(Number(reply.result.number))
    land(reply.result.activityPrizeExchangeDetailResponse)
  }

  function RollDice() {
    if (!isStart.value) return
    if (raffleCount.value <= 0) toast('掷色子次数不足')
    else void run(roll)
  }

  return { checkerboard, arrival, coordinateMan, pips, rollingFrame, counts, raffleCount, isStart, getGame, getCount, RollDice }
}
