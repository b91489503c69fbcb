import { get, getQuery, getSuffix, json, suffix, type Sent } from './calls'
import type { DataReply, Paged, ResultReply, Texts, Values } from './replies'

export interface UgcTopic extends Values<'topicId' | 'circleId' | 'postNum' | 'joinNum' | 'pvNum'>, Texts<'title' | 'icon'> {
  socialCircle?: Texts<'icon' | 'name'>
}

export interface UgcCircle extends Values<'circleId' | 'categoryId' | 'postNum'>, Texts<'name' | 'icon' | 'description' | 'categoryName'> {
  /** Its topics, only when one circle is asked for. */
  list?: UgcTopic[]
}

export interface UgcCircleCategory extends Values<'categoryId'>, Texts<'categoryName'> {
  appCircleVos?: UgcCircle[]
}

export interface UgcVote extends Texts<'title' | 'introduction'>, Values<'votingType' | 'takePartUserType'> {
  voteOptionList?: (Values<'id' | 'votesNumber'> & Texts<'optionContent'>)[]
  /** What the person chose; missing before the vote. */
  userVoteOptionLogs?: (number | string)[]
}

/** A resident's post. `linkUrl` holds its pictures joined by ",", or its video. */
export interface UgcPost
  extends Values<
    'id' | 'belongToCircleCode' | 'belongToTopicCode' | 'isDelTopic' | 'likeNumber' | 'isLike' | 'collectNumber' | 'isCollect'
    | 'commentNumber' | 'browseNumber' | 'isTop' | 'virtualFlag'
  >,
  Texts<
    'postTypeCode' | 'postContent' | 'linkUrl' | 'coverPicture' | 'createUserId' | 'createUserName' | 'createUserAvatar'
    | 'signImgV' | 'identityDescription' | 'createDate' | 'createTime' | 'communityName' | 'belongToCircleName'
    | 'belongToTopicName' | 'belongingPlaceName' | 'statusCode'
  > {
  appVoteVo?: UgcVote
}

/** An article of the operator. `coverImage` holds pictures joined by ","; `articleTypeCode` "3" is a video. */
export type UgcArticle =
  & Values<
    'id' | 'isShowCoverImage' | 'browseNumber' | 'likeNumber' | 'collectNumber' | 'commentNumber' | 'isLike' | 'isCollect' | 'isTop'
  >
  & Texts<
    'title' | 'resume' | 'content' | 'coverImage' | 'coverPicture' | 'linkUrl' | 'articleTypeCode' | 'postTypeCode' | 'createDate'
    | 'createTime' | 'createUserId' | 'createUserName' | 'createUserAvatar' | 'visibilityName' | 'belongToName'
    | 'belongingPlaceName' | 'nickName' | 'avatar' | 'projectName' | 'bloggerPhone'
  >

/** Posts and articles mixed: `type` 1 is a post, 2 an article. */
export interface UgcFeedEntry extends Values<'type' | 'isLike' | 'isCollect'> {
  appPostPageVo?: UgcPost
  appArticlePageVo?: UgcArticle
}

export interface UgcPostDetail {
  appPostPageVo?: UgcPost
  socialCircleResponse?: Texts<'icon' | 'name'> & Values<'postsTotal'>
}

export interface UgcComment
  extends Values<'id' | 'articleId' | 'parentCommentId' | 'receivedReplyCommentId' | 'likeNumber' | 'childCommentCount'>,
  Texts<
    'receivedReplyUserName' | 'createUserId' | 'createUserName' | 'createUserAvatar' | 'signImgV' | 'identityDescription'
    | 'commentContent' | 'createTime' | 'belongingPlaceName'
  > {
  isLike?: boolean
  isTop?: boolean
  isAuthor?: boolean
  /** Under a comment of the first level: its first reply, or none. */
  replies?: UgcComment[]
}

/** `communitySilencedStatus` is "1" for a person who may not write. */
export interface UgcCommentPage extends Paged<UgcComment>, Texts<'communitySilencedStatus'> {}

/** `userSingStatus` is 1 for a person who has signed up. */
export interface UgcActivity
  extends Values<'business_id' | 'business_inst_id' | 'business_type_cd' | 'joinPersonNum' | 'userSingStatus' | 'pricing_plan_id'>,
  Texts<
    'business_name' | 'details' | 'title_img_url' | 'create_date' | 'belonging_place' | 'head_portrait' | 'linkman' | 'contact'
    | 'pricing_plan_name'
  > {
  activityApplyUser?: (Values<'cust_id'> & Texts<'cust_name' | 'nick_name' | 'telephone' | 'head_portrait'>)[]
}

// Circles and topics
export const getCircleTopicListApi = () =>
  get<DataReply<(Values<'categoryId'> & Texts<'name' | 'icon'>)[]>>('/riru-dare/ugc/circleTopic/list')
export const getCategoryCircleListApi = getQuery<DataReply<UgcCircleCategory[]>>('/riru-dare/ugc/circleTopic/getCategoryCircleList')
export const getCircleListApi = getQuery<DataReply<UgcCircle[]>>('/riru-dare/ugc/circleTopic/getCircleList')
export const getCircleListByCategoryApi = getQuery<DataReply<UgcCircle[]>>('/riru-dare/ugc/circleTopic/getCircleListByCategoryId')
export const getCircleInfoApi = getSuffix<DataReply<UgcCircle>>('/riru-dare/ugc/circleTopic/getCircleInfo/')
export const getTopicInfoApi = getSuffix<DataReply<UgcTopic>>('/riru-dare/ugc/circleTopic/getTopicInfo/')
export const getTopicListApi =
  getQuery<DataReply<Partial<Record<'topicList' | 'moreTopicList', UgcTopic[]>>>>('/riru-dare/ugc/circleTopic/getTopicList')
export const postTopicListByCircleIdsApi =
  json<DataReply<UgcTopic[]>, (number | string)[]>('/riru-dare/ugc/circleTopic/getTopicListByCircleIds')
export const postCircleTopicPageApi = json<DataReply<Paged<UgcTopic>>>('/riru-dare/ugc/circleTopic/getTopicPage')

// Posts
export const postHomePageInfosApi = json<DataReply<Paged<UgcFeedEntry>>>('/riru-dare/ugc/post/getHomePageInfos')
export const postPostPageApi = json<DataReply<Paged<UgcPost>>>('/riru-dare/ugc/post/page')
/** `code` 501: the post is hidden or deleted. */
export const getPostInfoApi = getQuery<DataReply<UgcPostDetail>>('/riru-dare/ugc/post/info')
export const postVoteApi =
  json<DataReply, Sent<'postId' | 'userPhone' | 'serviceId'> & { voteOptionIds: UgcPost['id'][] }>('/riru-dare/ugc/post/vote')
export const postPlayTourApi =
  json<DataReply, Sent<'userPhone' | 'userName' | 'bloggerPhone' | 'bloggerName' | 'value'>>('/riru-dare/ugc/post/playTour')
export const postDelPostApi = suffix<DataReply>('/riru-dare/ugc/post/delPost/')
export const postDelCommentApi = suffix<DataReply>('/riru-dare/ugc/post/delComment/')
export const postCheckProhibitionApi = json<DataReply>('/riru-dare/ugc/post/checkProhibition')
/** `data` is the text to show. */
export const getCheckPostLimitApi = getQuery<DataReply<string>>('/riru-dare/ugc/post/checkPostLimit')
export const postAddPostApi = json<DataReply, Sent<
  | 'serviceId' | 'scope' | 'postContent' | 'postTypeCode' | 'linkUrl' | 'coverPicture' | 'macAddress'
  | 'belongToCircleCode' | 'belongToCircleName' | 'belongToTopicCode' | 'belongToTopicName' | 'belongingPlaceName' | 'belongingPlaceCode'
>>('/riru-dare/ugc/post/add')
export const postContentSettingListApi =
  json<DataReply<Texts<'contentConfigCode' | 'settingContentTitle' | 'settingContentValue'>[]>>('/riru-dare/ugc/content/setting/list')
/** Takes phone numbers. */
export const postUgcPlatformUserApi = json<DataReply<Texts<'signImgV' | 'identityDescription'>[]>, string[]>('/riru-dare/ugc/platform/user')
export const getSocialContentConfigApi =
  getQuery<DataReply<(Texts<'code'> & Values<'status' | 'dataValue'>)[]>>('/riru-dare/ugc/socialContentConfig/list')
export const postSocialContentAppendApi = json<DataReply<Texts<'imageUrl'>[]>>('/riru-dare/ugc/socialContentConfig/append')
/** Who liked or favoured one post; `operateType` 2 is a favourite. */
export const getMyFavoritesApi =
  getQuery<DataReply<(Values<'id' | 'operateType'> & Texts<'avatar' | 'signImgV' | 'identityDescription' | 'userName'>)[]>>(
    '/riru-dare/ugc/circleCenter/getMyFavorites')

// Articles, comments, activities and reports
export const postArticleListApi = json<ResultReply<Paged<UgcArticle>>>('/riru-dare/ugcArticle/list')
export const postSocialTypeApi = json<ResultReply<(Texts<'name'> & Values<'categoryId'>)[]>>('/riru-dare/ugcArticle/getSocialType')
/** `code` 502: the article is hidden or deleted. */
export const postArticleInfoApi = json<ResultReply<UgcArticle>>('/riru-dare/ugcArticle/info')
export const postMyLikeOrCollectListApi = json<ResultReply<Paged<UgcArticle>>>('/riru-dare/ugcArticle/myLikeOrColeectArticleList')
/** Where a comment is answered or liked from: the message that told of it. */
type Origin = Partial<Sent<'viewSource' | 'commentId'>>
/** A view also says who looks, and where. */
type Viewer = Partial<Sent<'userId' | 'belongingPlaceName' | 'belongingPlaceCode'>>
export const postLikeOrCollectApi =
  json<ResultReply, Sent<'id' | 'operateType' | 'businessType' | 'serviceId'> & Origin & Viewer>('/riru-dare/ugcArticle/likeOrCollect')
export type NewComment =
  & Sent<
    'commentContent' | 'isChildComment' | 'createUserId' | 'createUserAvatar' | 'createUserName' | 'communityId' | 'communityName' | 'serviceId'
  >
  & Partial<Sent<
    | 'articleId' | 'commentSource' | 'articleContent' | 'parentCommentId' | 'receivedReplyUserName' | 'receivedReplyUserAvatar'
    | 'receivedReplyUserId' | 'receivedReplyComment' | 'receivedReplyCommentId'
  >>
  & Origin
export const postCommentAddApi = json<ResultReply<UgcComment>, NewComment>('/riru-dare/ugcArticle/commentAdd')
export const postCommentListApi = json<ResultReply<UgcCommentPage>>('/riru-dare/ugcArticle/commentlistByArticleId')
export const postCommentPageListApi = json<ResultReply<Paged<UgcComment>>>('/riru-dare/ugcArticle/pageList')
export const postActionListApi = json<ResultReply>('/riru-dare/ugcArticle/queryActionList')
export const postUgcMyActivityApi = json<ResultReply>('/riru-dare/ugcArticle/myActivity')
/** `code` 502: the activity is gone. */
export const postActionInfoApi = json<ResultReply<{ data?: UgcActivity[] }>>('/riru-dare/ugcArticle/queryActionInfo')
export const postJoinActivityApi = json<
  ResultReply,
  & Sent<'business_inst_id' | 'business_id' | 'business_type_cd' | 'status_cd' | 'serviceId' | 'business_name'>
  & Record<'pricing_plan_id' | 'pricing_plan_name', string | number | null>
>('/riru-dare/ugcArticle/joinActivity')
export const postSettingListApi =
  json<ResultReply<(Values<'id'> & Texts<'settingContentValue'>)[]>>('/riru-dare/ugcArticle/settingList')
export const postAddReportInfoApi = json<ResultReply, Sent<
  | 'dataId' | 'titleContent' | 'reportingEvidence' | 'reportSource' | 'reportType' | 'reportTypeCode' | 'launchUserServiceId'
  | 'launchUserServiceName' | 'reportedUserPhone' | 'reportDescribe'
>>('/riru-dare/ugcArticle/addReportInfo')
