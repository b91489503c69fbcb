/*
 * Connects the app with the partners' pages. The login routes tell the app where a partner's page
 * is and who is coming, `signedInLink` writes that person into the address as `uid`, and the page
 * routes read the `uid` back to greet the visitor and report the visit. The `order` control places
 * an order for a resident.
 */
import { control, ok, refuse, residentOf, type Call, type Handlers } from '../core/index.ts'
import { placeOrder } from '../state/orders.ts'
import { partnerPage } from '../state/partner-page.ts'
import { partnerIds, partners } from '../state/partners.ts'
import { go } from '../state/points-tasks.ts'

/** What a partner wants to know of whoever comes from the app. */
const person = ({ guest }: Call) => ({ uid: guest ? String(guest.cust_id) : null, nickname: guest ? guest.nick_name || guest.cust_name : null })

const login = (rivarIdaPostData: object) => ({ resultCode: 1000, rivarIdaPostData })

/** Signs the person in to a partner's page, which is named by its address or by the partner's own route. */
const signedInLink = (byCode: Record<string, string>) => (call: Call) => {
  // The two routes that use this number the partners differently, so each hands in its own
  // `byCode`: 2 is the shop in one and travel in the other.
  const path = call.text('path')
  // A full address is kept. A partner's route such as `/cart` with a code for the shop becomes
  // `/partner/shop/?referer=%2Fcart` under the origin.
  const link = /^https?:/.test(path) ? path : `${call.origin}/partner/${byCode[call.text('thirdPathTypeCode')]}/?referer=${encodeURIComponent(path)}`
  const { uid, nickname } = person(call)
  // The separator depends on the link, as a built one already has a query. Without a sign-in the
  // link goes out without a `uid`.
  return ok(uid ? `${link}${link.includes('?') ? '&' : '?'}uid=${uid}&nickname=${encodeURIComponent(nickname ?? '')}` : link)
}

// Also what "下单" on a partner's page calls.
control('order', { title: '在合作商城下单', fields: { who: '手机号', partner: 'shop、travel 或 home', goods: '商品' } }, ({ world, text }) => {
  const buyer = residentOf(world, text('who'))
  // No partner means the shop. An unknown one gives undefined, which leaves `goods` undefined too
  // and ends in the refusal for missing goods.
  const partner = partnerIds.find(id => id === (text('partner') || 'shop'))
  // Part of a name is enough and the first match wins; an empty text matches the first of the
  // goods.
  const goods = partner && partners[partner].goods.find(one => one.name.includes(text('goods')))
  if (!buyer) return refuse('没有这个用户')
  return goods ? ok(placeOrder(world, buyer, partner, goods)) : refuse('没有这件商品')
})

/**
 * Pairs of route and handler, one for each partner, which `Object.fromEntries` below turns into
 * entries of the exported object.
 */
const pages = partnerIds.map(id => [`GET /partner/${id}/*`, ({ world, text, origin }: Call) => {
  const visitor = residentOf(world, text('uid'))
  // Only a `uid` that belongs to a resident counts as a visit; anybody else just gets the page.
  if (visitor) go(world, visitor, 'visit', id)
  return partnerPage(id, origin, visitor?.contact)
}])

export default {
  ...Object.fromEntries(pages),

  'POST /web-common/hepinbuybuy/qryBuyBuyLogin': call =>
    login({ login_url: `${call.origin}/partner/shop/#/login?from=app`, ...person(call), referer: null }),

  'POST /web-common/mall/qryWenLvLogin': call =>
    login({ login_url: `${call.origin}/partner/travel/entry`, ...person(call), referer: '/pages/index/index' }),

  'POST /web-common/cust/queryConfigInf': ({ origin }) => ({ login_type: '1', login_url: `${origin}/partner/home/entry?from=app` }),

  'POST /web-common/rivarIdaLogin/qryRivarIdaLogin': call => login({ ...person(call), money: '0', referer: null, city: '广州' }),

  'POST /riru-dare/o2o/thirdPageLogin/queryConfigCodeList': signedInLink({ 1: 'home', 2: 'shop', 3: 'travel' }),
  'POST /riru-dare/o2o/thirdPageLogin/queryThirdPageLoginByCrmeb': signedInLink({ 1: 'shop', 2: 'travel', 3: 'home' }),
} satisfies Handlers
