import { computed, ref } from 'vue'
import { postVazivCardConfigApi, postVazivCardServInfoApi } from '@/api/vaziv_card_api'
import { answered, Refusal } from '@/config/verdict'
import { toast } from '@/shell/feedback'
import { onLoad } from '@/shell/page'
import { NETWORK_FAILURE } from '@/utils/requests/failure'
import { useLoaded } from '@/utils/requests/use-loaded'

/** A list from the server, and the entry chosen of it: the one at `first`, until somebody picks another. Two houses may have one name. */
function useChoice<Entry>(
  ask: () => Promise<Entry[]>, nameOf: (entry: Entry) => string | undefined, first = 0, idOf: (entry: Entry) => unknown = nameOf,
) {
  const { content: entries, load, need } = useLoaded(ask, NETWORK_FAILURE)
  const picked = ref('')
  const chosen = computed(() => entries.value?.find(entry => String(idOf(entry)) === picked.value) ?? entries.value?.[first])
  return {
    picked,
    pick: (at: number) => (picked.value = String(idOf(entries.value![at]))),
    chosen,
    name: computed(() => chosen.value && nameOf(chosen.value)),
    list: computed(() => entries.value?.map(entry => ({ name: nameOf(entry) ?? '' }))),
    need,
    /** `tooFew` is said where the list has no entry to start with. */
    async load(tooFew: string) {
      if (await load() && !chosen.value) toast(tooFew)
    },
  }
}

const configured = async (column_name: string, table_name: string) =>
  answered(await postVazivCardConfigApi({ column_name, table_name })).dataList ?? []

/** What the application form chooses from: the owner's houses, and the card user's sex and relation to the owner. */
export function useChoices(asker: object) {
  const house = useChoice(async () => {
    const { data } = answered(await postVazivCardServInfoApi({ ...asker, mothodType: 'queryServInfoByCustId' }))
    if (!data) throw new Refusal()
    return data.dataList ?? []
  }, entry => entry.serv_name, 0, entry => entry.serv_id)
  const sex = useChoice(() => configured('sex', 'cust_10'), entry => entry.code_name)
  const relation = useChoice(() => configured('vaziv_relation', 'bill_vaziv_card'), entry => entry.code_name, 1)

  onLoad(async () => {
    await house.load('您不是业主，请先进行房产认证')
    await Promise.all([sex.load(NETWORK_FAILURE), relation.load(NETWORK_FAILURE)])
  })

  return { house, sex, relation }
}
