/*
 * Serves the community activities: the paged list, the detail page, signing up, cancelling and a
 * person's own history. Sign-ups live in the `signUps` of their activity and stay there for good,
 * since cancelling just sets a flag on them. Checks and lists of current participants therefore go
 * through `standing`, while the history reads the raw array and shows cancelled entries with their
 * own status.
 */
import { control, day, daysLater, ok, refuse, residentOf, type Handlers } from '../core/index.ts'
import { activities, type Activity, activityOf, headcount, standing, surplusOf } from '../state/activities.ts'

/** How many items of one activity a person may have. */
const MOST_ITEMS = 2

const organiser = { linkman: '管家小禾', contact: '0571-88880000' }
const stateNames: Record<string, string> = { 1: '报名中', 2: '报名已结束', 3: '活动进行中', 4: '已结束', 5: '敬请期待' }

const signUpsOf = (activity: Activity, custId: number) => standing(activity).filter(one => one.cust_id === custId)

/** Cancelled ones too, the newest first. */
const historyOf = ({ signUps }: Activity, custId: number) => signUps.filter(one => one.cust_id === custId).reverse()

/** This service puts its words into `result`. */
const turnDown = (result: object) => ({ code: 1001, message: 'fail', result })

function mainView(activity: Activity) {
  const { business_name, title_img_url, isEnd, apply_start_date, apply_end_date } = activity
  // The event takes place on the day after sign-up closes: an end on the 10th gives the 11th,
  // 09:30 to 11:30. Starting from midday keeps the date well away from midnight, where a shift of
  // an hour could land on a neighbouring day.
  const date = day(daysLater(new Date(`${apply_end_date}T12:00`), 1))
  return {
    business_name, title_img_url1: title_img_url, status_cd: isEnd, address: '园区中心广场', contact: organiser.contact,
    _apply_start_date: apply_start_date, _apply_end_date: apply_end_date, _implement_start_date: `${date} 09:30`, _implement_end_date: `${date} 11:30`,
    down_time: `报名将于${apply_end_date} 24点截止`, show_order_count: `${headcount(activity)}人`,
    details: `<p>${business_name}等你来！带上家人，和邻居们一起度过一个热闹的上午。</p><p>请提前十分钟到场签到，儿童须由家长陪同。</p>`,
  }
}

control('activity/fill', { title: '活动名额报满', fields: { business_id: '活动编号' } }, ({ world, number }) => {
  const activity = activityOf(world, number('business_id'))
  if (!activity) return refuse('没有这个活动')
  // Setting the limit to the present headcount leaves no places over. An item nobody has joined
  // gets 0, which still is a limit, because signing up treats just negative values as unlimited.
  for (const item of activity.items) item.maxNum = headcount(activity, item)
  return ok()
})

export default {
  // `startNum` counts pages here, from 0.
  'POST /riru-dare/ugcArticle/listOldActive'({ world, person, number }) {
    // Page 2 with a size of 10 starts at 20 and ends before 30. A page past the end gives an empty
    // list.
    const [from, size] = [number('startNum') * number('pageSize'), number('pageSize')]
    const community_activity = activities(world).slice(from, from + size).map(activity => {
      const { business_id, business_name, title_img_url, isEnd, apply_start_date, apply_end_date } = activity
      return {
        business_id, business_name, title_img_url, isEnd, apply_start_date, apply_end_date, apply_users: headcount(activity),
        head_portrait: standing(activity).map(one => residentOf(world, one.cust_id)?.head_portrait ?? '').join(','),
      }
    })
    return ok({ data: { community_activity }, user_id: person.cust_id })
  },

  // It needs no sign-in: a shared link shows it too.
  'POST /riru-dare/ugcArticle/queryOldDetailList'({ world, number }) {
    const activity = activityOf(world, number('business_id'))
    if (!activity) return refuse('活动不存在')
    // There is no signed-in person to go by, so the request itself names whose sign-ups are
    // marked.
    const own = signUpsOf(activity, number('cust_id'))
    const businessRule = activity.items.map(item => {
      // The page needs this id to cancel, and it also decides `business_cust_stu`. Signing up
      // refuses a second entry for the same item, so the first match is enough.
      const order_id = own.find(one => one.pricing_plan_id === item.pricing_plan_id)?.order_id ?? null
      return { ...item, surplus: surplusOf(activity, item), business_cust_stu: order_id ? 1 : 0, order_id }
    })
    // `CannotSignUp` carries how many more items the person may take: with one sign-up it is 2 - 1
    // = 1.
    const counts = { CannotSignUp: MOST_ITEMS - own.length, enrollNum: own.length, busProjectNum: businessRule.length }
    return ok({ data: { mainList: [mainView(activity)], businessRule, ...counts } })
  },

  'POST /riru-dare/ugcArticle/activitySignUp'({ world, person: { cust_id }, number }) {
    const activity = activityOf(world, number('business_id'))
    const item = activity?.items.find(one => one.pricing_plan_id === number('pricing_plan_id'))
    // `item` is undefined for an unknown activity as well as for an unknown plan, so this one
    // check covers both, along with activities whose `isEnd` is not '1'.
    if (!item || activity?.isEnd !== '1') return turnDown({ msg: '该活动不在报名时间内' })
    if (standing(activity, item).some(one => one.cust_id === cust_id)) return turnDown({ msg: '您已报名该项目' })
    const count = number('count', 1)
    // A negative `maxNum` means no limit, so the surplus is not looked at. With 3 places left, a
    // count of 3 passes and 4 is refused.
    if (item.maxNum >= 0 && count > surplusOf(activity, item)) return turnDown({ msg: '剩余名额不足' })
    activity.signUps.push({ order_id: world.newId(), cust_id, pricing_plan_id: item.pricing_plan_id, count })
    return ok({})
  },

  'POST /riru-dare/ugcArticle/cancelSignUp'({ world, person, number }) {
    const activity = activityOf(world, number('business_id'))
    // The search is confined to the caller's own sign-ups, so another person's order number finds
    // nothing.
    const signUp = activity && signUpsOf(activity, person.cust_id).find(one => one.order_id === number('order_id'))
    if (!signUp) return turnDown({ result_msg: '没有找到您的报名' })
    // The entry must stay in the array: the person's activity list reads this flag and shows
    // status 70 instead of 40.
    signUp.cancelled = true
    return ok({})
  },

  'POST /riru-dare/ugcArticle/cust/myActivityList': ({ world, person }) => ok({
    data: {
      myActivity: activities(world).flatMap(activity => historyOf(activity, person.cust_id).map(({ cancelled }) => ({
        business_id: activity.business_id, business_title: activity.business_name, title_img_url: activity.title_img_url, ...organiser,
        apply_count: headcount(activity), status_oo: cancelled ? 70 : 40, apply_status_name: stateNames[activity.isEnd],
      }))),
    },
  }),

  'POST /web-odm/mobile/communityActivityDetail/queryDetailList': () => ({ dataList: [] }),
} satisfies Handlers
