import { randomBytes } from 'node:crypto'
import {
  addResident, Answer, checkSmsCode, refuseMsg, residentOf, residentReply, residents, slice, stop, type Handlers, type World,
} from '../core/index.ts'
import { carrierSdk } from '../state/carrier-sdk.ts'

// WeChat, Apple and the carrier. Their stand-ins vouch for somebody with "demo:" and a phone number.

type Provider = 'wechat' | 'apple'

/** Which resident a provider's account belongs to. The seeded people have both accounts under their own numbers. */
const bound = slice('bound accounts', world => new Map<string, number>(
  residents(world).filter(one => one.newCust !== '1').flatMap(one => ['wechat', 'apple'].map(name => [`${name}:${one.contact}`, one.cust_id] as const)),
))

/** Accounts that wait for a phone number, by the reference that the app was given. */
const waiting = slice('accounts to bind', () => new Map<string, string>())

function vouchedFor(credential: string) {
  const holder = /^demo:(\d+)$/.exec(credential)?.[1]
  if (!holder) throw stop(refuseMsg('授权已失效，请重试'))
  return holder
}

function signInBy(world: World, provider: Provider, credential: string) {
  const account = `${provider}:${vouchedFor(credential)}`
  const person = residentOf(world, bound(world).get(account))
  if (person) return residentReply(world, person)
  // With signs that a careless query would spoil.
  const sign = `${randomBytes(8).toString('hex')}+/==`
  waiting(world).set(`${provider}:${sign}`, account)
  return { ...refuseMsg('请绑定手机号', '11101'), [`${provider}Sign`]: sign }
}

const sdkScript = () => new Answer(carrierSdk, { headers: { 'content-type': 'text/javascript; charset=utf-8' } })

export default {
  'POST /web-common/common/cust/loginByWechat': ({ world, text }) => signInBy(world, 'wechat', text('code')),
  'POST /web-common/common/cust/loginByApple': ({ world, text }) => signInBy(world, 'apple', text('identityToken')),

  'POST /web-common/common/cust/loginBinding'({ world, text }) {
    const phone = text('phoneNumber')
    const account = waiting(world).get(text('appleSign') ? `apple:${text('appleSign')}` : `wechat:${text('wechatSign')}`)
    if (!account) return refuseMsg('授权已失效，请重试')
    if (!checkSmsCode(world, phone, 'login', text('authCode'))) return refuseMsg('验证码错误或已失效')
    const person = residentOf(world, phone) ?? addResident(world, phone)
    bound(world).set(account, person.cust_id)
    return residentReply(world, person)
  },

  'POST /web-common/common/cust/loginByTelecomCloud'({ world, text }) {
    const phone = vouchedFor(text('telecomToken'))
    const person = residentOf(world, phone)
    return { ...residentReply(world, person ?? addResident(world, phone)), exist: person ? 'Y' : 'N' }
  },

  'GET /hybrid/html/tyy/js/sdk.js': sdkScript,
  'GET /tq-vaziv/hybrid/html/tyy/js/sdk.js': sdkScript,
} satisfies Handlers
