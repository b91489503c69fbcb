import { type Address, reverseGeocode } from '@/api/map_api'
import { device } from '@/shell/device'
import { native } from '@/shell/native'
import { storage } from '@/shell/storage'
import { permissionExplain } from '@/utils/permission-explain'

const LOCATION = 'android.permission.ACCESS_FINE_LOCATION'

/** Empty where it isn't known. */
export interface Place {
  longitude: string | number
  latitude: string | number
}

export interface Position {
  longitude: number
  latitude: number
}

/** Under the storage key `cityInfo`: where the phone was when it was last asked. */
export interface CityInfo extends Position {
  cityName: string
  cityCode: string
  city: string
}

/** Where the phone is, in GCJ-02 as the partners and the map service want it. Rejects where that is refused or unknown. */
export async function getLocation(): Promise<Position> {
  await permissionExplain(LOCATION)
  const [measured, { default: gcoord }] = await Promise.all([native.getLocation(), import('gcoord')])
  const [longitude, latitude] = gcoord.transform([measured.longitude, measured.latitude], gcoord.WGS84, gcoord.GCJ02)
  return { longitude: Number(longitude.toFixed(6)), latitude: Number(latitude.toFixed(6)) }
}

/** Whether asking for the position would raise Android's question, or ours before it. */
export const wouldAskOnAndroid = async () =>
  device.platform === 'android' && !(storage.get(LOCATION) === 1 && await native.hasPermission(LOCATION))

/** A municipality has no city. */
export const placeName = ({ province, city, district, street }: Address) => [province, city, district, street].filter(Boolean).join('-')

async function keepCity(position: Position) {
  const address = await reverseGeocode(position).catch(() => undefined)
  const { province = '', city = '' } = address ?? {}
  storage.set('cityInfo', { cityName: address ? placeName(address) : '', cityCode: province, city, ...position } satisfies CityInfo)
}

/** The position that one page hands to the partners. Its values are empty until the phone has told, and stay from then on. */
export class Locator {
  place: Place = { longitude: '', latitude: '' }

  get known() {
    return this.place.latitude !== ''
  }

  /** Never rejects: who refuses the position still gets where they wanted to go. */
  getLocationCity = async () => {
    if (this.known) return this.place
    try {
      const position = await getLocation()
      this.place = position
      void keepCity(position)
    } catch (error) {
      console.warn('position', error)
    }
    return this.place
  }
}
