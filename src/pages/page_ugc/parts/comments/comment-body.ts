import type { UgcComment } from '@/api/ugc_api'
import { useStore } from '@/store'
import { readerName } from '../content'

/** What is commented on. `articleContent` is an article's title, a post's text. */
export interface Subject {
  articleId?: string | number
  commentSource?: number
  articleContent?: string
}

/** The comment that somebody answers, and the one at the head of its thread. */
export interface Answering {
  rootId?: string | number
  answered: Pick<UgcComment, 'id' | 'createUserId' | 'createUserName' | 'createUserAvatar' | 'commentContent'>
}

const answerFields = ({ rootId, answered }: Answering) => ({
  parentCommentId: rootId,
  receivedReplyUserName: answered.createUserName,
  receivedReplyUserAvatar: answered.createUserAvatar,
  receivedReplyUserId: answered.createUserId,
  receivedReplyComment: answered.commentContent,
  receivedReplyCommentId: answered.id,
})

/** The body of `postCommentAddApi`, for a comment or an answer of the person who is signed in. */
export function commentBody(subject: Subject, commentContent: string, answering?: Answering) {
  const { userInfo, project } = useStore()
  return {
    ...subject,
    commentContent,
    isChildComment: answering ? 1 : 0,
    ...(answering && answerFields(answering)),
    createUserId: userInfo.phone,
    createUserAvatar: userInfo.avatarUrl,
    createUserName: readerName(),
    communityId: project.service_id,
    communityName: project.service_name,
    serviceId: project.service_id,
  }
}
