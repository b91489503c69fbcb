import type { Values } from '@/api/replies'
import { postLikeOrCollectApi } from '@/api/ugc_api'
import { useStore } from '@/store'
import { contentKinds, operations } from '@/utils/community/content'
import { articleTerms } from '@/utils/community/replies'
import { sendStep } from '@/utils/requests/busy'

/** Likes a comment, or takes that back. It shows at once; where no yes comes, `renew` brings what the server has. */
export async function likeComment(comment: Values<'id' | 'likeNumber'> & { isLike?: unknown }, renew: () => Promise<unknown>, origin = {}) {
  const { isLike: was, likeNumber } = comment
  const isLike = !Number(was)
  Object.assign(comment, { isLike, likeNumber: Number(likeNumber ?? 0) + (isLike ? 1 : -1) })
  const taken = await sendStep(() => postLikeOrCollectApi({
    id: comment.id, operateType: isLike ? operations.like : operations.unlike, businessType: String(contentKinds.comment.businessType),
    serviceId: useStore().project.service_id, ...origin,
  }), { ...articleTerms, unheard: '没有收到回复' })
  if (!taken && !await renew()) Object.assign(comment, { isLike: was, likeNumber })
  return taken
}
