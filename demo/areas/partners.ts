import { ok, type Call, type Handlers } from '../core/index.ts'
import { apps, partnerPage } from '../state/partner-page.ts'

/** What a partner wants to know of whoever comes from the app. */
const person = ({ guest }: Call) => ({ uid: guest ? String(guest.cust_id) : null, nickname: guest ? guest.nick_name || guest.cust_name : null })

const login = (rivarIdaPostData: object) => ({ resultCode: 1000, rivarIdaPostData })

/** Signs the person in to a partner's page, which is named by its address or by the partner's own route. */
const signedInLink = (partners: Record<string, string>) => (call: Call) => {
  const path = call.text('path')
  const link = /^https?:/.test(path) ? path : `${call.origin}/partner/${partners[call.text('thirdPathTypeCode')]}/?referer=${encodeURIComponent(path)}`
  const { uid, nickname } = person(call)
  return ok(uid ? `${link}${link.includes('?') ? '&' : '?'}uid=${uid}&nickname=${encodeURIComponent(nickname ?? '')}` : link)
}

const pages = Object.keys(apps).map(id => [`GET /partner/${id}/*`, ({ origin }: Call) => partnerPage(id, origin)])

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
