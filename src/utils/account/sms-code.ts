import { ref } from 'vue'
import { postValidatePhoneApi } from '@/api/account_api'
import { postVerCodeApi } from '@/api/login_api'
import { succeeded, wordsOf } from '@/config/verdict'
import { toast } from '@/shell/feedback'
import { usePage } from '@/shell/page'
import { sendStep, useBusy } from '@/utils/requests/busy'
import { unlessOffline } from '@/utils/requests/failure'
import { useSliderCaptcha } from './slider-captcha'

/** Counts down to an end time: the timers of a phone in a pocket stand still, its clock doesn't. */
export function useCountdown(seconds: number) {
  const { later } = usePage()
  const left = ref(0)
  let end = 0
  function tick() {
    const ms = end - Date.now()
    left.value = Math.max(0, Math.ceil(ms / 1000))
    if (left.value) later(ms % 1000 || 1000, tick)
  }
  function start() {
    end = Date.now() + seconds * 1000
    tick()
  }
  return { left, start }
}

interface SmsCode {
  /** 1 sign-in, 2 new phone, 3 password, 4 account deletion. */
  type: '1' | '2' | '3' | '4'
  /** Where the code goes, asked when it is sent. */
  to: () => { phoneNumber: string, areaCode: string }
  sent?: string
  /** For a failure, and a refusal without words of its own. */
  failed: string
  /** From when on the button offers another code: once the captcha is passed, the server has answered, or a code is sent. */
  againAfter?: 'captcha' | 'reply' | 'code'
  /** Runs before the code is sent; false keeps it back, and has said why. */
  check?: () => Promise<boolean>
  pageName?: 'forgetPwd'
}

/** An SMS code behind the slider captcha. `seconds` counts down until the next one may be asked for. */
export function useSmsCode({ type, to, sent, failed, againAfter = 'reply', check, pageName }: SmsCode) {
  const page = usePage()
  const { left: seconds, start } = useCountdown(60)
  const again = ref(false)
  const { run } = useBusy('加载中...')

  const send = (id: string) => run(async () => {
    again.value ||= againAfter === 'captcha'
    if (check && !await check()) return
    const reply = await sendStep(() => postValidatePhoneApi({ ...to(), id, type }), {
      success: { code: 1000 },
      failure: unlessOffline(failed),
      onRefused(refused) {
        again.value ||= againAfter === 'reply'
        toast(wordsOf(refused) || failed)
      },
    })
    if (!reply || page.ended) return
    again.value = true
    toast(sent)
    start()
  })

  return { seconds, again, ask: useSliderCaptcha(send, pageName) }
}

interface Recipient {
  phoneNumber: string
  areaCode: string
  loginPageFlag?: 1
}

/** Has a code for a sign-in sent, with no captcha before it. Resolves with whether it was. */
export async function requestSmsCode(to: Recipient) {
  return Boolean(await sendStep(() => postVerCodeApi({ ...to }), {
    success: ({ result }) => succeeded(result, { result_code: 1000 }),
    refusal: ({ result }) => wordsOf(result) || '后台服务异常',
  }))
}

/** `useSmsCode` without the captcha. `markSent` is for a code that another page has asked for. */
export function usePlainSmsCode(to: () => Recipient) {
  const { left: seconds, start } = useCountdown(60)
  const again = ref(false)
  const { run } = useBusy()

  function markSent() {
    again.value = true
    toast('验证码已发送，请注意查收！')
    start()
  }

  return { seconds, again, markSent, ask: () => run(async () => await requestSmsCode(to()) && markSent()) }
}
