import type { CampaignProduct, ProductModule } from '@/api/activity_topic_api'
import type { Partner } from '@/utils/links/partner-links'

export type WaterfallLists = Partial<Record<'hpmmList' | 'djfuList' | 'hllxList', CampaignProduct[]>>

/** The waterfall's tabs in their order, each filled by the operator's module of that name. */
export const waterfallTabs: { label: string, module: string, list: keyof WaterfallLists, partner: Partner }[] = [
  { label: '缤纷百货', module: '禾品买买', list: 'hpmmList', partner: 'shop' },
  { label: '家政服务', module: '禾客到家', list: 'djfuList', partner: 'homeService' },
  { label: '自在出游', module: '禾邻旅行', list: 'hllxList', partner: 'travel' },
]

/** Of two modules with one name the later counts. */
export const screening = (modules: ProductModule[]): WaterfallLists => Object.fromEntries(waterfallTabs.map(({ module, list }) =>
  [list, modules.findLast(one => one.activitySubjectModuleConfigName === module)?.subjectProductConfigList]))
