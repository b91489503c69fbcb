/*
 * Signs a resident in by texted code: `finish` posts number and code, records the login, hands the
 * reply to `takeResidentIn`, and opens the index page only if that succeeds. All of it runs inside
 * one `run`, so the busy notice spans the request and the takeover alike.
 */
import { postLoginApi } from '@/api/login_api'
import { native } from '@/shell/native'
import { reLaunch } from '@/shell/navigation'
import { onLoad, usePage } from '@/shell/page'
import { keepAccepted, takeResidentIn } from '@/utils/account/sign-in'
import { usePlainSmsCode } from '@/utils/account/sms-code'
import { getDeviceType } from '@/utils/common'
import { sendStep, useBusy } from '@/utils/requests/busy'
import { NETWORK_FAILURE } from '@/utils/requests/failure'

/** Signs in with a code for this number. An opener that has had the code sent says so with `sent`. */
export function useCodeSignIn({ phoneNumber, areaCode }: { phoneNumber: string, areaCode: string }) {
  const page = usePage()
  const { run } = useBusy('登录中...')
  const { seconds, again, ask, markSent } = usePlainSmsCode(() => ({ phoneNumber, areaCode, loginPageFlag: 1 }))
  onLoad(({ sent }) => sent && markSent())

  const once = keepAccepted()

  const finish = (authCode: string) => run(async () => {
    const request = () => postLoginApi({ phoneNumber, authCode, deviceType: getDeviceType() })
    const login = await once(authCode, () => sendStep(request, { success: { result_code: 1000 }, refusal: '服务异常' }))
    // Without a login nothing is counted or taken over, and the person stays on the page.
    if (!login) return
    // Counted before the takeover, so a login whose takeover then fails is in the statistics too.
    native.statistics('login', { phone: phoneNumber, loginType: '验证码登录' })
    const blank = { nickname: '游客', phone: phoneNumber, avatarUrl: '', sex: '', email: '' }
    if (await takeResidentIn(login, areaCode, { page, failure: NETWORK_FAILURE, announce: false, blank })) reLaunch('/pages/index/index')
  })

  return { seconds, again, askCode: ask, finish }
}
