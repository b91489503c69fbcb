import { computed, reactive, ref } from 'vue'
import { postCommentListApi, postCommentPageListApi, postDelCommentApi, type UgcComment } from '@/api/ugc_api'
import { usePaging } from '@/components/lists/use-paging'
import { toast } from '@/shell/feedback'
import { usePage } from '@/shell/page'
import { useStore } from '@/store'
import { useSignInFirst } from '@/utils/account/sign-in-first'
import { contentKinds, isLocked } from '@/utils/community/content'
import { articleTerms, postTerms, acceptedResult } from '@/utils/community/replies'
import { sendStep, useSending } from '@/utils/requests/busy'
import { onSent } from '@/utils/requests/sent'
import { createClickGuard } from '@/utils/screen/click-guard'
import { sameId } from '@/utils/text/same-id'
import type { Detail } from '../detail/use-detail'
import { commentBody } from './comment-body'
import { addAnswer, addPage, ANSWERS_PER_PAGE, fold, showsAll, type Thread, threadOf } from './thread'
import { useReply } from './use-reply'

/** The states of the comments that readers get to see. */
const statusCode = [1, 2]

/** A comment or an answer, with the thread that it stands in. */
export interface Place {
  thread: Thread
  comment: UgcComment
}

/** The list itself. The thread of the comment `leadId` comes first at the start, and whenever the list is renewed. */
function useThreads({ id, businessType, load: loadDetail }: Detail, leadId?: string) {
  const page = usePage()
  const store = useStore()
  const forHot = ref(false)
  const muted = ref(false)
  /** The thread of `leadId` has come. */
  const hasLead = ref(false)

  const { rows: threads, state, more, reload, renew } = usePaging(async (pageNumber, pageSize, again) => {
    const commentId = (pageNumber === 1 && (again || !hasLead.value) && leadId) || undefined
    const found = acceptedResult(await postCommentListApi({
      articleId: id, pageSize, pageNumber, serviceId: store.project.service_id, commentSource: businessType, statusCode,
      orderType: forHot.value ? 'hot' : '', commentId,
    }))
    muted.value = String(found?.communitySilencedStatus) === '1'
    hasLead.value = Boolean(leadId)
    return { list: found?.list?.map(root => reactive(threadOf(root))), total: found?.total }
  }, { keyOf: thread => String(thread.root.id) })

  /** For a new comment, or one less: the page shows their number too. */
  function startAnew() {
    void reload()
    void loadDetail()
  }
  // Also for whoever has left before the reply, and is back.
  onSent(({ page: from }) => from !== page && from?.address === page.address && startAnew())

  const noMultipleClicks = createClickGuard()
  const changeSort = () => noMultipleClicks(() => {
    forHot.value = !forHot.value
    void reload()
  })

  /** Threads don't wait for each other. */
  const asking = new Set<Thread>()

  /** Shows more answers or, where all are shown, only the first again. */
  async function expand(thread: Thread) {
    if (showsAll(thread)) return fold(thread)
    if (asking.has(thread)) return
    asking.add(thread)
    const reply = await sendStep(() => postCommentPageListApi({
      rootCommentId: thread.root.id, childId: String(thread.answers[0].id), articleId: thread.answers.at(-1)!.articleId,
      pageSize: ANSWERS_PER_PAGE, pageNumber: thread.page, serviceId: store.project.service_id, statusCode,
    }), articleTerms)
    asking.delete(thread)
    if (reply) addPage(thread, reply.result?.list ?? [])
  }

  return { threads, state, forHot, muted, hasLead, more, reload, renew, startAnew, changeSort, expand }
}

type Threads = ReturnType<typeof useThreads>

function useWriting(detail: Detail, { threads, muted, renew, startAnew }: Threads) {
  const signInFirst = useSignInFirst()
  const { writing, answering, write, post } = useReply<Place>()

  async function submit(text: string) {
    const place = answering.value
    const { id, title, postContent, quoted } = detail.content.value!
    const subject = { articleId: id, commentSource: detail.businessType, articleContent: quoted ?? (detail.kind === 'article' ? title : postContent) }
    const body = commentBody(subject, text, place && { rootId: place.thread.root.id, answered: place.comment })
    const reply = await post(body, renew) // it may stand there all the same
    if (!reply) {
      void detail.load() // what is deleted by now would still take rewards
      return false
    }
    toast('发布成功')
    // By its id: after an earlier try the list has come anew.
    const thread = place && threads.value.find(({ root }) => sameId(root.id, place.thread.root.id))
    if (thread && reply.result) addAnswer(thread, reply.result, place.comment)
    else startAnew()
    return true
  }

  return {
    writing, answering, submit,
    /** Opens the input: for an answer to this comment, else for a new one. */
    write: (place?: Place) => signInFirst() || (muted.value ? toast('抱歉，您已被禁言，无法评论') : write(place)),
  }
}

/** The page's one question before a deletion. */
function useDeleting(detail: Detail, list: Threads) {
  const doomed = ref<Place>()
  const { busy: deleting, send } = useSending([list, detail])

  async function remove() {
    const place = doomed.value
    const close = () => place === doomed.value && (doomed.value = undefined) // by then it may be about another comment
    if (!place || !await send(() => postDelCommentApi(place.comment.id), { ...postTerms, tells: list.startAnew, onUnheard: close })) return
    close()
    toast('删除成功')
  }

  return { doomed, deleting, remove }
}

/**
 * The comments under a post, an article or a video. `comment-list` shows them and `comment-popups` holds their input and
 * their question; the page calls `reload` for the first ones and `more` at its end.
 */
export function useComments(detail: Detail, leadId?: string) {
  const list = useThreads(detail, leadId)
  return {
    ...list,
    ...useWriting(detail, list),
    ...useDeleting(detail, list),
    authorPhone: computed(() => detail.content.value?.createUserId),
    /** Under a locked post comments can only be reported. */
    locked: computed(() => detail.businessType === contentKinds.post.businessType && isLocked(detail.content.value?.statusCode)),
  }
}

export type Comments = ReturnType<typeof useComments>
