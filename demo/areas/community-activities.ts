/*
 * Shows a single fixed picnic and lets residents join or leave it. The set of participants is the
 * shared state: joining changes it, and the query derives the list, the head count and the
 * visitor's own status from it. Both routes refuse any other id.
 */
import { dateTime, daysLater, ok, photo, refuse, residentOf, slice, type Handlers } from '../core/index.ts'

// The community's own activities, which only a link leads to. There is one; every other id counts as deleted.

const picnic = {
  business_id: 8001, business_inst_id: 80011, business_type_cd: '30', pricing_plan_id: 80012, pricing_plan_name: '免费参加',
  business_name: '草坪野餐会：一家带一道拿手菜', title_img_url: photo('park', ['basket', 'sandwich']), belonging_place: '杭州市',
  details: '<p>周日下午三点，中心草坪见。野餐垫和饮料由我们准备，带上你的拿手菜和好心情就行。</p><p>如遇下雨，改在2幢架空层。</p>',
}

const published = slice('picnic published', world => dateTime(daysLater(world.now, -2)))
/**
 * A set of customer ids, so joining twice counts once and leaving without having joined changes
 * nothing.
 */
const participants = slice('picnic participants', () => new Set([20012, 20013, 20014, 20015]))

export default {
  'POST /riru-dare/ugcArticle/queryActionInfo'({ world, guest, number }) {
    if (number('business_id') !== picnic.business_id) return refuse('活动已删除', 502)
    const { nick_name: linkman, contact, head_portrait } = residentOf(world, 20011)!
    // Ids without a resident drop out here, so the head count below matches the people listed.
    const activityApplyUser = [...participants(world)].flatMap(id => residentOf(world, id) ?? []).map(one => ({
      cust_id: one.cust_id, cust_name: one.cust_name, nick_name: one.nick_name, telephone: one.contact, head_portrait: one.head_portrait || null,
    }))
    return ok({
      data: [{
        ...picnic, linkman, contact, head_portrait, create_date: published(world), activityApplyUser,
        joinPersonNum: activityApplyUser.length, userSingStatus: Number(participants(world).has(guest?.cust_id ?? 0)),
      }],
    })
  },

  'POST /riru-dare/ugcArticle/joinActivity'({ world, person, text, number }) {
    if (number('business_id') !== picnic.business_id) return refuse('活动已删除', 502)
    // Only '1' joins; any other status, even an empty one, takes the person off the list.
    participants(world)[text('status_cd') === '1' ? 'add' : 'delete'](person.cust_id)
    return ok()
  },
} satisfies Handlers
