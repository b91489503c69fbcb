import { partners, type Goods, type Partner } from './partners.ts'

// The partners' goods as campaign pages show them.

export interface Area {
  name: string
  partner: Partner
  goods: Goods[]
  /** Its links open as they are, without the sign-in. */
  plain?: true
}

/** A partner's page for a prize or a product. */
export const partnerLink = (origin: string, partner: Partner, name: string) => `${origin}/partner/${partner}/goods?name=${encodeURIComponent(name)}`

export const partnerAreas: Area[] = (['shop', 'home', 'travel'] as const).map(partner => ({ partner, ...partners[partner] }))
const productKind = { home: '1', shop: '2', travel: '3' }

export const productModules = (origin: string, areas = partnerAreas) => areas.map(({ name, partner, goods, plain }) => ({
  activitySubjectModuleConfigName: name,
  subjectProductConfigList: goods.map(({ name, price, image }) => ({
    activityProductConfigTitle: name, productPicture: origin + image, price: price / 100, priceLine: Math.ceil(price * 1.3 / 100),
    productLink: partnerLink(origin, partner, name), productLinkSourceType: plain ? '4' : productKind[partner],
  })),
}))
