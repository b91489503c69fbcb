import type { Address } from '@/shell/navigation'
import type { QueryValues } from '@/shell/query'

/** A city, an estate, a building or a room, as its picker answers. */
export interface Place {
  id?: string | number
  name?: string
}

interface Level {
  title: string
  /** Said when it is opened before the level above it is chosen. */
  tooEarly?: string
  route: Address
  query: (places: Place[]) => QueryValues
}

/** From the widest to the narrowest. What is chosen is a list in this order: a new choice drops all that follow it. */
export const levels: Level[] = [
  {
    title: '城市', route: '/pages/common/vaziv/select_city',
    query: ([city]) => ({ type: 2, cityName: city?.name ?? '' }),
  },
  {
    title: '小区', tooEarly: '请选择城市', route: '/pages/common/vaziv/select_community',
    query: ([city]) => ({ city_id: city.id }),
  },
  {
    title: '楼栋', tooEarly: '请选择小区', route: '/pages/common/vaziv/select_building',
    query: ([, estate]) => ({ type: 'building', service_id: estate.id }),
  },
  {
    title: '房号', tooEarly: '请选择楼栋', route: '/pages/common/vaziv/select_building',
    query: ([, estate, building]) => ({ type: 'room', service_id: estate.id, build_id: building.id }),
  },
]

/** Who belongs to no estate has one with the id 0. */
export const isChosen = (place?: Place) => Boolean(place?.id) && place?.id !== '0'

export const placeFields = ([city, estate, building, room]: (Place | undefined)[]) => ({
  inp_area_id: city?.id ?? '', inp_service_id: estate?.id ?? '', inp_build_id: building?.id ?? '', inp_hourse_id: room?.id ?? '',
})
