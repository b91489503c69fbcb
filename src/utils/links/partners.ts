/** The partners whose web apps residents reach from here. The type check names all that a new one lacks. */
export type Partner = 'shop' | 'travel' | 'homeService'

/** 0 and 4 are nobody's: they mark a plain link, or a campaign's. */
type Code = 1 | 2 | 3 | 5 | 6 | 7 | 8 | 9

/** What is known of a partner. The ways into its web app and back are in `partner-ways`: the start needs none of them. */
interface PartnerApp<Id> {
  id: Id
  brand: string
  /** Of its web pages, and of those that a campaign's product leads to. */
  title: string
  productTitle: string
  /** The tab of its orders. */
  orderTab: string
  /** `webviewType`: tells the web-view page whose page it shows, and whether an advertisement has led there. */
  kind: string
  bannerKind: string
  /** Each number belongs to the field and the service that it names. */
  codes: {
    /** `thirdPathTypeCode` where a configured link is looked up, and `productLinkSourceType` of campaign goods. */
    config: Code
    /** `thirdPathTypeCode` of the points mall, and `source` of its prizes, coupons and orders. */
    mall: Code
    /** `bannerJumpPositionCd` of an advertisement. */
    banner: number
  }
  /** Its place among the home tab's panes. */
  homePane: 1 | 2 | undefined
  /** After a sign-in its page takes the place of the login page. */
  replacesLogin: boolean
}

/** In the order in which pages list them. */
export const partners: { [Id in Partner]: PartnerApp<Id> } = {
  shop: {
    id: 'shop', brand: '禾品买买', title: '禾品买买', productTitle: '禾品买买', orderTab: '零售',
    kind: 'hpmm', bannerKind: 'hpmm', codes: { config: 2, mall: 1, banner: 10 }, homePane: 1, replacesLogin: false,
  },
  travel: {
    id: 'travel', brand: '禾邻旅行', title: '旅游出行', productTitle: '旅游出行', orderTab: '文旅',
    kind: 'lycx', bannerKind: 'lycx', codes: { config: 3, mall: 2, banner: 20 }, homePane: 2, replacesLogin: false,
  },
  homeService: {
    id: 'homeService', brand: '禾客到家', title: '到家服务', productTitle: '禾客到家', orderTab: '到家',
    kind: 'djfw', bannerKind: 'jdqx', codes: { config: 1, mall: 3, banner: 30 }, homePane: undefined, replacesLogin: true,
  },
}

export const partnerList = Object.values(partners)

/** Codes arrive as numbers and as text. */
export const partnerOf = (numbering: 'config' | 'mall' | 'banner', code: unknown) =>
  partnerList.find(({ codes }) => String(codes[numbering]) === String(code))

/** Whose page a `webviewType` names. Whatever stands in the query of such a page may open the person's account there. */
export const partnerOfKind = (webviewType = '') => partnerList.find(({ kind, bannerKind }) => [kind, bannerKind].includes(webviewType))
