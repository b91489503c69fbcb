/*
 * Runs the dice game on a board that the server configures. rollDice checks the chances and starts
 * roll, which sends the throw, plays the die's animation, walks the figure cell by cell and hands
 * a prize to `won`. The stored coordinate and `walked` are kept apart: the first may already name
 * the end of the path while the second still shows the figure on its way.
 */
import { computed, ref, shallowRef } from 'vue'
import {
  type DiceRoll, postLatticeGameConfig0501Api, postRaffleCount0501Api, postUserRaffle0501Api, type PrizeRecord,
} from '@/api/activity_topic_api'
import type { ResultReply } from '@/api/replies'
import { accepted, succeeded } from '@/config/verdict'
import { toast } from '@/shell/feedback'
import { useStore } from '@/store'
import type { CampaignFrame } from '@/utils/campaign'
import { resultOf } from '@/utils/campaign/replies'
import { useBusy, useSending } from '@/utils/requests/busy'
import { isShort } from '@/utils/requests/short'
import { type Standing, useStanding } from '@/utils/requests/use-loaded'
import { usePause } from '@/utils/screen/pause'
import { type Cell, cellAt, walk } from './board'
import { NO_PRIZE, PRIZE_GONE } from './campaign'

const FRAMES = ['dA', 'dB', 'dC', 'dD']

export type Dice = ReturnType<typeof useDice>

/** The game: the server rolls and knows the prize, the page shows the way there. After a lost reply `prizes` tell what was won. */
export function useDice(
  { fields, arrivalOf }: CampaignFrame, prizes: Standing, countOrders: () => Promise<unknown>, won: (prize: PrizeRecord) => unknown,
) {
  const pause = usePause()

  const game = useStanding(async () => resultOf(await postLatticeGameConfig0501Api(fields())) ?? {})
  const rolls = useStanding(async () => accepted(await postRaffleCount0501Api(fields()), { code: 1000 }).result ?? {})
  const { busy, run, step } = useSending([game, rolls, prizes])
  const { run: showWaiting } = useBusy('加载中')

  const pips = ref(1)
  /** The picture of the rolling die, while it rolls. */
  const rollingFrame = ref('')
  /** Where the figure has got to in a roll. */
  const walked = shallowRef<Cell>()

  const board = computed(() => game.content.value?.prizeInfo ?? [])
  const figure = computed(() => {
    if (!board.value.length) return undefined
    // During a roll the walked cell wins. Without that, the figure would jump to its goal as soon
    // as `tells` moves the coordinate.
    return (busy.value && walked.value) || cellAt(game.content.value?.coordinate)
  })
  // Undefined until the count has loaded; from then on a missing or unreadable count is 0.
  const raffleCount = computed(() => rolls.content.value && (Number(rolls.content.value.raffleCount) || 0))
  /** A guest has no board yet: their tap leads to the sign-in. */
  const canRoll = computed(() => !busy.value && (Boolean(figure.value) || !useStore().accessToken))

  async function startAnimation() {
    // Nine pictures of 200 ms each make 1.8 seconds, and the last is the first again: 8 % 4 is 0.
    for (let frame = 0; frame < 9; frame++) {
      rollingFrame.value = FRAMES[frame % FRAMES.length]
      await pause(200)
    }
    rollingFrame.value = ''
  }

  async function moveFigure(number: number) {
    // The whole path is worked out before the first step, because the loop itself moves `walked`,
    // from which the path starts.
    const cells = walk(board.value, walked.value!, number)
    for (let step = 0; step < number; step++) {
      // Beyond the end of the path there is no cell and the figure stays put, but every pip still
      // takes its pause. With 5 pips and 3 cells left, the last two steps stand still and the walk
      // lasts 5 × 700 ms.
      walked.value = cells[step] ?? walked.value
      await pause(number === 1 ? 1000 : 700)
    }
  }

  function land(prize?: PrizeRecord) {
    pips.value = 1
    const type = Number(prize?.prizeType ?? NO_PRIZE)
    if (type === PRIZE_GONE) toast('您来晚了哦，这个奖品已经被别人领完了')
    else if (prize && type !== NO_PRIZE) won(prize)
  }

  /** The board needn't be asked where the figure stands now: the next throw waits for nothing. */
  function tells({ result }: ResultReply<DiceRoll>) {
    // With no cell ahead the path is empty and the present cell is kept. Cells count from 0 and
    // the coordinate from 1, so [16, 0] is stored as "17,1".
    const end = walk(board.value, walked.value!, Number(result?.number)).at(-1) ?? walked.value!
    game.content.value = { ...game.content.value, coordinate: end.map(at => at + 1).join() }
  }

  async function roll() {
    // Set before the request, since both `tells` and moveFigure start from this cell. Read after
    // the reply, the coordinate could already be the end of the path.
    walked.value = cellAt(game.content.value?.coordinate)
    const success = (one: ResultReply<DiceRoll>) => succeeded(one, { code: 1000 }) && !!one.result
    const reply = await showWaiting(() => step(() => postUserRaffle0501Api(fields()), { success, tells }))
    if (!reply?.result) return
    await startAnimation()
    pips.value = Number(reply.result.number) || 1
    await moveFigure(Number(reply.result.number))
    // Not waited for, so the prize appears without waiting for the new count.
    void rolls.renew()
    land(reply.result.activityPrizeExchangeDetailResponse)
  }

  async function rollDice() {
    if (!canRoll.value) return
    if (await isShort({ content: raffleCount, renew: countOrders })) toast('掷色子次数不足')
    else void run(roll)
  }

  return { game, rolls, rollsArrival: arrivalOf(rolls), board, arrival: arrivalOf(game), figure, pips, rollingFrame, raffleCount, canRoll, rollDice }
}
