/*
 * Holds the chosen path from city down to resident, and loads the buildings of the chosen estate
 * and the residents of the chosen room. Each choosing function sets its own level and then calls
 * the one below without an argument, so a change runs down to the resident. The two loaders read
 * the current choice when they run, which is why a level is set before its reload.
 */
import { computed, reactive, shallowRef } from 'vue'
import {
  postBuildHouseListByStewardApi, postHouseUserListApi, type Resident, type StewardBuilding, type StewardCity,
} from '@/api/steward_api'
import { answered, succeeded } from '@/config/verdict'
import { useLoaded } from '@/utils/requests/use-loaded'

type Estate = NonNullable<StewardCity['data']>[number]
type Room = NonNullable<StewardBuilding['houseInfoList']>[number]

/** These look-ups answer an empty level with another code. */
function entriesOf<Entry>(reply?: { result_code: number | string, result?: Entry[] }) {
  return (succeeded(answered(reply), { result_code: 1000 }) && reply?.result) || []
}

/** City, estate, building, room and one of its residents: each choice clears all below it. */
export function usePlace() {
  const cities = shallowRef<StewardCity[]>([])
  const city = shallowRef<{ name?: string, id?: string | number }>()
  const estates = shallowRef<Estate[]>([])
  const estate = shallowRef<Estate>()
  const building = shallowRef<StewardBuilding>()
  const room = shallowRef<Room>()
  const resident = shallowRef<Resident>()

  const buildings = useLoaded(async () => {
    const { stewardId, serviceId } = estate.value ?? {}
    // Without an estate the list is emptied and no request is sent.
    return estate.value ? entriesOf(await postBuildHouseListByStewardApi({ stewardId, serviceId })) : []
  }, '网络异常')

  const residents = useLoaded(async () => {
    const { buildId, hourseCode } = room.value ?? {}
    return room.value ? entriesOf(await postHouseUserListApi({ buildId, hourseCode, serviceId: estate.value?.serviceId })) : []
  }, '网络异常')

  // Also the end of each cascade: called with nothing, it clears the room and the resident, and
  // the reload then empties the list of residents.
  function chooseRoom(chosen?: Room) {
    room.value = chosen
    resident.value = undefined
    void residents.reload()
  }

  function chooseBuilding(chosen?: StewardBuilding) {
    building.value = chosen
    chooseRoom()
  }

  function chooseEstate(chosen?: Estate) {
    estate.value = chosen
    chooseBuilding()
    // Comes after `estate` is set, as the loader takes the steward and the service from there.
    void buildings.reload()
  }

  function chooseCity({ key, keyId, data = [] }: StewardCity) {
    city.value = { name: key, id: keyId }
    estates.value = data
    chooseEstate()
  }

  /** Until a city is chosen, the estates of all are on offer. */
  function offer(all: StewardCity[]) {
    const first = all[0]?.data?.[0]
    cities.value = all
    // The city shown is that of the first estate, while the list below holds the estates of all
    // cities. If the first city has no estates, city and estate both stay unchosen.
    city.value = first && { name: first.areaName, id: first.areaId }
    estates.value = all.flatMap(one => one.data ?? [])
    chooseEstate(first)
  }

  // Names the widest level still missing, and is empty once a room is chosen. The resident isn't
  // required.
  const gap = computed(() => {
    if (!city.value) return '请先选择城市'
    if (!estate.value) return '请先选择小区'
    if (!building.value) return '请先选择楼栋'
    return room.value ? '' : '请先选择房号'
  })

  // `reactive` unwraps the refs, so users read `place.city` without `.value`.
  return reactive({
    cities, city, estates, estate, buildings, building, room, residents, resident, gap,
    offer, chooseCity, chooseEstate, chooseBuilding, chooseRoom,
  })
}

export type Place = ReturnType<typeof usePlace>
