import { day, daysLater, photo, slice } from '../core/index.ts'

// The activities of the older activity service, the same in every estate.

export interface Activity {
  business_id: number
  business_name: string
  title_img_url: string
  /** "1" open for sign-up, "2" sign-up over, "3" running, "4" over, "5" announced. */
  isEnd: string
  apply_start_date: string
  apply_end_date: string
  /** The `cust_id` of everybody who has signed up. */
  applicants: number[]
}

const cover = (...[setting, motif]: Parameters<typeof photo>) => photo(setting, motif, [690, 324])

const seeds: [name: string, picture: string, isEnd: string, daysLeft: number, applicants: number[]][] = [
  ['周末亲子风筝节', cover('park', ['kite', 'teddy-bear']), '1', 2, [20011, 20012, 20013]],
  ['邻里包饺子大赛', cover('room', ['dumpling', 'cooking']), '1', 0, [20013, 20014, 20015, 20016, 20017]],
  ['露天电影之夜', cover('night', ['movie-camera', 'popcorn']), '5', 12, []],
  ['园区羽毛球联赛', cover('park', ['badminton', 'trophy']), '3', -3, [20002, 20012]],
  ['阳台园艺课', cover('estate', ['potted-plant', 'tulip']), '2', -1, [20011]],
  ['跳蚤市场', cover('estate', ['bicycle', 'books']), '4', -20, [20011, 20014, 20015, 20017]],
]

export const activities = slice('activities', (world): Activity[] =>
  seeds.map(([business_name, title_img_url, isEnd, daysLeft, applicants], at) => ({
    business_id: 7001 + at, business_name, title_img_url, isEnd, applicants: [...applicants],
    apply_start_date: day(daysLater(world.now, daysLeft - 7)), apply_end_date: day(daysLater(world.now, daysLeft)),
  })))
