import { toast } from '../feedback'
import { navigateBack, pages } from '../navigation'
import { standins } from './state'

const abilities: Record<string, ((values: Record<string, unknown>) => unknown) | undefined> = {
  startVoice() {
    toast('演示手机：已识别一句话')
    // A real host answers after the call has returned.
    queueMicrotask(() => window.voiceCallBack?.(standins.nextSpeech))
  },
  shareOpen: ({ title }) => toast(`演示手机：已分享“${title}”`),
  shareOpenDoorQR: () => toast('演示手机：已分享通行二维码'),
  setMaxUploadSize() {},
  backToMain: () => navigateBack(pages().length),
}

/** The staff's host app. It never says who somebody is: pages then take whoever is signed in. */
function call(method: string, json: string) {
  const ability = abilities[method]
  if (ability) {
    const values = JSON.parse(json)
    standins.sent.push({ kind: method, ...values })
    ability(values)
  }
  return ''
}

export function installStaffHost() {
  if (!('_dsbridge' in window || '_dswk' in window)) Object.assign(window, { _dsbridge: { call } })
}
