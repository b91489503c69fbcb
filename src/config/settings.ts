import built from '#settings'

/** The values of static/config/env*.json. The demo's are relative: they lead to the server that the page came from. */
interface Settings {
  BASE_URL: string
  IMG_URL: string
  H5_BASE_URL: string
  /** The operator's older web app: a page's name and its query follow after a "/". */
  OLDER_WEB_URL: string
  POLICY_URL: string
  SERVICE_URL: string
  /** While it is empty, nothing is asked of the points mall's administration. */
  MALL_ADMIN_URL: string
  /** The service that configures the grid lottery, and the picture of its start cell. */
  LOTTERY: { url: string, startPicture: string }
  SHOP_HOME_URL: string
  PARTNER_HOSTS: string[]
  /** The operator's ICP filing, and the public register that confirms it. */
  FILING: Record<'number' | 'company' | 'registerUrl', string>
  /** The map service's reverse geocoding. Without a key it is never asked. */
  GEOCODE: { url: string, key: string }
  /** The tool pages: who receives a signature, the sample document, and the plate that is stamped on photos. */
  TOOLS: Record<'signatureUrl' | 'documentUrl' | 'samplePlate', string>
  /** By name, the paths of the requests in api/assumed_api. */
  ASSUMED_PATHS: Record<string, string | undefined>
  /** The mark of the circle that a new post starts with, and the estate under which all videos are stored. */
  POSTING: { defaultCircleMark: string, videoServiceId: string }
  /** What the placeholder page for comments on an activity asks with. Without a person and a token the page sends nothing. */
  ACTIVITY_SAMPLE: { business_id: number, service_id: number, cust_id: string, token: string }
  /** How the staff's app names itself at every sign-in. */
  STAFF_CLIENT: { device_id: string, remark: Record<string, string>, versions_name: string, versions_num: string }
  /** An employee's first password is this and the employee number. While it is empty, no page hints at it. */
  STAFF_PASSWORD_PREFIX: string
  /** Who the web app is to the carrier's one-click sign-in. */
  CARRIER: { appId: string, appSecret: string }
  /** The ids of the operator's mini programs. While one is empty, its entry says that it isn't supported. */
  MINI_PROGRAMS: Record<'fee' | 'rent' | 'withholding', string>
  /** The operator's organisation and its staff application in the enterprise chat client, and the mini program that cards open. */
  CHAT: Record<'corpId' | 'agentId' | 'miniProgramAppId', string>
  /** The script by which the mini programs' platform lets a web page talk to the mini program around it. */
  MINI_PROGRAM_SCRIPT: string
  /** The script of the operator's own captcha. While it is empty, the app shows a puzzle of its own. */
  CAPTCHA_SCRIPT: string
  /** The links that outside shops have issued for their promotions. */
  PROMOTIONS: Record<'hot' | 'super' | 'tmall', string>
  /** Where the download pages lead, and their footer. `packageId` is the app's in Huawei's market. An empty one has no button. */
  DOWNLOADS: Record<'appStore' | 'packageId' | 'apk' | 'storageApk' | 'xiaomi' | 'baidu' | 'vivo' | 'year' | 'company', string>
  APP_TYPE: string
}

const absolute = (address: string) => new URL(address, location.origin).href

const env: Settings & Pick<typeof built, 'CAMPAIGNS'> = built

export const settings = {
  baseUrl: absolute(env.BASE_URL).replace(/\/$/, ''),
  imgUrl: absolute(env.IMG_URL),
  h5Url: absolute(env.H5_BASE_URL),
  olderWebUrl: absolute(env.OLDER_WEB_URL),
  policyUrl: absolute(env.POLICY_URL),
  serviceUrl: absolute(env.SERVICE_URL),
  mallAdminUrl: env.MALL_ADMIN_URL && absolute(env.MALL_ADMIN_URL),
  lottery: env.LOTTERY,
  shopHomeUrl: absolute(env.SHOP_HOME_URL),
  filing: env.FILING,
  partnerHosts: env.PARTNER_HOSTS,
  campaigns: env.CAMPAIGNS,
  downloads: env.DOWNLOADS,
  geocode: env.GEOCODE,
  tools: env.TOOLS,
  assumedPaths: env.ASSUMED_PATHS,
  posting: env.POSTING,
  activitySample: env.ACTIVITY_SAMPLE,
  staffClient: env.STAFF_CLIENT,
  staffPasswordPrefix: env.STAFF_PASSWORD_PREFIX,
  carrier: env.CARRIER,
  miniPrograms: env.MINI_PROGRAMS,
  miniProgramScript: env.MINI_PROGRAM_SCRIPT,
  captchaScript: env.CAPTCHA_SCRIPT,
  chat: env.CHAT,
  promotions: env.PROMOTIONS,
}
