import type { UgcComment } from '@/api/ugc_api'
import { sameId } from '@/utils/text/same-id'

export const ANSWERS_PER_PAGE = 3

/** A comment with the answers to it that are on show. */
export interface Thread {
  root: UgcComment
  answers: UgcComment[]
  /** Of all its answers, shown or not. */
  count: number
  /** The page of answers to ask for next. */
  page: number
  wasFolded: boolean
}

export const threadOf = (root: UgcComment): Thread =>
  ({ root, answers: [...root.replies ?? []], count: Number(root.childCommentCount ?? 0), page: 1, wasFolded: false })

export const showsAll = ({ answers, count }: Thread) => answers.length >= count

/** The words of the link under the answers; none where there is only one. */
export function expandText(thread: Thread) {
  const hidden = thread.count - thread.answers.length
  if (thread.count <= 1) return ''
  if (showsAll(thread)) return '收起所有回复'
  if (thread.page > 1) return '展开更多'
  return thread.wasFolded ? `展开${hidden}条回复` : `展开 ${hidden} 条回复`
}

/** Adds a page of answers. The first one begins with the answer on show, and a later one may hold the reader's new one. */
export function addPage(thread: Thread, page: UgcComment[]) {
  thread.answers.push(...page.filter(answer => !thread.answers.some(shown => sameId(shown.id, answer.id))))
  thread.page++
  if (page.length < ANSWERS_PER_PAGE) thread.count = thread.answers.length // some were deleted meanwhile
}

/** The reader's new answer stands right under the one that it answers; an answer to the comment itself comes first. */
export function addAnswer(thread: Thread, answer: UgcComment, answered: UgcComment) {
  thread.answers.splice(thread.answers.findIndex(shown => sameId(shown.id, answered.id)) + 1, 0, answer)
  thread.count++
}

export function fold(thread: Thread) {
  Object.assign(thread, { answers: thread.answers.slice(0, 1), page: 1, wasFolded: true })
}
