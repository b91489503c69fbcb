/*
 * Answers the requests that campaigns share by finding the campaign and player of each call and
 * passing the work to the campaign state. The operations table is expanded into paths with and
 * without a family segment, and handlers for coupons, configuration and game chances are added
 * beside it. Two controls change a player's balances or disturb the next campaign request.
 */
import { control, makeTrouble, ok, refuse, residentOf, stop, type Handler, type Handlers } from '../core/index.ts'
import { drawFrom } from '../state/campaign-prizes.ts'
import { productModules } from '../state/campaign-products.ts'
import {
  advanceTask, campaigns, countOrders, findCampaign, helpFriend, playerOf, playing, shareCodeOf, spendChance, taskRows,
} from '../state/campaigns.ts'
import { couponsOf, giveCoupon, hasCoupon } from '../state/coupons.ts'

// What all campaigns answer alike, from their records. Each campaign has a file of its own beside this one; a path that
// it spells out there with its date goes before the shared handler of that operation.

control('campaign/chances', { title: '增加活动机会或活动积分', fields: { who: '手机号', code: '活动编码（留空为全部）', chances: '机会', points: '活动积分' } },
  ({ world, text, number }) => {
    const person = residentOf(world, text('who'))
    if (!person) return stop(refuse('没有这个用户'), 400)
    // An empty code selects every campaign, so the person's balance changes in each of them.
    for (const record of campaigns.filter(one => !text('code') || one.code === text('code'))) {
      const player = playerOf(world, person, record)
      // The number is added to the balance, not set, and may be negative. The floor is zero: 2
      // chances with -5 leave 0.
      player.chances = Math.max(0, player.chances + number('chances'))
      player.points = Math.max(0, player.points + number('points'))
    }
    return ok()
  })

/**
 * The pattern is not anchored. Folder names must stand between slashes, while the last three words
 * match anywhere in a path, so one ending in userRaffle is caught under any folder.
 */
const campaignPaths = /\/(topicPage|activityThematic|raffle|subject|giftPackage|custRaffle\w+|lanternRiddles|customerTeam)\/|Raffle|exchangePrize|addAddress/

control('campaign/trouble', { title: '拒绝或延迟下一次活动请求', fields: { message: '拒绝的理由', delay: '延迟（毫秒）' } }, ({ world, text, number }) => {
  // Without a message there is no reply to put in place, so only the delay is passed on.
  const reply = text('message') ? refuse(text('message')) : undefined
  makeTrouble(world, { path: campaignPaths, delay: number('delay'), status: 0, reply, times: 1 })
  return ok()
})

const shareCode: Handler = ({ person }) => ok(shareCodeOf(person))

const help: Handler = call => {
  // helpFriend returns the reason for a refusal, or something falsy on success, so its result is
  // tested and then used as the message.
  const refusal = helpFriend(call.world, call.person, playing(call).record, call.text('shareCode'))
  return refusal ? refuse(refusal) : ok(1)
}

const completeTask: Handler = call => {
  const { record, player } = playing(call)
  // Only tasks marked as visits can be reported by a page. Naming a task of another sort is
  // answered as if it did not exist, so order tasks cannot be completed by request.
  const task = record.tasks?.find(one => one.by === 'visit' && one.taskCode === call.text('taskCode'))
  if (!task) return refuse('任务不存在')
  advanceTask(player, task)
  return ok()
}

/**
 * Keys are the last segment of a path. Several names may share a handler, since pages use
 * different names for the same operation.
 */
const operations: Record<string, Handler> = {
  queryShareCode: shareCode,
  shareCodeForLink: shareCode,
  invitationFriends: help,
  userSharing: help,
  userHelpFriend: help,
  completeTask,
  completeViewingPageTask: completeTask,
  recordUserOperation: () => ok(),
  userRaffle: call => ok(drawFrom(call, playing(call).record.code)),

  queryTopicPageTaskInfo(call) {
    const { record, player } = playing(call)
    return ok(taskRows(player, record.tasks))
  },
  queryRaffleCountByUser(call) {
    const { record, player } = playing(call)
    return ok({ raffleCount: player.chances, taskInfoList: taskRows(player, record.tasks) })
  },
  queryOrderTaskResult: call => ok(countOrders(call.world, call.person, playing(call).record)),
}

/**
 * Each operation is registered twice: completeTask answers at /riru-dare/topicPage/completeTask
 * and also with any one segment, such as a date, before topicPage.
 */
const inEveryFamily = Object.entries(operations).flatMap(([name, handler]) =>
  [[`POST /riru-dare/topicPage/${name}`, handler], [`POST /riru-dare/:family/topicPage/${name}`, handler]])

/**
 * A function and not a constant, so campaigns registered after this module has loaded are
 * included.
 */
const subjectCoupons = () => campaigns.flatMap(one => one.coupons ?? [])
/**
 * Claiming, checking and listing must all build the key here, because it is how an owned coupon is
 * traced to its offer.
 */
const couponKey = (id: number | string) => `subject/${id}`

export default {
  ...Object.fromEntries(inEveryFamily),

  // Some pages use another one's code, so every code has a configuration.
  'POST /riru-dare/crmeb/activityThematic/queryActivityThematicConfig': () => ok({
    activitySubjectConfigId: 7,
    subjectModuleConfigList: [{ isShow: 1, raffleConfigId: 18 }, { isShow: 1, raffleConfigId: null }],
    subjectModuleConfigVO: { type2: 72, type3: 73 },
  }),

  'POST /riru-dare/crmeb/activityThematic/queryCommodityWaterfallArea': ({ origin, text }) =>
    ok(productModules(origin, findCampaign(text('activitySubjectConfigCode'))?.areas)),

  'POST /riru-dare/mobile/subject/coupon/receiveCouponStatusForSubjectActivity'({ world, guest }) {
    // Without a guest the key list is empty, so the answer is an empty list and not a refusal.
    const keys = guest ? couponsOf(world, guest).map(coupon => coupon.key) : []
    return ok(subjectCoupons().filter(({ id }) => keys.includes(couponKey(id))).map(({ id }) => ({ couponId: id })))
  },

  'POST /riru-dare/mobile/subject/coupon/receiveCouponForSubjectActivity'({ world, person, text }) {
    // Offers may have numeric ids while the request holds text, hence the conversion. If two
    // campaigns share an id, the first one registered is used.
    const offer = subjectCoupons().find(({ id }) => String(id) === text('couponId'))
    if (!offer) return refuse('优惠券不存在')
    if (hasCoupon(world, person, couponKey(offer.id))) return refuse('重复领取')
    // The offer's amount, threshold and partner are carried over by the spread, and the key added
    // to them makes the next request for it a repeat.
    giveCoupon(world, person, { ...offer, key: couponKey(offer.id) })
    return ok()
  },

  'POST /riru-dare/custRaffleCount/placeOrderRaffleCount'(call) {
    if (!call.guest) return ok(0)
    const { record, player } = playing(call)
    // Orders are counted before the chances are read, so turns they earn are already in the
    // answer.
    countOrders(call.world, call.person, record)
    return ok(player.chances)
  },

  // A campaign has one game at most: its chances and points are the campaign's.
  'POST /riru-dare/custRaffleCount/refreshCustRaffleCount': call => ok({ raffleCount: playing(call).player.chances }),
  'POST /riru-dare/custRaffleGameIntegral/queryCustRaffleGameIntegral': call => ok({ gameIntegralCount: playing(call).player.points }),

  'POST /riru-dare/custRaffleCount/consumeGameCount'(call) {
    const { player } = playing(call)
    // spendChance both tests and takes the chance, so it must run once per game and before a key
    // is made.
    if (!spendChance(player)) return refuse('今日机会已用完')
    const custGameCountKey = `GAME${call.world.newId()}`
    // The player keeps the same key that the page receives, which ties a game in progress to the
    // chance spent on it.
    player.gameKeys.push(custGameCountKey)
    return ok({ raffleCount: player.chances, custGameCountKey })
  },
} satisfies Handlers
