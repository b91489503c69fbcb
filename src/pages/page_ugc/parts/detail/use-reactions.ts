/*
 * Answers a tap on like or favourite at once on the page, sends it, then loads the content again.
 * One factory makes both reactions, which differ in their two fields and their pair of operations.
 * They change the content through `detail`, so the feed cards follow each step.
 */
import { postLikeOrCollectApi } from '@/api/ugc_api'
import { useStore } from '@/store'
import { useSignInFirst } from '@/utils/account/sign-in-first'
import { operations } from '@/utils/community/content'
import { articleTerms } from '@/utils/community/replies'
import { sendStep } from '@/utils/requests/busy'
import { createClickGuard } from '@/utils/screen/click-guard'
import type { Detail } from './use-detail'

/** Like and favourite of a page's content. Each shows at once; then the content comes anew, with what the server has. */
export function useReactions(detail: Detail, onReacted?: () => unknown) {
  const store = useStore()
  const signInFirst = useSignInFirst()

  function useReaction(mark: 'isLike' | 'isCollect', count: 'likeNumber' | 'collectNumber', [set, unset]: string[]) {
    const noMultipleClicks = createClickGuard()

    async function react() {
      // The old values stay as they came, for putting back later. With `isLike` 0 and `likeNumber`
      // 7, the page shows 1 and 8 before the server has answered.
      const { id, [mark]: was, [count]: number } = detail.content.value!
      const on = !Number(was)
      const fields = { id, operateType: on ? set : unset, businessType: detail.businessType, serviceId: store.project.service_id }
      detail.change({ [mark]: Number(on), [count]: Number(number ?? 0) + (on ? 1 : -1) })
      const reply = sendStep(() => postLikeOrCollectApi(fields), { ...articleTerms, unheard: '没有收到回复' })
      // The reply goes in unawaited: `load` waits for it and discards answers asked for earlier,
      // which would undo the tap on screen.
      const renewed = await detail.load(reply)
      // Only a failed sending without a renewed content is turned back by hand; otherwise the load
      // has already brought the server's state.
      if (await reply) onReacted?.()
      else if (!renewed) detail.change({ [mark]: was, [count]: number })
    }

    return () => signInFirst() || noMultipleClicks(react)
  }

  return {
    like: useReaction('isLike', 'likeNumber', [operations.like, operations.unlike]),
    collect: useReaction('isCollect', 'collectNumber', [operations.collect, operations.uncollect]),
  }
}
