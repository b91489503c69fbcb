import { computed, reactive, ref, shallowRef, watch } from 'vue'
import type { WithNulls } from '@/api/replies'
import {
  type ChargeRow, type HouseCustomer, type postCustomerChargeListApi, postStewardBuildDataApi, postStewardInnerCustServicesApi, type StewardEstate,
} from '@/api/steward_api'
import { answered, Refusal, succeeded, wordsOf } from '@/config/verdict'
import { storage } from '@/shell/storage'
import { useStore } from '@/store'
import { NETWORK_FAILURE } from '@/utils/requests/failure'
import { useLoaded, useStanding } from '@/utils/requests/use-loaded'

export type HouseRow = WithNulls<ChargeRow>

export const customerLabel = ({ customerName, relType }: HouseCustomer) => `${customerName ?? ''}(${['业主', '租户'][Number(relType) - 1] ?? '家属'})`

function granted<Reply extends { code: string | number }>(reply: Reply | undefined) {
  const given = answered(reply)
  if (!succeeded<{ code: string | number }>(given, { code: 1000 })) throw new Refusal(wordsOf(given) || '请求失败')
  return given
}

/**
 * The steward's houses, narrowed by estate, buildings and a search. `askRows` is the page's own list. Nothing is asked
 * before `start`; without `first` it begins with the steward's first estate.
 */
export function useHouses(askRows: typeof postCustomerChargeListApi, first?: StewardEstate) {
  const { system_user_id: systemUserId, system_user_code: systemUserCode } = useStore().userInfo
  const estate = shallowRef(first)
  /** Positions among the buildings. */
  const chosen = ref<number[]>([])
  const searchKey = ref('')

  const estates = useLoaded(async () => granted(await postStewardInnerCustServicesApi({ systemUserCode })).result ?? [], NETWORK_FAILURE)
  const buildings = useLoaded(async () =>
    granted(await postStewardBuildDataApi({ systemUserId, serviceId: estate.value?.serviceId })).result ?? [], NETWORK_FAILURE)
  const chosenBuildings = computed(() => buildings.content.value?.filter((_, at) => chosen.value.includes(at)) ?? [])

  const list = useStanding(async () => {
    if (!chosenBuildings.value.length) return []
    return granted(await askRows({
      systemUserId, serviceId: estate.value?.serviceId, buildIds: chosenBuildings.value.map(one => one.buildId).join(','),
      searchKey: searchKey.value, weComUserId: storage.get('weComuserId'), pageNo: 1, pageSize: 20,
    })).data ?? []
  }, NETWORK_FAILURE)

  function chooseEstate(next: StewardEstate) {
    estate.value = next
    void buildings.reload()
  }

  // Each question needs the answer to the one before, also where that comes only once the network is back.
  watch(estates.content, all => all && !estate.value && chooseEstate(all[0] ?? {}))
  watch(buildings.content, all => {
    if (!all) return
    chosen.value = all.map((_, at) => at)
    void list.reload()
  })

  function chooseBuildings(positions: number[]) {
    chosen.value = positions
    searchKey.value = ''
    void list.reload()
  }

  /** Asks for all that is missing: at the start, and after a failure. */
  function start() {
    if (!estates.content.value) void estates.load()
    if (estate.value) void (buildings.content.value ? list : buildings).reload()
  }

  /** What the rows wait for: each of the three questions needs the answer to the one before. */
  const missing = () => (!estate.value ? estates : !buildings.content.value ? buildings : list)

  return reactive({
    estate, chosen, chosenBuildings, searchKey, list, start, chooseEstate, chooseBuildings,
    estates: estates.content, loadEstates: estates.load, buildings: buildings.content, reload: list.reload,
    /** Missing until they fit the filter on show: no house of another estate can be ticked meanwhile. */
    rows: computed(() => buildings.content.value && list.content.value),
    failed: computed(() => missing().failed.value),
  })
}

export type Houses = ReturnType<typeof useHouses>
