import { daysLater, productPicture, slice, type Resident, type World } from '../core/index.ts'
import { giveCoupon, type CouponOffer } from './coupons.ts'
import { earnPoints } from './points.ts'

// What people have won or exchanged, in whatever campaign. Every list of records shows these, each in its own shape.

/** What can be won. */
export type Prize = {
  name: string
  /** A path from the server's root. */
  image: string
  /** The campaign's own id for it. */
  key?: string
} & (
  | { kind: 'goods', worth?: number } // comes by post; with a worth in fen, it is fetched in the shop
  | { kind: 'card' } // a code for somebody else's service
  | { kind: 'coupon', coupon: CouponOffer, inPack?: true } // in a pack: the page has yet to claim it
  | { kind: 'points', points: number }
)

export interface Campaign {
  /** The code by which its records are asked for. */
  code: string
  name: string
}

export interface Address {
  name: string
  phone: string
  address: string
  /** Null until a form that asks for it has sent one. */
  company: string | null
}

export type Win = Prize & {
  /** Requests call it `id`, `recordId`, `prizeId` or `prizeCode`. */
  id: number
  cust_id: number
  campaign: Campaign
  time: Date
  /** Until when it can be claimed. */
  endTime: Date
  address: Address | null
  /** A card's code; '' for the other kinds. */
  cardCode: string
}

const wins = slice<Win[]>('won prizes', () => [])

/** The festival page shares its code with the lantern festival; its lottery is a campaign by itself. */
export const festivalLottery: Campaign = { code: 'FESTIVAL_RAFFLE', name: '禾邻生活节' }

const seeds: [Prize, Campaign][] = [
  [{ kind: 'goods', name: '白瓷茶壶', image: productPicture('teapot') }, festivalLottery],
  [{ kind: 'coupon', name: '生鲜果蔬券', image: productPicture('admission-tickets'), coupon: { name: '生鲜果蔬券', amount: 500 } }, festivalLottery],
  [{ kind: 'card', name: '视频会员月卡', image: productPicture('television') }, { code: 'summerNight', name: '夏夜游园会' }],
]

/** What the owner had won before the demo began. No campaign counts these. */
const earlier = slice('earlier prizes', world => seeds.map(([prize, campaign], at): Win => ({
  ...prize, id: 6501 + at, cust_id: 20001, campaign, time: daysLater(world.now, -1 - at * 4), endTime: daysLater(world.now, 20),
  address: null, cardCode: prize.kind === 'card' ? `HL-${6501 + at}-8826` : '',
})))

/** Records the win and hands over what needs no address: points go to the balance, a coupon among the person's coupons. */
export function winPrize(world: World, person: Resident, { code, name }: Campaign, prize: Prize) {
  const id = world.newId()
  const win: Win = {
    ...prize, id, cust_id: person.cust_id, campaign: { code, name }, time: world.now, endTime: daysLater(world.now, 30),
    address: null, cardCode: prize.kind === 'card' ? `HL-${id}-8826` : '',
  }
  if (prize.kind === 'points') earnPoints(world, person, prize.points, name)
  if (prize.kind === 'coupon' && !prize.inPack) giveCoupon(world, person, prize.coupon)
  wins(world).unshift(win)
  return win
}

/** The newest first; of one campaign, or of all. */
export const winsOf = (world: World, person: Resident, campaignCode?: string) =>
  wins(world).filter(one => one.cust_id === person.cust_id && (!campaignCode || one.campaign.code === campaignCode))

/** The same with those of earlier campaigns. */
export const allWinsOf = (world: World, person: Resident) => [...wins(world), ...earlier(world)].filter(one => one.cust_id === person.cust_id)

/** One of the person's own wins. The id may come as number or text. */
export const winOf = (world: World, person: Resident, id: unknown) => allWinsOf(world, person).find(one => String(one.id) === String(id))

/** Says where a win is to be sent. Returns false where the person has no such win. */
export function setPrizeAddress(world: World, person: Resident, id: unknown, to: Omit<Address, 'company'> & { company?: string }) {
  const win = winOf(world, person, id)
  if (win) win.address = { name: to.name, phone: to.phone, address: to.address, company: to.company || null }
  return win !== undefined
}
