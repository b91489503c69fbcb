/*
 * Registers the slot-machine campaign and answers the request that turns sign-ins into spins. Each
 * call counts the signed days afresh within the dates the page sends, passes the resulting
 * progress to advanceTask, and returns the player's chances afterwards.
 */
import { ok, productPicture, type Handlers } from '../core/index.ts'
import { couponPrize } from '../state/campaign-prizes.ts'
import { advanceTask, campaign, playing, type Task } from '../state/campaigns.ts'
import { signedDaysOf } from '../state/sign-ins.ts'

// November's gift festival: daily sign-ins earn spins of a slot machine.

campaign({
  code: 'TQTQJ1118001',
  name: '11.18禾礼节',
  venue: { page: 'one_eight_festival_special/index', slogan: '签到抽好券', motif: 'calendar', palette: 'orange' },
  ruleType: 'helijie_1118_rule',
  rules: {
    签到抽奖: ['11月18日至27日每天可签到一次，每签到两次获得一次抽奖机会。', '抽中的满减券自动放入“我的优惠券”，可在“中奖记录”中查看。'],
  },
  pools: {
    Integral0003: {
      prizes: [
        couponPrize('满59减10', 'shop', 10, 59),
        couponPrize('满500减50', 'travel', 50, 500),
        couponPrize('满99减20', 'home', 20, 99),
        couponPrize('满29减5', 'shop', 5, 29),
        { kind: 'none', name: '谢谢参与', image: productPicture('four-leaf-clover') },
      ],
    },
  },
})

/**
 * The festival lasts ten days and two sign-ins earn a spin, hence at most 5. The task is passed
 * straight to advanceTask and is not listed in the campaign.
 */
const signingIn: Task = { taskCode: 'sign-in', taskName: '每日签到', description: '', by: 'visit', most: 5, reward: 1 }

export default {
  'POST /riru-dare/custRaffleCount/signInObtainRaffleCount'(call) {
    const { world, person, text, number } = call
    const { player } = playing(call)
    // Both end dates count. The comparison is by text, so the days and the dates must share one
    // year-first, zero-padded format.
    const days = signedDaysOf(world, person).filter(day => day >= text('activationSignStartDate') && day <= text('activationSignEndDate'))
    // Five signed days give 2, as the odd day is dropped. A missing or zero moduloDays falls back
    // to 2, which also avoids dividing by zero.
    advanceTask(player, signingIn, Math.floor(days.length / (number('moduloDays') || 2)))
    return ok({ raffleCount: player.chances })
  },
} satisfies Handlers
