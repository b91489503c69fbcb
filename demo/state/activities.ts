/*
 * Seeds the activities of a world and counts who takes part in them. Compact tuples, some written
 * out and some generated, are expanded into full records when a world first asks for them. Their
 * dates are taken from the world's clock at that moment and stay put when the clock moves on.
 * Places left are worked out from the sign-ups at each call, so no counter has to be kept in step.
 */
import { day, daysLater, photo, slice, type World } from '../core/index.ts'

// The activities of the older activity service, the same in every estate.

/** What one signs up for. */
export interface Item {
  pricing_plan_id: number
  pricing_plan_name: string
  market_price: string
  /** The most people of one sign-up. */
  oneMaxNum: number
  /** All its places; -1 for no limit. */
  maxNum: number
}

export interface SignUp {
  order_id: number
  cust_id: number
  pricing_plan_id: number
  count: number
  /**
   * A sign-up marked so may stay in the list; it no longer takes up places.
   */
  cancelled?: boolean
}

export interface Activity {
  business_id: number
  business_name: string
  title_img_url: string
  /** "1" open for sign-up, "2" sign-up over, "3" running, "4" over, "5" announced. */
  isEnd: string
  apply_start_date: string
  apply_end_date: string
  items: Item[]
  signUps: SignUp[]
}

const cover = (...[setting, motif]: Parameters<typeof photo>) => photo(setting, motif, [690, 324])

/**
 * The applicants are `cust_id`s, and each becomes one sign-up for one person.
 */
type ItemSeed = [name: string, price: string, places: number, applicants: number[]]
/**
 * `daysLeft` runs to the end of sign-up, negative once that is past. `isEnd` is not derived from
 * it, so the two have to be kept in agreement by hand.
 */
type Seed = [name: string, picture: string, isEnd: string, daysLeft: number, ...ItemSeed[]]

const current: Seed[] = [
  ['周末亲子风筝节', cover('park', ['kite', 'teddy-bear']), '1', 2, ['风筝材料包', '20', 30, [20011, 20012, 20013]]],
  [
    '邻里包饺子大赛', cover('room', ['dumpling', 'cooking']), '1', 0,
    ['亲子组', '9.9', 5, [20013, 20014]], ['长者组', '0', 2, [20015, 20016]], ['试吃评委', '0', -1, [20017, 20001]],
  ],
  ['露天电影之夜', cover('night', ['movie-camera', 'popcorn']), '5', 12, ['观影席', '0', -1, []]],
  ['园区羽毛球联赛', cover('park', ['badminton', 'trophy']), '3', -3, ['单打', '10', 16, [20002]], ['双打', '10', 16, [20012]]],
  ['阳台园艺课', cover('estate', ['potted-plant', 'tulip']), '2', -1, ['园艺课', '15', 12, [20011]]],
  ['跳蚤市场', cover('estate', ['bicycle', 'books']), '4', -20, ['摊位', '0', 20, [20011, 20014, 20015, 20017]]],
]

const series = [
  ['邻里读书会', cover('room', ['books', 'hot-beverage'])], ['周末晨跑', cover('park', ['running-shoe', 'sun'])],
  ['便民服务日', cover('estate', ['scissors', 'wrench'])],
]

/**
 * Goes back a week at a time through the three series: index 0 is issue 12, ended 27 days ago, and
 * index 35 is issue 1, ended 272 days ago.
 */
const past = Array.from({ length: 36 }, (_, at): Seed => {
  const [name, picture] = series[at % 3]
  return [`${name} 第${12 - Math.floor(at / 3)}期`, picture, '4', -27 - at * 7, [name, '0', 20, [20011, 20013, 20015, 20016].slice(at % 3)]]
})

export const activities = slice('activities', (world): Activity[] =>
  [...current, ...past].map(([business_name, title_img_url, isEnd, daysLeft, ...items], at) => {
    // Ids follow the position, so a seed inserted in the middle renumbers those after it.
    const business_id = 7001 + at
    // The first item of activity 7002 is 70021, and customer 20013's order for it is 7002113.
    // Applicants for one item must therefore differ in their last two digits.
    const idOf = (place: number) => business_id * 10 + place + 1
    return {
      business_id, business_name, title_img_url, isEnd,
      apply_start_date: day(daysLater(world.now, daysLeft - 7)), apply_end_date: day(daysLater(world.now, daysLeft)),
      items: items.map(([pricing_plan_name, market_price, maxNum], place) =>
        ({ pricing_plan_id: idOf(place), pricing_plan_name, market_price, oneMaxNum: 3, maxNum })),
      signUps: items.flatMap(([, , , applicants], place) =>
        applicants.map(cust_id => ({ order_id: idOf(place) * 100 + cust_id % 100, cust_id, pricing_plan_id: idOf(place), count: 1 }))),
    }
  }))

export const activityOf = (world: World, id: number) => activities(world).find(one => one.business_id === id)

/** The sign-ups that stand: all of an activity, or those for one of its items. */
export const standing = ({ signUps }: Activity, item?: Item) =>
  signUps.filter(one => !one.cancelled && (!item || one.pricing_plan_id === item.pricing_plan_id))

/**
 * Adds up people, not sign-ups, as one sign-up can stand for several.
 */
export const headcount = (activity: Activity, item?: Item) => standing(activity, item).reduce((sum, one) => sum + one.count, 0)

/** The places left; -1 for no limit. */
export const surplusOf = (activity: Activity, item: Item) => (item.maxNum < 0 ? -1 : item.maxNum - headcount(activity, item))
