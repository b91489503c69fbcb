import { settings } from '@/config/settings'

export interface Address {
  /** All of it in one line. */
  whole: string
  province: string
  city: string
  cityCode: string
  district: string
  township: string
  street: string
  number: string
}

/** The service writes an empty list for what it doesn't know, such as the city of a municipality. */
const text = (value: unknown) => (typeof value === 'string' ? value : '')

/**
 * The address of a place in GCJ-02; nothing in a build without a key for the map service. That service is a stranger,
 * so the request carries none of our headers.
 */
export async function reverseGeocode({ longitude, latitude }: { longitude: number, latitude: number }): Promise<Address | undefined> {
  const { url, key } = settings.geocode
  if (!key) return undefined
  const query = new URLSearchParams({ key, location: `${longitude},${latitude}`, output: 'JSON' })
  const { regeocode } = await (await fetch(`${url}?${query}`)).json()
  if (!regeocode?.addressComponent) return undefined
  const { province, city, citycode, district, township, streetNumber } = regeocode.addressComponent
  return {
    whole: text(regeocode.formatted_address),
    province: text(province),
    city: text(city),
    cityCode: text(citycode),
    district: text(district),
    township: text(township),
    street: text(streetNumber?.street),
    number: text(streetNumber?.number),
  }
}
