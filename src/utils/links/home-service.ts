import { postRivarIdaConfig, postRivarIdaLogin } from '@/api/mall_login_api'
import { useStore } from '@/store'
import { loginData, pageAt, pairs, type PartnerWays, person, sourcePage } from './partner-login'
import { partners } from './partners'

interface HomeServiceLink {
  /** The page to land on, where an advertisement leads there. Others add theirs with `getDjfwRefererUrl`. */
  referer?: string
  /** The place in the app that the person comes from. */
  sourcePage?: string
}

export async function homeServiceLink({ referer, sourcePage: from = '到家服务' }: HomeServiceLink = {}) {
  const { accessToken: token, project: { service_id } } = useStore()
  const [config, login] = await Promise.all([
    postRivarIdaConfig({ spList: ['login_type', 'login_url'], token, service_id }).catch(() => undefined),
    loginData(postRivarIdaLogin({ functionId: '2', ...person() })),
  ])
  if (!config?.login_url || !login) return undefined
  const { login_url: base } = config
  delete login.money
  if (referer !== undefined) return `${base}&${pairs({ ...login, referer }, encodeURI)}`
  delete login.referer
  return `${base}&${pairs(login, encodeURI)}&sourcePage=${encodeURI(from)}`
}

/** Lands the person on one of the home service's own pages; a later referer counts before an earlier one. */
export const getDjfwRefererUrl = (link: string, path: string) => `${link}&referer=${encodeURIComponent(path)}`

const { kind: webviewType, bannerKind, title: ownTitle } = partners.homeService

export const homeService: PartnerWays = {
  async fromBanner(link, title) {
    return pageAt(await homeServiceLink({ referer: link }), { title, plain: link, webviewType: bannerKind })
  },
  async afterSignIn(path, asking) {
    const title = asking === bannerKind ? '家电清洗' : ownTitle
    const url = await homeServiceLink({ sourcePage: title })
    return pageAt(url && getDjfwRefererUrl(url, path), { title, goback: webviewType, webviewType, sourcePage })
  },
  reenter: (address, path, pane = ownTitle) => pageAt(getDjfwRefererUrl(address, path), { title: pane, webviewType, sourcePage }),
}
