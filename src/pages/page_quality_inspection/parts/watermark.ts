import { reactive } from 'vue'
import { type Address, reverseGeocode } from '@/api/map_api'
import { getLocation } from '@/utils/phone/position'

/** What an address says beyond its district and street, such as the building. */
const addressLine = ({ whole, province, city, district, township, street, number }: Address) =>
  whole.replace(province + city + district + township, '').replace(street + number, '')

/** What the server draws on a photo. Nothing waits for the address: a photo without it is still evidence. */
export function useWatermark(user: string, project: string) {
  const watermark = reactive({ user, address: '', project })
  getLocation()
    .then(reverseGeocode)
    .then(address => address && (watermark.address = addressLine(address)))
    .catch(error => console.warn('position', error))
  return watermark
}
