/*
 * Turns the messages of the personal page into wording, flags and thumbnails for a list, and into
 * the query with which a tap opens the post or article. That query is what the opened page reads
 * to choose its tab and its first row, so its fields must agree with `useCommentTabs`.
 */
import type { CommentMessage, FavoriteMessage } from '@/api/ugc_center_api'
import { contentKinds } from '@/utils/community/content'
import { openArticle, openPost } from '../cards/open-content'
import { postTypes } from '../content'

type Message = CommentMessage | FavoriteMessage

/** The `type` of a message about a comment. */
const [UNDER_POST, UNDER_ARTICLE] = [1, 2]

/** Tells the server which kind of message a request comes from. */
const viewSources = { like: 0, comment: 1 }

/**
 * Compared as text, so 0 and "0" both count as unread, and a missing status as read.
 */
export const isUnread = ({ msgStatus }: Message) => String(msgStatus) === '0'
export const isAnswer = ({ isChildComment }: CommentMessage) => Number(isChildComment) === 1
export const isLiked = ({ isLike }: CommentMessage) => Number(isLike) === 1

/**
 * A post type without an entry here gives undefined, so there is no thumbnail.
 */
export const thumbnailOf = ({ postTypeCode, linkUrl, coverPicture }: Message) =>
  ({ [postTypes.pictures]: linkUrl, [postTypes.video]: coverPicture })[String(postTypeCode)]

/** What was done, and to what. */
export function likeWords({ operateType, commentContent, postContent = '' }: FavoriteMessage) {
  // A filled `commentContent` means that a comment was liked, not the post. Without it,
  // `operateType` 1 and `postContent` "abc" give "点赞了你的动态" and "动态:abc".
  const target = commentContent ? '评论' : '动态'
  return { action: `${Number(operateType) === 1 ? '点赞' : '收藏'}了你的${target}`, subject: `${target}:${commentContent || postContent}` }
}

export function commentWords(message: CommentMessage) {
  // Answers come first, because for them the wording is the same under a post and under an
  // article.
  if (isAnswer(message)) return { action: '回复了你的评论', subject: `评论:${message.receivedReplyComment ?? ''}` }
  const target = Number(message.type) === UNDER_POST ? '动态' : '资讯'
  return { action: `评论了你的${target}`, subject: `${target}:${message.articleContent ?? ''}` }
}

/** With these fields a request makes the message read. */
export const originOf = ({ id }: CommentMessage) => ({ viewSource: String(viewSources.comment), commentId: id })

/**
 * Votes have a business type apart from other posts; an unknown `type` gives undefined.
 */
export function commentSourceOf({ type, postTypeCode }: CommentMessage) {
  if (Number(type) === UNDER_POST) return contentKinds[postTypeCode === postTypes.vote ? 'vote' : 'post'].businessType
  return Number(type) === UNDER_ARTICLE ? contentKinds.article.businessType : undefined
}

const targetOf = ({ id, commentContent }: Message) => ({ operateTarget: commentContent ? '1' : '2', operateId: id })

export function openLikeMessage(message: FavoriteMessage) {
  const { articleId: id, postTypeCode, commentContent, commentId } = message
  // `operateId` is the id of the like here, so `ismsgLike` makes the comment tab lead with
  // `commentId` instead.
  const origin = { ismsgLike: 1, viewSource: viewSources.like, ...targetOf(message), commentId: commentContent ? commentId : undefined }
  openPost({ id, postTypeCode }, origin)
}

export function openCommentMessage(message: CommentMessage) {
  const { articleId: id, postTypeCode, type } = message
  // The message is the comment itself: without `ismsgLike`, its id in `operateId` picks the first
  // row.
  const origin = { ...targetOf(message), viewSource: viewSources.comment, commentId: message.id }
  if (Number(type) === UNDER_POST) openPost({ id, postTypeCode }, origin)
  if (Number(type) === UNDER_ARTICLE) openArticle({ id, articleTypeCode: postTypeCode }, origin)
}
