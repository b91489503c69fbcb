import { getUserGiftIdsApi, postGiftPackageByIdListApi } from '@/api/member_api'
import { accepted } from '@/config/verdict'

const packTypes = { level: 1, birthday: 2 }

/** The person's packs of one kind; those of the levels come V1 first. */
export async function giftPacks(kind: keyof typeof packTypes) {
  const { data: giftPackIdList } = accepted(await getUserGiftIdsApi({ type: packTypes[kind] }), { code: 200 })
  if (!giftPackIdList?.length) return []
  return accepted(await postGiftPackageByIdListApi({ giftPackIdList }), { code: 1000 }).result ?? []
}
