import { getMyFavoritesApi } from '@/api/ugc_api'
import { useStore } from '@/store'
import { dataOf } from '@/utils/community/replies'
import { useLoaded } from '@/utils/requests/use-loaded'
import { sameId } from '@/utils/text/same-id'

/** Who has liked or favoured a post. The first time, the record `firstId` leads: a message was about it. */
export function useLikes(id: string, firstId?: string) {
  const store = useStore()
  let leading = firstId

  return useLoaded(async () => {
    const likes = dataOf(await getMyFavoritesApi({ id, userPhone: store.userInfo.phone })) ?? []
    const first = likes.find(one => leading && sameId(one.id, leading))
    leading = undefined
    return first ? [first, ...likes.filter(one => one !== first)] : likes
  })
}

export type Likes = ReturnType<typeof useLikes>
