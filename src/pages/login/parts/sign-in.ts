import { type LoginReply, type PhoneProof, postLoginApi } from '@/api/login_api'
import { getDeviceType } from '@/config/request'
import { buildNumber } from '@/shell/build-number'
import { device } from '@/shell/device'
import { toast } from '@/shell/feedback'
import { storage } from '@/shell/storage'
import { CROWDED, reportRefusal, reportSignIn } from '@/utils/account/sign-in'
import { sendStep } from '@/utils/requests/busy'
import { NETWORK_FAILURE, unlessOffline } from '@/utils/requests/failure'

/** What every way of signing in says of the phone. */
export const thisPhone = () => ({ deviceType: getDeviceType(), device_id: storage.get<string>('deviceId') })

const remark = () => JSON.stringify({
  os_version: device.system,
  app_version: device.appVersion,
  app_version_code: String(buildNumber(device.appVersion)),
  mobile_version: device.model && `${device.brand}->${device.model}`,
})

/** Offers a phone number with its proof, a code or a password. Returns the reply that accepts it, else says why not. */
export async function signIn(proof: PhoneProof, way: '验证码登录' | '密码登录'): Promise<LoginReply | undefined> {
  let reason = NETWORK_FAILURE
  const body = { ...proof, ...thisPhone(), remark: remark() }
  const login = await sendStep(() => postLoginApi(body), {
    success: { result_code: 1000 },
    failure: unlessOffline(CROWDED),
    onRefused({ result_msg }) {
      toast(result_msg || CROWDED)
      reason = result_msg || '登录失败'
    },
  })
  if (login) reportSignIn(way, proof.phoneNumber)
  else reportRefusal(reason)
  return login
}
