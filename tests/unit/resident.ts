import { settings } from '@/config/settings'
import { routes } from '@/routes'
import { reLaunch, useRoutes } from '@/shell/navigation'
import { useStore } from '@/store'

export const garden = { service_id: 561, rel_type: 1, cust_id: 7, org_id: 3, def_service: '1', contact: '61234567' }

/** The server's replies to a resident who signs in. */
export const login = { result_code: '1000', token: 'new', newCust: '1', user: JSON.stringify([garden]) }
export const profile = { statu: 'success', datumList: [{ cust_id: 7, contact: '61234567' }] }

/** For `beforeEach`: a resident of that estate on the home tab, with a partner's shop. */
export function residentAtHome() {
  settings.partnerHosts = ['shop.example.com']
  useRoutes(routes)
  reLaunch('/pages/vaziv/commerce')
  useStore().logoutClear()
  useStore().setAccessToken('secret')
  useStore().setProject({ service_id: garden.service_id })
}
