/*
 * Gathers the fixed data of one campaign page: where its pictures lie, its codes, and the price
 * and team size.
 */
import { type Campaign, campaignPicture } from '@/utils/campaign/record'

export const picture = (name: string) => campaignPicture(`doubleEleven/${name}`)

export const doubleEleven = { page: 'double_eleven', code: 'topic_000003', pageCode: '1-2', waterfall: true } as const satisfies Campaign

export const RAFFLE = 'Integral0002'
/** In 禾豆. */
export const GRAB_PRICE = 20
export const TEAM_SIZE = 4
