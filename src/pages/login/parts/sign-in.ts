import { type LoginReply, postLoginApi } from '@/api/login_api'
import { type Fields, getDeviceType } from '@/config/request'
import { device } from '@/shell/device'
import { toast } from '@/shell/feedback'
import { native } from '@/shell/native'
import { storage } from '@/shell/storage'
import { CROWDED } from './complete-sign-in'

const remark = () => JSON.stringify({
  os_version: device.system,
  app_version: device.appVersion,
  app_version_code: '', // known to the native shell only
  mobile_version: `${device.brand}->${device.model}`,
})

function fail(message: string | undefined, reason: string): undefined {
  toast(message || CROWDED)
  native.statistics('Um_Event_LoginFailed', { Um_Key_Reasons: message || reason })
}

/** Offers a phone number with its proof, a code or a password. Returns the reply that accepts it, else says why not. */
export async function signIn(proof: Fields & { phoneNumber: string }, way: '验证码登录' | '密码登录'): Promise<LoginReply | undefined> {
  try {
    const reply = await postLoginApi({ ...proof, deviceType: getDeviceType(), device_id: storage.get('deviceId'), remark: remark() })
    if (String(reply?.result_code) !== '1000') return fail(reply?.result_msg, '登录失败')
    native.statistics('Um_Event_LoginSuc', { Um_Key_UserID: proof.phoneNumber, Um_Key_LoginType: way })
    return reply
  } catch {
    return fail('', '网络异常，请求失败')
  }
}
