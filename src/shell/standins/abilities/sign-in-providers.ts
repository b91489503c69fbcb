import type { Standin } from '../../native/ability'
import type { signInProviders } from '../../native/sign-in-providers'
import { pretend } from '../state'

type Answer = 'agree' | 'refuse' | 'missing'

declare module '../state' {
  interface Pretended {
    wechatAnswer: Answer
    appleAnswer: Answer
    carrierAnswer: Answer
    /** Whose phone this is. The server knows the WeChat and Apple accounts of the seeded residents; all others are new. */
    phoneHolder: string
  }
}

// The carrier is asked whenever the login page opens: if it agreed from the start, nobody would get to see the form.
export const standins = pretend({ wechatAnswer: 'agree', appleAnswer: 'agree', carrierAnswer: 'missing', phoneHolder: '13800000001' })

function credential(answer: Answer) {
  if (answer !== 'agree') throw new Error(answer)
  return `demo:${standins.phoneHolder}`
}

export default (() => ({
  wechat: async () => ({ code: credential(standins.wechatAnswer) }),
  apple: async () => ({ identityToken: credential(standins.appleAnswer), userId: standins.phoneHolder }),
  async carrier() {
    if (standins.carrierAnswer === 'missing') return undefined
    if (standins.carrierAnswer === 'refuse') return { success: false }
    return { success: true, userId: standins.phoneHolder, token: credential('agree') }
  },
})) satisfies Standin<typeof signInProviders>
