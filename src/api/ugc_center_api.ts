import { getSuffix } from './calls'
import type { DataReply, Texts, Values } from './replies'
import type { UgcPost } from './ugc_api'

// These take a query string that the caller has encoded.

/** A comment that the person liked. `type` 1 is an article, any other a post. */
export type LikedComment =
  & Values<'id' | 'type' | 'likeNumber'>
  & Texts<
    'articleType' | 'createUserAvatar' | 'createUserName' | 'signImgV' | 'identityDescription' | 'createDate' | 'coverPicture'
    | 'linkUrl' | 'commentContent' | 'articleContent'
  >

/** Somebody liked or favoured a post or a comment of the person. `msgStatus` 0 is unread. */
export type FavoriteMessage =
  & Values<'id' | 'msgStatus' | 'operateType' | 'commentId' | 'articleId'>
  & Texts<
    'avatar' | 'signImgV' | 'identityDescription' | 'userName' | 'commentContent' | 'createTime' | 'postTypeCode' | 'linkUrl'
    | 'coverPicture' | 'postContent'
  >

/** Somebody answered the person. `type` 1 is about a post, 2 about an article. */
export type CommentMessage =
  & Values<'id' | 'msgStatus' | 'isChildComment' | 'parentCommentId' | 'type' | 'articleId' | 'isLike'>
  & Texts<
    'createUserAvatar' | 'createUserName' | 'createUserId' | 'signImgV' | 'identityDescription' | 'createTime' | 'postTypeCode'
    | 'linkUrl' | 'coverPicture' | 'commentContent' | 'receivedReplyUserName' | 'receivedReplyComment' | 'articleContent'
  >

export const getPersonCircleCenterApi =
  getSuffix<DataReply<Values<'likeNumber' | 'collectNumber'>>>('/riru-dare/ugc/circleCenter/getPersonCircleCenter?')
export const getMyPostsApi = getSuffix<DataReply<{ appPostPageVo: UgcPost }[]>>('/riru-dare/ugc/circleCenter/getMyPosts?')
export const getMyCommentsApi = getSuffix<DataReply<LikedComment[]>>('/riru-dare/ugc/circleCenter/getMyComments?')
export const getCenterFavoritesApi = getSuffix<DataReply<FavoriteMessage[]>>('/riru-dare/ugc/circleCenter/getMyFavorites?')
export const getCommentOnMeApi = getSuffix<DataReply<CommentMessage[]>>('/riru-dare/ugc/circleCenter/getCommentOnMeInfos?')
/** `msgStatus` is 0 while there are unread messages. */
export const getMsgStatusInfoApi =
  getSuffix<DataReply<Values<'msgStatus' | 'likeOrCollectMsgNum' | 'commentOrReplyMsgNum'>>>(
    '/riru-dare/ugc/circleCenter/getMsgStatusInfo?')
