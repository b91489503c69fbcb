import { day, daysLater, draw, productPicture, refuse, slice, stop, type Call, type Resident, type World } from '../core/index.ts'
import { partnerLink } from './campaign-products.ts'
import { campaigns, playerOf, spendChance, type CampaignRecord } from './campaigns.ts'
import { partners, type Partner } from './partners.ts'
import { winPrize, winsOf, type Prize, type Win } from './prizes.ts'

// What campaigns give away: by a draw from a pool, or in exchange at a shop.

/** "none" is a blank, "again" one more draw. */
export type PoolPrize = Prize | { kind: 'none' | 'again', name: string, image: string }

export interface Pool {
  prizes: PoolPrize[]
  /** Takes the price of a draw, or returns the refusal. Without it a draw costs one of the campaign's chances. */
  pay?(call: Call): string | undefined
}

export type ShopGift = Prize & {
  /** No two campaigns share one. */
  id: number
  stock: number
  /** In the campaign's own points. */
  price?: number
  /** For a card that is redeemed on a web page instead of with a code: a path from the server's root. */
  link?: string
}

const honouredBy = (prize: PoolPrize) => (prize.kind === 'coupon' && prize.coupon.partner) || 'shop'

// Pools.

const poolTypes = { points: 1, coupon: 2, goods: 3, card: 3, none: 6, again: 7 }

const ticket = productPicture('admission-tickets')

/** Both amounts in yuan. */
export const couponPrize = (name: string, partner: Partner, worth: number, threshold: number): Prize =>
  ({ kind: 'coupon', name, image: ticket, coupon: { name, partner, amount: worth * 100, threshold: threshold * 100 } })

export function findPool(raffleCode: string) {
  const record = campaigns.find(one => one.pools && Object.hasOwn(one.pools, raffleCode))
  if (!record) throw stop(refuse('抽奖活动不存在'))
  return { record, ...record.pools![raffleCode] }
}

/** A prize as pools, draws and winning records describe it. Its name tells it from the others of its pool. */
export function rafflePrize({ origin, now }: Call, prize: PoolPrize) {
  const coupon = prize.kind === 'coupon' ? prize.coupon : undefined
  const worth = prize.kind === 'goods' ? prize.worth : undefined
  return {
    uuid: Buffer.from(prize.name).toString('hex'),
    prizeName: prize.name,
    prizeType: poolTypes[prize.kind],
    image: origin + prize.image,
    source: partners[honouredBy(prize)].source,
    link: partnerLink(origin, honouredBy(prize), prize.name),
    integral: prize.kind === 'points' ? prize.points : null,
    tips: worth ? '商品' : prize.kind === 'goods' ? `恭喜获得${prize.name}` : coupon ? String(coupon.amount / 100) : null,
    amount: coupon?.amount ?? worth ?? null,
    couponThreshold: coupon ? coupon.threshold ?? 0 : null,
    startTime: day(now),
    endTime: day(daysLater(now, coupon?.days ?? 30)),
  }
}

const isWon = (prize: PoolPrize): prize is Prize => prize.kind !== 'none' && prize.kind !== 'again'

/** Charges a draw, draws, and books the win under the raffle code. Gives the `result` of the reply; a refusal ends the request. */
export function drawFrom(call: Call, raffleCode: string) {
  const { world, person } = call
  const { record, prizes, pay } = findPool(raffleCode)
  const player = playerOf(world, person, record)
  const refusal = pay ? pay(call) : !spendChance(player) && '抽奖次数不足'
  if (refusal) throw stop(refuse(refusal))
  const prize = draw(world, prizes, one => one.name)
  const win = isWon(prize) ? winPrize(world, person, { code: raffleCode, name: record.name }, prize) : undefined
  return { ...rafflePrize(call, prize), raffleRecordId: win?.id ?? null, raffleCount: player.chances }
}

const addressOf = ({ address }: Win) => address ?? { name: null, phone: null, address: null, company: null }

export const winningRecord = (call: Call, win: Win) =>
  ({ id: win.id, prizeType: poolTypes[win.kind], prizeRuleInfo: [rafflePrize(call, win)], ...addressOf(win) })

// Shops. They number the kinds of prizes in their own way.

const shopTypes = { coupon: 1, goods: 2, card: 3, points: 4 }

const taken = slice('gifts taken', () => new Map<number, number>())
const stockOf = (world: World, gift: ShopGift) => gift.stock - (taken(world).get(gift.id) ?? 0)

export function findGift(id: unknown) {
  for (const record of campaigns) {
    const gift = record.gifts?.find(one => String(one.id) === String(id))
    if (gift) return { record, gift }
  }
  return undefined
}

export const exchangesOf = (world: World, person: Resident, giftId: unknown) => winsOf(world, person).filter(win => win.key === `gift/${giftId}`)

/** A win as shops and the later campaigns describe it. */
export function prizeRecord({ origin }: Call, win: Win) {
  const link = findGift(win.key?.replace('gift/', ''))?.gift.link
  return {
    id: win.id,
    prizeName: win.name,
    prizeType: shopTypes[win.kind],
    imgUrl: origin + win.image,
    exchangeType: link ? 1 : 0,
    exchangeCode: link ? origin + link : win.cardCode || null,
    source: partners[honouredBy(win)].source,
    jumpUrl: win.kind === 'coupon' ? partnerLink(origin, honouredBy(win), win.name) : null,
    ...addressOf(win),
  }
}

export function shopItem(call: Call, gift: ShopGift) {
  const { world, guest, origin } = call
  const recordList = guest ? exchangesOf(world, guest, gift.id).map(win => prizeRecord(call, win)) : []
  const surplusNumber = stockOf(world, gift)
  return {
    id: gift.id, name: gift.name, prizeName: gift.name, imgUrl: origin + gift.image, prizeType: shopTypes[gift.kind],
    exchangeType: gift.link ? 1 : 0, exchangePrice: gift.price ?? 0, exchangeCount: 1, changedCount: recordList.length,
    surplusNumber, prizeStatus: recordList.length ? 1 : surplusNumber ? 0 : 2, recordList,
  }
}

/** One piece for each person. Gives the `result` of the reply; a refusal ends the request. */
export function exchangeGift(call: Call, { record, gift }: { record: CampaignRecord, gift: ShopGift }) {
  const { world, person } = call
  const player = playerOf(world, person, record)
  const { price = 0 } = gift
  if (exchangesOf(world, person, gift.id).length) throw stop(refuse('您已兑换过该礼品'))
  if (stockOf(world, gift) < 1) throw stop(refuse('该礼品已售罄'))
  if (player.points < price) throw stop(refuse('积分不足'))
  player.points -= price
  taken(world).set(gift.id, (taken(world).get(gift.id) ?? 0) + 1)
  return prizeRecord(call, winPrize(world, person, record, { ...gift, key: `gift/${gift.id}` }))
}
