/*
 * Answers the requests for drawing from pools, exchanging gifts and listing or addressing what was
 * won, on behalf of whichever campaign the request names. The handlers hold no state: they find
 * the pool, gift or campaign by a code or id, act on the wins kept in the world, and turn each win
 * into the record that the page expects. Several endpoints differ only in the name of one field,
 * so small factories take that name and return the handler. A control also lets a win be added
 * directly, without a draw.
 */
import { control, drawing, drawings, ok, productPicture, refuse, residentOf, stop, type Call, type Handler, type Handlers } from '../core/index.ts'
import {
  drawFrom, exchangeGift, exchangesOf, findGift, findPool, prizeRecord, rafflePrize, shopItem, winningRecord,
} from '../state/campaign-prizes.ts'
import { findCampaign } from '../state/campaigns.ts'
import { employeeNumberOf } from '../state/employees.ts'
import { setPrizeAddress, winOf, winPrize, winsOf } from '../state/prizes.ts'

// Pools, shops and the records of what was won, for every campaign that declares them.

const cardGuide = '使用说明\n1. 复制上方的兑换码\n2. 打开对应应用的兑换页面\n3. 粘贴兑换码，即可开通'

drawing('/images/activity2/icon.png', { layout: 'sticker', motif: 'delivery-truck', size: [64, 64] })

// The keys carry their own subfolders because the two card pages lie in different ones but share
// the text of cardGuide.
drawings('/images', 'festive', {
  'NewYearEveActivities/virtual-bg.png': { layout: 'poster', motif: 'admission-tickets', size: [750, 520] },
  'NewYearEveActivities/virtual-explain.png': { layout: 'popup', text: cardGuide, motif: 'television', size: [690, 760] },
  'activity2/guideCardBgc.png': { layout: 'poster', text: '会员卡已到账', motif: ['credit-card', 'popcorn'], palette: 'orange', size: [750, 520] },
  'activity2/guideCardContent.png': { layout: 'popup', text: cardGuide, motif: 'mobile-phone', palette: 'orange', size: [690, 760] },
})

const [giftPicture, couponPicture] = [productPicture('wrapped-gift'), productPicture('admission-tickets')]

control('campaign/win', { title: '直接获得一件活动奖品', fields: { who: '手机号', code: '活动或抽奖编码', name: '奖品名称', yuan: '优惠券面额（实物留空）' } },
  ({ world, text, number }) => {
    // An unknown person stops the control, but an unknown code doesn't: the win is then filed
    // under that code with a stand-by campaign name.
    const [person, code, name] = [residentOf(world, text('who')), text('code'), text('name')]
    if (!person) return stop(refuse('没有这个用户'), 400)
    const from = findCampaign(code) ?? { code, name: '演示活动' }
    // A face value makes the prize a coupon; an empty or zero one makes it goods. Rounding is
    // needed because yuan times 100 may miss a whole number: 19.99 * 100 gives slightly less than
    // 1999.
    return winPrize(world, person, from, number('yuan')
      ? { kind: 'coupon', name, image: couponPicture, coupon: { name, amount: Math.round(number('yuan') * 100) } }
      : { kind: 'goods', name, image: giftPicture })
  })

const winningRecords: Handler = call => {
  // The total counts the full list of wins while list holds one page of it, so the page can tell
  // whether there is more to load.
  const wins = winsOf(call.world, call.person, call.text('raffleConfigCode'))
  return ok({ list: call.page(wins).map(win => winningRecord(call, win)), total: wins.length })
}

/** Each endpoint has its own name for the record. */
const saveAddress = (idField: string) => ({ world, person, text }: Call) => {
  // The company is stored when given but isn't required; name, phone and address are.
  const to = { name: text('name'), phone: text('phone'), address: text('address'), company: text('company') }
  if (!to.name || !to.phone || !to.address) return refuse('请完善收货信息')
  return setPrizeAddress(world, person, text(idField), to) ? ok() : refuse('中奖记录不存在')
}

/**
 * Unlike winningRecords, this returns the whole list without paging.
 */
const ownRecords = (codeField: string) => (call: Call) =>
  ok(winsOf(call.world, call.person, call.text(codeField)).map(win => prizeRecord(call, win)))

/**
 * A segment such as :family lets one handler serve several paths, and the handlers here don't read
 * its value. The list of shop items falls back to an empty one both for an unknown campaign and
 * for one without gifts.
 */
export default {
  'POST /riru-dare/mobile/subjectBurialPoint/o2o/queryRafflePrizeConfigByCode': call =>
    ok({ prizeRuleInfo: findPool(call.text('raffleCode')).prizes.map(prize => rafflePrize(call, prize)) }),
  'POST /riru-dare/mobile/subjectBurialPoint/userRaffle': call => ok(drawFrom(call, call.text('raffleCode'))),
  'POST /riru-dare/mobile/subjectBurialPoint/queryRaffleWinningRecordByRaffleCode': winningRecords,
  'POST /riru-dare/address/queryRaffleWinningRecordByRaffleCode': winningRecords,

  'POST /riru-dare/crmeb/visit/userList': call => ok(findCampaign(call.text('activityCode'))?.gifts?.map(gift => shopItem(call, gift)) ?? []),
  'POST /riru-dare/crmeb/visit/records': ownRecords('activityCode'),
  'POST /riru-dare/:family/topicPage/queryRaffleRecord': ownRecords('TopicPageCode'),

  'POST /riru-dare/crmeb/visit/exchangePrize'(call) {
    // The gift is looked up by its id alone, with no campaign code, so ids have to differ across
    // campaigns.
    const found = findGift(call.text('prizeId'))
    if (call.text('checkJob') === '1' && !employeeNumberOf(call.world, call.person)) return refuse('仅限认证员工兑换')
    return found ? ok(exchangeGift(call, found), '兑换成功') : refuse('礼品不存在')
  },

  // Shops ask with the id of their item, lists of prizes with that of the win.
  'POST /riru-dare/crmeb/visit/exchangeDetail'(call) {
    const { world, person, text } = call
    // The id is tried as a win first and as a shop item only if that fails, so the two kinds of id
    // must not overlap.
    const win = winOf(world, person, text('prizeId'))
    // The answer is a list in both cases: one record for a win, or the person's exchanges of that
    // item.
    return ok((win ? [win] : exchangesOf(world, person, text('prizeId'))).map(one => prizeRecord(call, one)))
  },

  'POST /riru-dare/crmeb/subjectBurialPoint/queryHljStaffAssignedInfoByType': () =>
    ok(['华屿物业总部', '华屿物业广州分公司', '华屿物业深圳分公司', '华屿物业佛山分公司', '禾邻科技'].map(staffAssignedName => ({ staffAssignedName }))),

  'POST /riru-dare/crmeb/visit/addAddress': saveAddress('recordId'),
  'POST /riru-dare/address/raffleRecordBindingAddress': saveAddress('raffleRecordId'),
  'POST /riru-dare/:family/topicPage/addRaffleRecordAddress': saveAddress('exchangeRecordId'),
} satisfies Handlers
