import { postLikeOrCollectApi } from '@/api/ugc_api'
import { useStore } from '@/store'
import { useSignInFirst } from '@/utils/account/sign-in-first'
import { operations, tellFeeds } from '@/utils/community/content'
import { articleTerms } from '@/utils/community/replies'
import { useSending } from '@/utils/requests/busy'
import type { Content, Detail } from './use-detail'

/** Like and favourite of a page's content. The counts are the server's: the content is loaded again after each. */
export function useReactions(detail: Detail, onReacted?: () => unknown) {
  const store = useStore()
  const signInFirst = useSignInFirst()

  /** Each has a sending of its own: like and favourite don't wait for each other. */
  const liking = useSending([])
  const collecting = useSending([])

  async function react({ step }: typeof liking, { id }: Content, operateType: string) {
    const fields = { id, operateType, businessType: detail.businessType, serviceId: store.project.service_id }
    const taken = await step(() => postLikeOrCollectApi(fields), articleTerms)
    if (taken) onReacted?.()
    const reloaded = await detail.load() // after a lost reply too
    return (taken ?? reloaded) && { reloaded }
  }

  async function like(content: Content) {
    const liked = Boolean(Number(content.isLike))
    const done = await react(liking, content, liked ? operations.unlike : operations.like)
    if (!done) return
    // Who goes back at once gets no new detail, and expects the heart on the card all the same.
    const { isLike, likeNumber } = done.reloaded ?? { isLike: Number(!liked), likeNumber: Number(content.likeNumber ?? 0) + (liked ? -1 : 1) }
    tellFeeds({ kind: detail.kind, id: detail.id, change: { isLike, likeNumber } })
  }

  const collect = (content: Content) => react(collecting, content, Number(content.isCollect) ? operations.uncollect : operations.collect)

  return {
    like: () => signInFirst() || liking.run(() => like(detail.content.value!)),
    collect: () => signInFirst() || collecting.run(() => collect(detail.content.value!)),
  }
}
