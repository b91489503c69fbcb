import { settings } from '@/config/settings'
import { getImgUrl } from '@/utils/common'
import { loadScript } from '@/utils/load-script'
import { jsonRecord } from '@/utils/text/packed'

/** Only the server can read these: they go on as they came. */
export type CarrierProof = Partial<Record<'token' | 'userInformation' | 'userId', string>>

/** What the carrier's web page posts to the app. `msg` is NO_RESULT, or the SDK's error record as JSON text. */
export type CarrierResult = ({ status: 'success' } & CarrierProof) | { status: 'fail', msg?: string }

export const NO_RESULT = '请求失败'

export function wordsOfFailure(msg = '') {
  if (msg === NO_RESULT) return msg
  return jsonRecord<{ message: string }>(msg).message || '登录失败'
}

declare global {
  interface Window {
    /** The carrier's one-click sign-in for web pages. The operator puts its script where SDK_SCRIPT says. */
    carrierSdk?: {
      init(options: {
        appId: string
        appSecret: string
        /** "3": its question covers the whole screen. */
        pageType: '3'
        style: object
        success: (proof?: CarrierProof) => void
        error: (record: unknown) => void
      }): void
    }
  }
}

const SDK_SCRIPT = 'hybrid/html/tyy/js/sdk.js'

/** Shows the carrier's question. Rejects with the SDK's error record, or with an empty one where there is no SDK. */
export async function askCarrier() {
  const style = {
    title: ' ',
    logo: `${getImgUrl()}/images/vaziv/launch_logo.png`,
    agreements: [{ name: '《zor服务议》', url: settings.serviceUrl }, { name: '《隐私协议》', url: settings.policyUrl }],
    showBack: false,
    button: '本机号码一键登录',
    showOtherWays: false,
  }
  await loadScript(SDK_SCRIPT)
  return new Promise<CarrierProof | undefined>((success, error) => {
    if (window.carrierSdk) window.carrierSdk.init({ ...settings.carrier, pageType: '3', style, success, error })
    else error({})
  })
}
