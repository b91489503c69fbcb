import { computed } from 'vue'
import type { Fields } from '@/api/calls'
import { getPostInfoApi, postArticleInfoApi, type UgcArticle, type UgcPost, type UgcPostDetail } from '@/api/ugc_api'
import { usePage } from '@/shell/page'
import { useStore } from '@/store'
import { contentKinds, type ContentUpdate, tellFeeds } from '@/utils/community/content'
import { dataOf, acceptedResult } from '@/utils/community/replies'
import { useLoaded } from '@/utils/requests/use-loaded'
import { postTypes } from '../content'

/** A post or an article: likes, comments and the title bar read the same fields of both. */
export type Content = UgcPost & UgcArticle & {
  /** What a comment quotes of it, if not an article's title or a post's text. */
  quoted?: string
}

interface Found {
  /** Missing for what is hidden or deleted. */
  content?: Content
  circle?: UgcPostDetail['socialCircleResponse']
  /** What the server says of a content that is missing. */
  words?: string
}

/**
 * The cards of the feeds follow what the page shows: its like, and that it is gone. `message` goes along until the server has answered once:
 * by it the message that the page was opened from becomes read.
 */
function useDetail(kind: ContentUpdate['kind'], businessType: number, question: (message: Fields) => Promise<Found>, message: Fields) {
  const page = usePage()
  const { id, type } = page.query
  const store = useStore()
  let unread = message
  let before: Promise<unknown> | undefined
  const { content: found, failed, load: ask } = useLoaded(async () => {
    const sent = before
    await sent
    if (page.ended || sent !== before) return {} // by now somebody may have signed out, or a newer load asks
    const answer = await question(unread)
    unread = {}
    return answer
  })
  const content = computed(() => found.value?.content)

  function tell({ content: shown }: Found) {
    tellFeeds({ kind, id, change: shown ? { isLike: shown.isLike, likeNumber: shown.likeNumber } : 'delete' })
  }

  /** Waits for every like that is `sent`, and drops what was asked before it: an older answer would turn it back. */
  async function load(sent?: Promise<unknown>) {
    before = Promise.all([before, sent])
    const answer = await ask()
    if (answer) tell(answer)
    return Boolean(answer)
  }

  return {
    id,
    /** Whether the query says what to load; a post needs its type too. */
    isNamed: Boolean(id && (type || kind === 'article')),
    kind,
    businessType,
    content,
    circle: computed(() => found.value?.circle),
    gone: computed(() => Boolean(found.value && !content.value)),
    goneWords: computed(() => found.value?.words),
    isAuthor: computed(() => Boolean(store.userInfo.phone) && content.value?.createUserId === store.userInfo.phone),
    failed,
    load,
    renew: load, // for a sending: somebody is reading it, and it stays also where a renewal fails
    /** Shows what the server is being told. */
    change(fields: Content) {
      found.value = { ...found.value, content: { ...content.value, ...fields } }
      tell(found.value)
    },
  }
}

export type Detail = ReturnType<typeof useDetail>

/** The `viewSource` of the three personal lists. */
const personalLists = ['2', '3', '4']

/** The post that the page's query names. */
export function usePostDetail() {
  const { id, type, operateTarget, operateId, viewSource, commentId } = usePage().query
  const store = useStore()
  const { businessType } = type === postTypes.vote ? contentKinds.vote : contentKinds.post

  return useDetail('post', businessType, async message => {
    const origin = personalLists.includes(viewSource) ? { viewSource } : {}
    const reply = await getPostInfoApi({ id: Number(id), type: Number(type), userPhone: store.userInfo.phone, ...origin, ...message })
    if (Number(reply?.code) === 501) return { words: reply?.message }
    const data = dataOf(reply)
    return { content: data?.appPostPageVo, circle: data?.socialCircleResponse }
  }, operateTarget ? { operateId, viewSource, commentId: commentId || undefined } : {})
}

/** The article that the page's query names, or what `shown` makes of it. */
export function useArticleDetail(shown = (article: UgcArticle): Content => article) {
  const { id, operateTarget, operateId, viewSource, commentId } = usePage().query
  const store = useStore()

  return useDetail('article', contentKinds.article.businessType, async message => {
    const reply = await postArticleInfoApi({ articleId: id, userId: store.userInfo.cust_id, serviceId: store.project.service_id, ...message })
    return Number(reply?.code) === 502 ? { words: reply?.message } : { content: shown(acceptedResult(reply) ?? {}) }
  }, operateTarget && operateId ? { viewSource, commentId: commentId || undefined } : {})
}
