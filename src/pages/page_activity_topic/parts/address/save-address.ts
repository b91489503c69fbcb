import { type Delivery, postRaffleRecordBindAddressApi } from '@/api/activity_topic_api'
import { february } from '../february/campaign'
import { labourDay, rankingPrizes } from '../labour-day/campaign'
import { lanternFestival } from '../lantern/campaign'
import { scratch } from '../scratch/campaign'

/** The campaigns that keep their addresses in a place of their own. Nobody can ask for an address under another code. */
const campaigns = [february, lanternFestival, scratch, labourDay, rankingPrizes]

export type AddressCode = typeof campaigns[number]['code']

/** `prize` is the query of the address page. */
export function saveAddress(prize: { activityCode?: string, id?: string, serviceId?: string }, address: Delivery) {
  const { activityCode, id = '', serviceId = '' } = prize
  const campaign = campaigns.find(({ code }) => code === activityCode)
  if (campaign) return campaign.saveAddress(address, { TopicPageCode: activityCode, serviceId }, id)
  return postRaffleRecordBindAddressApi({ raffleRecordId: id, serviceId, ...address })
}
