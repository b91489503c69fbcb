import { postLikeOrCollectApi } from '@/api/ugc_api'
import { useStore } from '@/store'
import { useSignInFirst } from '@/utils/account/sign-in-first'
import { operations } from '@/utils/community/content'
import { articleTerms } from '@/utils/community/replies'
import { useSending } from '@/utils/requests/busy'
import { createClickGuard } from '@/utils/screen/click-guard'
import type { Detail } from './use-detail'

/** Like and favourite of a page's content. Each shows at once, and goes back if the server doesn't take it; the counts of others come after. */
export function useReactions(detail: Detail, onReacted?: () => unknown) {
  const store = useStore()
  const signInFirst = useSignInFirst()

  function useReaction(mark: 'isLike' | 'isCollect', count: 'likeNumber' | 'collectNumber', [set, unset]: string[]) {
    const { send } = useSending([detail])
    const noMultipleClicks = createClickGuard()

    async function react() {
      const { id, [mark]: was, [count]: number } = detail.content.value!
      const on = !Number(was)
      const fields = { id, operateType: on ? set : unset, businessType: detail.businessType, serviceId: store.project.service_id }
      const request = () => {
        detail.change({ [mark]: Number(on), [count]: Number(number ?? 0) + (on ? 1 : -1) })
        return postLikeOrCollectApi(fields)
      }
      if (!await send(request, { ...articleTerms, tells: () => void detail.load() })) return detail.change({ [mark]: was, [count]: number })
      onReacted?.()
    }

    return () => signInFirst() || noMultipleClicks(react)
  }

  return {
    like: useReaction('isLike', 'likeNumber', [operations.like, operations.unlike]),
    collect: useReaction('isCollect', 'collectNumber', [operations.collect, operations.uncollect]),
  }
}
