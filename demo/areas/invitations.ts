/*
 * Lets a newcomer name the neighbour who invited them and rewards both sides: the inviter earns
 * points, the newcomer gets a small bag of coupons. The `inviters` map is the shared state:
 * entering a code writes it, while the newcomer query and the inviter's list of friends read it. A
 * newcomer has at most one inviter, because an entry in the map rules out a second code.
 */
import { ok, refuse, residentOf, residents, slice, type Handlers, type Resident, type World } from '../core/index.ts'
import { giftCouponRecord, giveCoupon, hasCoupon, type CouponOffer } from '../state/coupons.ts'
import { earnPoints } from '../state/points.ts'
import { rule, ruleText } from '../state/rules.ts'

/** What an inviter gets for each friend, in 禾豆. */
const REWARD = 20

rule('invation_cust', ruleText({
  怎样邀请: ['把邀请码、链接或二维码分享给好友。', `好友注册后，在“邀请好友”中填写您的邀请码，您就能得到${REWARD}禾豆。`],
  礼包说明: ['仅限新用户领取，每人一次。', '优惠券发至“我的优惠券”，30天内有效。'],
}))

const bag: CouponOffer[] = [{ name: '好友专享券', amount: 1000, threshold: 5000 }, { name: '到家体验券', amount: 1500, partner: 'home' }]

/** By newcomer, who has invited them. */
const inviters = slice('inviters', () => new Map([[20011, 20001], [20012, 20001]]))

/**
 * The code is computed from the id and stored nowhere: 20001 gives HL0001, 20011 gives HL0011.
 */
const codeOf = ({ cust_id }: Resident) => `HL${String(cust_id - 20_000).padStart(4, '0')}`
const isNew = (person: Resident) => person.newCust !== '2'
const mayEnterCode = (world: World, person: Resident) => isNew(person) && !inviters(world).has(person.cust_id)

export default {
  // `flag` is "2" once the home tab has claimed the welcome pack. A friend's code may still be entered after that.
  'POST /riru-dare/invationCodeCust/qryNewCustFlag'({ world, text }) {
    const person = residentOf(world, text('custPhone'))
    if (!person) return ok({ flag: '2', newCust: '' })
    return ok({ flag: hasCoupon(world, person, 'welcome') ? '2' : person.newCust, newCust: mayEnterCode(world, person) ? '1' : '' })
  },

  'POST /riru-dare/invationCode/queryInvationCodeInfo': ({ world, person }) => ok({
    invationCode: codeOf(person),
    invationCouponBagList: [],
    invationCodeCustList: residents(world).filter(one => inviters(world).get(one.cust_id) === person.cust_id)
      .map(one => ({ invatedCustName: one.cust_name || '新邻居', invatedCustPhone: one.contact })),
  }),

  'POST /riru-dare/invationCodeCust/newCustFillInInvationCode'({ world, person, text }) {
    // The input is put in upper case first, so hl0001 finds HL0001. An unknown code is reported
    // only after the person's own right to enter one has been checked.
    const friend = residents(world).find(one => codeOf(one) === text('invationCode').toUpperCase())
    if (!mayEnterCode(world, person)) return refuse(isNew(person) ? '您已填写过邀请码' : '仅限新用户填写邀请码')
    if (!friend) return refuse('邀请码不存在')
    if (friend === person) return refuse('不能填写自己的邀请码')
    // This entry is what makes `mayEnterCode` turn down a repeated request, so the reward and the
    // coupons are given once.
    inviters(world).set(person.cust_id, friend.cust_id)
    earnPoints(world, friend, REWARD, '邀请好友')
    return ok(bag.map(offer => giftCouponRecord(giveCoupon(world, person, offer))))
  },
} satisfies Handlers
