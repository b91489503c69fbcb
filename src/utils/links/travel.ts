import { postTourismLogin } from '@/api/mall_login_api'
import type { Fields } from '@/config/request'
import { useStore } from '@/store'
import { asItIs, loginData, pageAt, pairs, type PartnerWays, person, sourcePage, splitAtReferer } from './partner-login'
import { partners } from './partners'

/**
 * `referer` is the page to land on as it stands in the link; it may build on the one that the server proposes. `differing`
 * are the fields that this way in sends otherwise than the home tab's pane.
 */
export async function travelLink(referer: string | ((proposed: string) => string), differing: Fields = {}) {
  const login = await loginData(postTourismLogin({ functionId: '1', ...person(), cust_id: useStore().userInfo.cust_id, ...differing }))
  if (!login?.login_url) return undefined
  const { login_url: base, ...values } = login
  values.referer = typeof referer === 'string' ? referer : referer(values.referer ?? '')
  return `${base}?${pairs(values, asItIs)}`
}

/** Keeps the query of the old referer. `mark` is the question mark as the old referer writes it. */
export function travelAt(address: string, path: string, mark: '%3F' | '?' = '%3F') {
  const parts = splitAtReferer(address)
  if (!parts?.after) return undefined
  const [, query = ''] = parts.after.split(mark)
  return `${parts.before}referer=${encodeURIComponent(path)}&${query}`
}

const { kind: webviewType, title: ownTitle } = partners.travel

export const travel: PartnerWays = {
  async fromBanner(link, title) {
    return pageAt(await travelLink(encodeURIComponent(link), { token: undefined }), { title, plain: link, webviewType, sourcePage })
  },
  async afterSignIn(path) {
    const url = await travelLink(encodeURIComponent(path), { service_id: useStore().project.service_id ?? '-1' })
    return pageAt(url, { title: ownTitle, goback: webviewType, sourcePage })
  },
  reenter: (address, path, pane) =>
    pageAt(travelAt(address, path, pane === undefined ? '%3F' : '?'), { title: pane ?? ownTitle, webviewType, sourcePage }),
}
