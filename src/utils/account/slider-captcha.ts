import { events } from '@/shell/events'
import { onShow } from '@/shell/page'
import { VERIFY_CODE, VERIFY_CODE_FORGET_PWD } from '@/utils/common'
import { openWebPage, webLink } from '@/utils/links/web-page'

/**
 * Returns the function that shows the slider captcha above this page. `passed` gets the id that the next request for an
 * SMS code has to carry; it isn't called when the captcha is closed.
 */
export function useSliderCaptcha(passed: (id: string) => void, pageName?: 'forgetPwd') {
  // Pages below this one listen too, and an id serves only once: whoever has asked takes it.
  let asked = false
  onShow(() => (asked = false))

  events.on<{ id: string }>(pageName ? VERIFY_CODE_FORGET_PWD : VERIFY_CODE, ({ id }) => {
    if (!asked) return
    asked = false
    passed(id)
  })

  return (phone: string) => {
    const url = webLink('/page_verify/verify', { from: 'app_plus', phone })
    asked = openWebPage({ title: '滑块校验', back: true, pageName, url })
  }
}
