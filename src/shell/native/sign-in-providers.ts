import { ability } from './ability'
import { nativePlugin } from './plugins'

function present<Plugin>(plugin?: Plugin) {
  if (!plugin) throw new Error('The plug-in is missing')
  return plugin
}

/** Those who vouch for a person. Each gives a credential that only the server can judge. */
export const signInProviders = ability('sign-in-providers', {
  /** Rejects when the person refuses, and where there is no WeChat to ask. */
  async wechat() {
    const { code } = await present(nativePlugin('Messenger')).authorize()
    return { code }
  },
  /** Rejects like `wechat`. */
  async apple(): Promise<{ identityToken: string, userId: string | null }> {
    // The two ids serve the plug-in's way for browsers; iOS knows the app.
    const { response } = await present(nativePlugin('SignInWithApple')).authorize({ clientId: '', redirectURI: '' })
    return { identityToken: response.identityToken, userId: response.user }
  },
  /** Nothing where the build has no plug-in of the carrier. */
  async carrier() {
    return nativePlugin('TQTyyLoginPlugin-TyyLoginModule')?.preLoginModule().catch(() => ({ success: false as const }))
  },
})
