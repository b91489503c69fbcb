/*
 * Holds the campaign record of the festival page, its picture folder, and the click names of its
 * venues. A title that isn't in the map gives undefined.
 */
import { type Campaign, campaignPicture } from '@/utils/campaign/record'

export const picture = (name: string) => campaignPicture(`festival/${name}`)

export const festival = {
  page: 'index',
  code: 'TQ_QLJ_TOPIC240222',
  pageCode: '1-1',
  pageView: { type: 'subject' },
  waterfall: true,
  says: { refusedConfig: true, failedConfig: '网络异常', failedWaterfall: '网络异常' },
} as const satisfies Campaign

/** The venues whose taps are counted, by their title. */
export const venueReports = new Map([
  ['零售分会场', 'jumpResaleClick'],
  ['到家分会场', 'jumpGoHomeClick'],
  ['美居分会场', 'jumpFurnitureClick'],
  ['文旅分会场', 'jumpCulTravelClick'],
])
