import { type NearbyEstate, postServiceListByAreaApi } from '@/api/location_api'
import { reverseGeocode } from '@/api/map_api'
import { parseJson } from '@/config/request'
import { answered, Refusal } from '@/config/verdict'
import { getLocation, type Position } from '@/utils/phone/position'
import { brightenKeyword } from '@/utils/tool'

/** The server knows 深圳市 as 深圳. */
export const shortCity = (name: string) => name.replace(/^([^市]+)市$/, '$1')

/** Where the phone is, with its city. Throws where either is refused or unknown, without words for it. */
export async function getLocationCity() {
  const position = await getLocation().catch(() => undefined)
  const address = position && await reverseGeocode(position).catch(() => undefined)
  // A municipality is a province without a city.
  const city = address?.city || (address?.province.endsWith('市') && address.province)
  if (!position || !city) throw new Refusal()
  return { ...position, city: shortCity(city) }
}

/** The estates of a city. From a position in it they come with their distances, the nearest first. */
export async function getServicesByAreaName(city: string, from?: Position) {
  const near = from && { nearByFlag: '1', latitude: from.latitude, longitude: from.longitude }
  const { services, servicesNearBy } = answered(await postServiceListByAreaApi({ area_name: city, service_name: '', ...near }))
  const nearby = servicesNearBy ? parseJson<NearbyEstate[]>(servicesNearBy) : undefined
  return { estates: nearby ?? services ?? [], nearest: nearby?.[0] }
}

const FAR = 30

export function distanceText({ distance = '' }: NearbyEstate) {
  if (distance === '') return ''
  return `${Number(distance) > FAR ? `${FAR}+` : distance}km`
}

/** A name in pieces. Beside the matches, a piece stands out that is itself a part of the keyword. */
export const highlighted = (name: string, keyword: string) =>
  brightenKeyword(name, keyword).map(({ text }) => ({ text, bright: keyword.includes(text) }))
