/*
 * Signs residents in by day and draws calendars of the days signed. The app's own calendar spans
 * seven days, from two days ago to four days ahead; the campaign one takes its range from the
 * request and finds the resident by phone number. Both build their days with `calendar` and differ
 * in how dates are written.
 */
import { control, day, DAY, daysLater, type Handlers, ok, okData, refuse, type Resident, residentOf, stop, type World } from '../core/index.ts'
import { SIGN_IN_POINTS, signedDaysOf, signIn } from '../state/sign-ins.ts'

control('sign-in', { title: '补一次每日签到', fields: { who: '手机号', day: '日期，如 2023-11-18' } }, ({ world, text }) => {
  const person = residentOf(world, text('who'))
  if (!person) return stop(refuse('没有这个用户'), 400)
  // An empty day is passed as undefined, which leaves the choice of day to `signIn`.
  return signIn(world, person, text('day') || undefined) ? ok() : refuse('这一天已签到')
})

const MOST_DAYS = 62

/** Each endpoint writes month and day in its own way: "03-05", "3.5". */
const calendar = (world: World, person: Resident, first: Date, length: number, between: '-' | '.') => Array.from({ length }, (_, at) => {
  const date = daysLater(first, at)
  const isSign = signedDaysOf(world, person).includes(day(date))
  // Days are compared as text, which works because year, month and day are padded and in that
  // order. Today is not missed yet, so it still shows the points it can earn, as coming days do.
  const missed = !isSign && day(date) < day(world.now)
  const written = between === '-' ? day(date).slice(5) : `${date.getMonth() + 1}.${date.getDate()}`
  return { date: written, isSign, value: missed ? 0 : SIGN_IN_POINTS }
})

export default {
  'POST /riru-dare/crmeb/visit/sign': ({ world, person }) => (signIn(world, person) ? okData() : refuse('今天已经签到了')),

  'POST /riru-dare/crmeb/visit/searchDetail': ({ world, person, now }) =>
    okData({ value: person.points, days: signedDaysOf(world, person).length, dailySignVos: calendar(world, person, daysLater(now, -2), 7, '-') }),

  // This server asks for no token. `days` ignores the dates, as every campaign here does.
  'POST /crmeb-admin/api/admin/userSign/detailByTime'({ world, text }) {
    const person = residentOf(world, text('userPhone'))
    if (!person) return refuse('没有这个用户')
    // Noon keeps each date clear of midnight, where a clock change could push it into a
    // neighbouring day.
    const [first, last] = [text('startTime'), text('endTime')].map(one => new Date(`${one}T12:00`))
    // Both ends count: the 1st to the 3rd gives 2 + 1 = 3 days. Rounding absorbs an hour lost or
    // gained by a clock change. A reversed range or an unreadable date ends in an empty calendar.
    const length = Math.min(MOST_DAYS, Math.round((+last - +first) / DAY) + 1)
    return okData({ days: signedDaysOf(world, person).length, dailySignVos: calendar(world, person, first, length, '.') })
  },
} satisfies Handlers
