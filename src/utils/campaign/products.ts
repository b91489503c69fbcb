/*
 * Sorts the operator's product modules into one list per partner tab, matching a module's
 * configured name exactly against the partner's brand.
 */
import type { CampaignProduct, ProductModule } from '@/api/activity_topic_api'
import { type Partner, partners } from '@/utils/links/partners'

/**
 * A tab without a matching module keeps its key with the value undefined, so test the value, not
 * the key.
 */
export type WaterfallLists = Partial<Record<'hpmmList' | 'djfuList' | 'hllxList', CampaignProduct[]>>

interface WaterfallTab {
  label: string
  /** The operator's module that fills it. */
  module: string
  list: keyof WaterfallLists
  partner: Partner
}

const { shop, homeService, travel } = partners

/**
 * Tabs keep the order written here; `satisfies` stops compilation when a `Partner` has no tab.
 */
export const waterfallTabs: WaterfallTab[] = Object.values({
  shop: { label: '缤纷百货', module: shop.brand, list: 'hpmmList', partner: shop.id },
  homeService: { label: '家政服务', module: homeService.brand, list: 'djfuList', partner: homeService.id },
  travel: { label: '自在出游', module: travel.brand, list: 'hllxList', partner: travel.id },
} satisfies Record<Partner, WaterfallTab>)

/** Of two modules with one name the later counts. */
export const screening = (modules: ProductModule[]): WaterfallLists => Object.fromEntries(waterfallTabs.map(({ module, list }) =>
  [list, modules.findLast(one => one.activitySubjectModuleConfigName === module)?.subjectProductConfigList]))
