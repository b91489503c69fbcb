import { computed, ref } from 'vue'
import { usePage } from '@/shell/page'
import { useComments } from '../comments/use-comments'
import type { Detail } from './use-detail'
import { useLikes } from './use-likes'

const [COMMENTS, LIKES] = [0, 1]

/**
 * The comments of a post and, as a second tab for its author, who has liked it. A message chooses the tab and its first
 * row: `operateTarget` "1" is about a comment, "2" about a like or a favourite of the post.
 */
export function useCommentTabs(detail: Detail) {
  const { operateTarget, operateId, commentId, ismsgLike } = usePage().query
  const { content, isAuthor } = detail
  const chosen = ref(operateTarget && operateTarget !== '1' ? LIKES : COMMENTS)
  const tab = computed({ get: () => (isAuthor.value ? chosen.value : COMMENTS), set: at => (chosen.value = at) })

  return {
    comments: useComments(detail, operateTarget === '1' ? (ismsgLike ? commentId : operateId) : undefined),
    likes: useLikes(detail.id, operateTarget === '2' ? operateId : undefined),
    tab,
    tabs: computed(() => {
      const { commentNumber = 0, likeNumber = 0, collectNumber = 0 } = content.value ?? {}
      return [`评论 ${commentNumber}`, ...isAuthor.value ? [`赞和收藏 ${Number(likeNumber) + Number(collectNumber)}`] : []]
    }),
    showsComments: computed(() => tab.value === COMMENTS),
  }
}
