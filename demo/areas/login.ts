/*
 * Signs residents in and out, by text-message code or password, and lets them reset the password.
 * A code is requested first and checked later under the same phone number and purpose, so the two
 * steps must agree on both. The profile query returns the signed-in person's own fields.
 */
import {
  addResident, checkSmsCode, okMsg, ok, passwordFits, refuse, refuseMsg, residentReply, residents, setPassword,
  signOut, smsCode, type Handlers, type World,
} from '../core/index.ts'
import { spendCaptcha } from '../state/captchas.ts'

/**
 * Maps the `type` of a code request to the purpose that the code is kept under. Here, login checks
 * for `login` and the reset for `password`.
 */
const purposes = { 1: 'login', 2: 'phone', 3: 'password', 4: 'cancel' } as const

const emailSuffixes = '@qq.com,@163.com,@126.com,@sina.com,@139.com,@outlook.com'

const holderOf = (world: World, phone: string) => residents(world).find(one => one.contact === phone)

export default {
  'POST /web-common/phoneCaptcha/getCaptcha'({ world, text }) {
    const purpose = purposes[text('type') as '1']
    // An unlisted type gives no purpose and is refused along with a missing number. This comes
    // before the captcha is spent, so such a request doesn't use it up.
    if (!text('phoneNumber') || !purpose) return refuse('请输入手机号')
    if (!spendCaptcha(world, text('id'))) return refuse('请先完成滑块校验')
    smsCode(world, text('phoneNumber'), purpose)
    return ok()
  },

  // The one way to a code without a captcha.
  'POST /web-common/common/cust/getSecret'({ world, text }) {
    if (!text('phoneNumber')) return { result: refuseMsg('请输入手机号') }
    smsCode(world, text('phoneNumber'), 'login')
    return { result: okMsg('验证码已发送') }
  },

  'POST /web-common/common/cust/login'({ world, text }) {
    const phone = text('phoneNumber')
    const person = holderOf(world, phone)
    // A code takes precedence over a password. An unknown number gets an account, but only after
    // its code has been accepted; the password path never creates one.
    if (text('authCode')) {
      if (!checkSmsCode(world, phone, 'login', text('authCode'))) return refuseMsg('验证码错误或已失效')
      return residentReply(world, person ?? addResident(world, phone))
    }
    if (!person || !passwordFits(world, person, text('password'))) return refuseMsg('手机号码或密码错误')
    return residentReply(world, person)
  },

  'POST /web-common/common/cust/checkPhoneNumber': ({ world, text }) =>
    (holderOf(world, text('phoneNumber')) ? okMsg('该手机号码已注册') : refuseMsg('该手机号码未注册')),

  'POST /web-common/common/cust/resetPasswords'({ world, text }) {
    const phone = text('phoneNumber')
    const person = holderOf(world, phone)
    // The password has to arrive as 32 hexadecimal digits. Testing this first means that a
    // malformed one ends the request before the code is checked.
    if (!/^[\da-f]{32}$/i.test(text('password'))) return refuseMsg('请输入新密码')
    if (!person || !checkSmsCode(world, phone, 'password', text('authCode'))) return refuseMsg('验证码错误或已失效')
    setPassword(world, person, text('password'))
    return okMsg('修改密码成功')
  },

  'POST /web-common/mobileLogout/user'({ world, token }) {
    signOut(world, token)
    return { result: okMsg('退出成功') }
  },

  'POST /web-cust/mobile/datum/qry_cust_info': ({ person }) => {
    // Empty strings go out as null; zero and false stay as they are.
    const profile = Object.fromEntries(Object.entries(person).map(([field, value]) => [field, value === '' ? null : value]))
    return { statu: 'success', datumList: [{ ...profile, email_suffix: emailSuffixes }], cust_id: person.cust_id }
  },
} satisfies Handlers
