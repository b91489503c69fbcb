import { type Campaign, campaignPicture } from '@/utils/campaign/record'

export const picture = (name: string) => campaignPicture(`ThanksgivingDay/${name}`)

export const thanksgiving: Campaign =
  { page: 'ThanksgivingDay', code: 'TQGNJ1123001', pageCode: '1-4', ruleType: 'thanksgiving_rule', waterfall: true }

export const RAFFLE = 'Integral0004'
