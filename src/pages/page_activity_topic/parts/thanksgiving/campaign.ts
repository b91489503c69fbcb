/*
 * Holds the constants that the Thanksgiving modules share: the campaign's record, its picture
 * folder and its raffle code.
 */
import { type Campaign, campaignPicture } from '@/utils/campaign/record'

export const picture = (name: string) => campaignPicture(`ThanksgivingDay/${name}`)

export const thanksgiving = {
  page: 'ThanksgivingDay', code: 'TQGNJ1123001', pageCode: '1-4', ruleType: 'thanksgiving_rule', waterfall: true,
} as const satisfies Campaign

export const RAFFLE = 'Integral0004'
