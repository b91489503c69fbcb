import built from '#settings'

/** The values of static/config/env*.json. The demo's are relative: they lead to the server that the page came from. */
interface Settings {
  BASE_URL: string
  IMG_URL: string
  H5_BASE_URL: string
  POLICY_URL: string
  SERVICE_URL: string
  MALL_ADMIN_URL: string
  SHOP_HOME_URL: string
  PARTNER_HOSTS: string[]
  /** By name, the paths of the requests in api/assumed_api. */
  ASSUMED_PATHS: Record<string, string | undefined>
  APP_TYPE: string
}

const absolute = (address: string) => new URL(address, location.origin).href

const { BASE_URL, IMG_URL, H5_BASE_URL, POLICY_URL, SERVICE_URL, MALL_ADMIN_URL, SHOP_HOME_URL, PARTNER_HOSTS } = built as Settings

export const settings = {
  baseUrl: absolute(BASE_URL).replace(/\/$/, ''),
  imgUrl: absolute(IMG_URL),
  h5Url: absolute(H5_BASE_URL),
  policyUrl: absolute(POLICY_URL),
  serviceUrl: absolute(SERVICE_URL),
  mallAdminUrl: absolute(MALL_ADMIN_URL),
  shopHomeUrl: absolute(SHOP_HOME_URL),
  partnerHosts: PARTNER_HOSTS,
  assumedPaths: (built as Settings).ASSUMED_PATHS,
}
