import { navigateTo } from '@/shell/navigation'
import type { ServiceId } from '@/utils/campaign/entry'
import type { AddressCode } from './save-address'

interface Addressed {
  id?: string | number
  address?: string
  name?: string
  phone?: string
}

/** Shows the address of a prize, or asks for it where there is none yet. */
export const gotoAddress = ({ id, address, name, phone }: Addressed, serviceId?: ServiceId, activityCode?: AddressCode | '') =>
  navigateTo('/page_activity_topic/address', { id, activityCode, ...(address ? { address, name, phone } : { serviceId }) })
