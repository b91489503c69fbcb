/*
 * Registers the staff gift campaign and its pictures, and answers whether a person has taken a
 * gift and the request to take one. Both handlers rely on hasClaimed, which looks for wins under
 * the campaign's code, so no claim flag is kept here.
 */
import { drawings, ok, productPicture, refuse, type Call, type Handlers } from '../core/index.ts'
import { exchangeGift, findGift } from '../state/campaign-prizes.ts'
import { campaign } from '../state/campaigns.ts'
import { employeeNumberOf } from '../state/employees.ts'
import { winsOf } from '../state/prizes.ts'

// Staff welfare: every certified employee takes one of the gifts.

drawings('/images/activity2', 'orange', {
  'staffWelfare3banner.png': { layout: 'poster', text: '员工福利\n第三波 · 好礼任选一件', motif: ['wrapped-gift', 'bouquet', 'shortcake'], size: [750, 720] },
  'staffWelfare3contentbgc.png': { layout: 'frame', size: [702, 1000] },
  'staffWelfare3itemtop.png': { layout: 'ribbon', size: [240, 64] },
  'staffWelfare3popbgc.png': { layout: 'frame', size: [580, 560] },
  'prize.png': { layout: 'sticker', motif: 'wrapped-gift' },
  'lanternFestivalku.png': { layout: 'sticker', motif: 'crying-face' },
})

const welfare = campaign({
  code: 'TQ_QLJ_TOPIC240304',
  name: '员工福利',
  venue: { page: 'staffWelfare3', slogan: '好礼任选一件', motif: 'bouquet', palette: 'orange' },
  rules: {
    参与方式: ['活动仅限完成员工认证的华屿物业员工参与。', '每位员工可任选一件礼品，领取后无法更改；库存有限，领完即止。'],
    礼品发放: ['实物礼品请填写收件信息，将在30个工作日内寄出。', '虚拟卡券领取后即可在“奖品”中查看兑换码。'],
  },
  gifts: [
    { id: 30401, kind: 'goods', name: '白瓷茶具套装', image: productPicture('teapot', 'teacup-without-handle'), stock: 120 },
    { id: 30402, kind: 'card', name: '视频会员年卡', image: productPicture('television', 'popcorn'), stock: 80 },
    { id: 30403, kind: 'goods', name: '无线降噪耳机', image: productPicture('headphone'), stock: 0 },
  ],
})

/**
 * Any win under this campaign's code counts, whichever gift it was, which makes the limit one gift
 * per person and not one of each.
 */
const hasClaimed = ({ world, person }: Call) => winsOf(world, person, welfare.code).length > 0

export default {
  'POST /riru-dare/240304/topicPage/checkExchange': call => ok(hasClaimed(call)),

  'POST /riru-dare/240304/topicPage/exchangePrize'(call) {
    const found = findGift(call.text('prizeId'))
    // The gift's record must be this very campaign object. This refuses gifts of other campaigns,
    // and also unknown ids, where found is undefined.
    if (found?.record !== welfare) return refuse('礼品不存在')
    if (!employeeNumberOf(call.world, call.person)) return refuse('仅限认证员工领取')
    // The claim is tested before exchangeGift runs, so a second request is refused without
    // touching a gift.
    return hasClaimed(call) ? refuse('每人限领一件') : ok(exchangeGift(call, found))
  },
} satisfies Handlers
