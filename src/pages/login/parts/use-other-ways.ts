/*
 * Signs somebody in with proof from another service instead of typed words. Each way gets its
 * credential, sends it through `sendStep` together with `thisPhone()`, and hands an accepted reply
 * to `complete`. WeChat and Apple start at a tap, once `agreed` says yes, and hold the form's lock
 * until the end. The carrier's question opens on ready, unless the page was opened with a token,
 * which `onLoad` sends instead.
 */
import { ref } from 'vue'
import { loginByTelecomCloud, type LoginReply, postAppleAuthApi, postWechatAuthApi } from '@/api/login_api'
import { succeeded } from '@/config/verdict'
import { toast } from '@/shell/feedback'
import { signInProviders } from '@/shell/native/sign-in-providers'
import { navigateTo } from '@/shell/navigation'
import { onLoad, onReady, usePage } from '@/shell/page'
import { CROWDED, reportRefusal } from '@/utils/account/sign-in'
import { sendStep, type useBusy } from '@/utils/requests/busy'
import { unlessOffline, watchPerson } from '@/utils/requests/failure'
import { answerInTime } from './answer-in-time'
import { thisPhone } from './sign-in'

interface Form {
  /** The form's one lock: no two ways run at once. */
  run: ReturnType<typeof useBusy>['run']
  agreed: () => boolean
  complete: (login: LoginReply, way?: string) => Promise<unknown>
}

const NEEDS_PHONE = 11101

/** The ways in beside code and password: WeChat and Apple at a tap, the carrier by itself when the page opens. */
export function useOtherWays({ run, agreed, complete }: Form) {
  const page = usePage()
  /** The page was opened with the carrier's answer: there is nothing to type. */
  const waiting = ref(false)

  // Refused with 11101, the person goes on to bind a phone; the sign to carry along is picked by
  // `type`, so "wechat" reads `wechatSign` from the reply.
  async function exchange(type: 'wechat' | 'apple', request: () => Promise<LoginReply | undefined>) {
    if (page.ended) return
    const login = await sendStep(request, {
      success: { result_code: 1000 },
      failure: unlessOffline(CROWDED),
      onRefused(reply) {
        if (!succeeded(reply, { result_code: NEEDS_PHONE })) toast(reply.result_msg || CROWDED)
        else if (!page.ended) navigateTo('/pages/login/bind_phone', { type, sign: reply[`${type}Sign`] })
      },
    })
    if (login) await complete(login)
  }

  function loginWx() {
    if (!agreed()) return toast('请您阅读并同意服务协议及隐私政策')
    return run(async () => {
      // On failure `credential` is what `toast` returns, which has to be falsy for the next line
      // to stop here.
      const credential = await answerInTime(signInProviders.wechat()).catch(() => toast('微信授权失败, 您可尝试短信验证码登录'))
      if (credential) await exchange('wechat', () => postWechatAuthApi({ ...credential, ...thisPhone() }))
    })
  }

  function loginApple() {
    if (!agreed()) return toast('请您阅读并同意底部服务协议及隐私政策')
    return run(async () => {
      const credential = await signInProviders.apple().catch(() => toast('苹果授权失败, 您可尝试短信验证码登录'))
      if (credential) await exchange('apple', () => postAppleAuthApi({ ...credential, ...thisPhone() }))
    })
  }

  async function loginTyy({ userId, token }: { userId?: string, token?: string }) {
    const login = await sendStep(() => loginByTelecomCloud({ telecomUserId: userId, telecomToken: token, ...thisPhone() }), {
      success: { result_code: 1000 },
      failure: unlessOffline(CROWDED),
      onRefused({ result_msg }) {
        toast(result_msg || CROWDED)
        reportRefusal(result_msg || '登录失败')
      },
    })
    if (login) await complete(login, '天翼云一键登录')
  }

  async function oneClickLogin() {
    // Taken before the question goes out, so that a change of person during the wait shows
    // afterwards.
    const isGone = watchPerson()
    const result = await signInProviders.carrier()
    if (!result || page.ended || isGone()) return // somebody may have signed in, and be in the shop by now
    // The lock is taken only now: while the carrier's question is open, the other ways can still
    // run.
    if (result.success) await run(() => loginTyy(result))
    else toast('天翼授权失败，您可以尝试使用短信登录')
  }

  onLoad(async query => {
    if (!query.token) return
    waiting.value = true
    await loginTyy(query)
    waiting.value = false
  })
  // A token in the query is already being exchanged by `onLoad`, so the carrier isn't asked a
  // second time.
  onReady(() => page.query.token || oneClickLogin())

  return { waiting, loginWx, loginApple }
}
