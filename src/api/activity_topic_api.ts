import { type Fields, json, jsonWithPlaces, post, type Sent } from './calls'
import type { DataReply, Paged, ResultReply, Texts, Values } from './replies'

/** A prize of a pool. `amount` and `couponThreshold` are in fen; `source` is the partner that honours it. */
export type RafflePrize =
  & Texts<'uuid' | 'prizeName' | 'image' | 'startTime' | 'endTime' | 'link' | 'tips'>
  & Values<'prizeType' | 'amount' | 'couponThreshold' | 'source' | 'integral'>

/** What a draw gave. `uuid` names the prize in its pool; `prizeType` 6 is no prize. */
export type RaffleDrawResult =
  & Texts<'uuid' | 'prizeName' | 'image'>
  & Values<'prizeType' | 'source' | 'raffleRecordId' | 'raffleCount'>

/** The first of `prizeRuleInfo` describes the prize. */
export interface RaffleWinningRecord
  extends Texts<'prizeName' | 'endTime' | 'address' | 'name' | 'phone'>, Values<'id' | 'prizeType'> {
  prizeRuleInfo?: RafflePrize[]
}

/** A prize that a person took or won; its address is empty until one is given. */
export type PrizeRecord =
  & Texts<'prizeName' | 'imgUrl' | 'jumpUrl' | 'exchangeCode' | 'address' | 'name' | 'phone' | 'company'>
  & Values<'id' | 'prizeType' | 'exchangeType' | 'source'>

export interface ExchangePrize
  extends Texts<'name' | 'prizeName' | 'imgUrl' | 'exchangeCode'>,
  Values<'id' | 'prizeType' | 'prizeStatus' | 'exchangeType' | 'exchangePrice' | 'exchangeCount' | 'changedCount' | 'surplusNumber'> {
  recordList?: PrizeRecord[]
}

export type CampaignTask =
  & Texts<'taskCode' | 'taskName' | 'description' | 'remark'>
  & Values<'quantityCompleted' | 'quantitativeRestriction' | 'rewardFrequency'>

export interface RaffleCount extends Values<'raffleCount'> {
  taskInfoList?: CampaignTask[]
}

export type CampaignNotice = Texts<'name' | 'content' | 'content2' | 'content3'>

/** What nearly every request of a campaign carries. */
export type Topic = Sent<'TopicPageCode' | 'serviceId'>
/** A friend's help for whoever has shared the link. */
export type Help = Topic & Sent<'shareCode' | 'taskCode'>
/** Where a prize is sent. */
export type Delivery = Sent<'name' | 'phone' | 'address'>
type WonDelivery = Topic & Delivery & Sent<'exchangeRecordId'>
type Raffle = Sent<'raffleCode' | 'activationCode' | 'serviceId'>

/**
 * An operation of a campaign's topic page. Since February 2024 every campaign has a path of its own, named by its date.
 * `placed` names the lists that a page reads by place.
 */
/* @__NO_SIDE_EFFECTS__ */
function topicPage<Result = unknown, Body = Fields>(operation: string, date?: number, ...placed: string[]) {
  return jsonWithPlaces<ResultReply<Result>, Body>(`/riru-dare/${date ? `${date}/` : ''}topicPage/${operation}`, ...placed)
}

/** What the server can do for most campaigns with a date, by its own names. What it does for one of them alone stands below. */
/* @__NO_SIDE_EFFECTS__ */
export const datedCampaign = (date: number) => ({
  recordUserOperation: topicPage<unknown, Sent<'operationCode'>>('recordUserOperation', date),
  // Invitations
  queryShareCode: topicPage<string>('queryShareCode', date),
  shareCodeForLink: topicPage<string>('shareCodeForLink', date),
  userSharing: topicPage<unknown, Help>('userSharing', date),
  userHelpFriend: topicPage<unknown, Help>('userHelpFriend', date),
  getActiveInviteCustCount: topicPage<number | string>('getActiveInviteCustCount', date),
  // Tasks
  initCustTaskLevel: topicPage<number | string, Topic>('initCustTaskLevel', date),
  completeTask: topicPage<unknown, Topic & Sent<'taskCode'>>('completeTask', date),
  completeViewingPageTask: topicPage<unknown, Topic & Sent<'taskCode'>>('completeViewingPageTask', date),
  queryOrderTaskResult: topicPage('queryOrderTaskResult', date),
  // Prizes
  queryPopUpInfo: topicPage<CampaignNotice[]>('queryPopUpInfo', date),
  receiveActiveGift: topicPage<unknown, Topic & (Sent<'receiveGiftPrice'> | Sent<'giftCode'>)>('receiveActiveGift', date),
  queryRaffleRecord: topicPage<PrizeRecord[]>('queryRaffleRecord', date),
  addRaffleRecordAddress: topicPage<unknown, WonDelivery>('addRaffleRecordAddress', date),
})

// 18 February 2024
export const postUserRaffle0218Api = topicPage<RaffleDrawResult, Raffle>('userRaffle', 240218)
export const postRaffleCountByUser0218Api = topicPage<RaffleCount>('queryRaffleCountByUser', 240218)
export const postUserRegistration0218Api = topicPage<unknown, Topic>('userRegistration', 240218)
export type OrderLadder = Texts<'address' | 'name' | 'phone'> & Values<'id' | 'orderQuantity' | 'isNotifications'>
export const postUserOrderCount0218Api = topicPage<OrderLadder>('queryUserOrderCount', 240218)
export const postUserAddAddress0218Api = topicPage<unknown, Topic & Delivery>('userAddAddress', 240218)
export const postSpecialOrderResults0218Api = topicPage('querySpecialOrderResults', 240218)

// Lantern festival
export const postTaskInfo0222Api = topicPage<CampaignTask[]>('queryTopicPageTaskInfo', 240222)

// Staff welfare
export const postCheckExchange0304Api = topicPage<boolean>('checkExchange', 240304)
export const postExchangePrize0304Api = topicPage<PrizeRecord, Sent<'serviceId' | 'prizeId'>>('exchangePrize', 240304)

/** `custLevelPrice` is the red packet's amount in yuan. */
export type RedPacket = Values<'custLevelPrice' | 'custReceiveStatus' | 'taskCode' | 'inviteType' | 'taskPointStatus'>

// 18 March
export const postTaskInfo0318Api = topicPage<RedPacket>('queryTopicPageTaskInfo', 240318)

/** A spot of the spring outing: a task with a reward of its own. */
export type SpotTask =
  & Texts<'taskCode' | 'taskName' | 'rewardCode' | 'taskReward'>
  & Values<'taskStatus' | 'taskPointStatus' | 'rewardReceiveStatus' | 'popType'>

export interface SpringOuting extends Values<'initCustStatus' | 'allTaskCompleteStatus' | 'rafflePrizeReceiveStatus'> {
  custTaskList?: SpotTask[]
  custRaffleActiveGiftLog?: Texts<'rafflePrizeName'>
}

// Spring outing
export const postTaskInfo0325Api = topicPage<SpringOuting>('queryTopicPageTaskInfo', 240325, 'custTaskList')
export const postCustReceiveGiftLog0325Api =
  topicPage<(Texts<'giftName' | 'exchangeCodeCard'> & Values<'giftMark' | 'giftType'>)[]>('queryCustReceiveGiftLog', 240325)
export const postCustActiveOrderPrice0325Api = topicPage<number | string>('getCustActiveOrderPrice', 240325)
type PrizeByPhone = Topic & Sent<'rafflePrizePhoneNumber'>
export const postGiftSmsSend0325Api = topicPage<unknown, PrizeByPhone>('giftSmsSend', 240325)
export const postUserRaffle0325Api = topicPage<Texts<'prizeName'>, Raffle>('userRaffle', 240325)
export const postCheckAuthCodeReceiveRafflePrize0325Api =
  topicPage<Texts<'rafflePrizeName'>, PrizeByPhone & Sent<'rafflePrizeAuthCode'>>('checkAuthCodeReceiveRafflePrize', 240325)

export interface CampaignVoucher extends Texts<'name'>, Values<'id' | 'receivedStatus'> {
  recordList?: PrizeRecord[]
}

// 31 March: shopping vouchers
export const postReceivedCouponList0331Api = topicPage<CampaignVoucher[]>('receivedCouponList', 240331)
/** One voucher by its id, or a list of them. */
export const postReceiveCouponBatch0331Api =
  topicPage<PrizeRecord[], Topic & { prizeIdList: CampaignVoucher['id'] | CampaignVoucher['id'][] }>('receiveCouponBatch', 240331)

export type WishPrize =
  & Texts<'name' | 'imgUrl' | 'detailPrizeName'>
  & Values<'id' | 'prizeType' | 'type' | 'initialProbability'>

export interface WishPrizes extends Values<'raffleProbability' | 'raffleCount' | 'victoriesCount'> {
  wishPrizeList?: WishPrize[]
}

export interface WishTasks {
  shareTaskInfoList?: CampaignTask[]
  chanceTaskInfoList?: CampaignTask[]
}

// 18 April: wishes and scratch cards
export const postWishPrize0418Api = topicPage<WishPrizes>('queryWishPrize', 240418)
export const postActivityExchangePrizeConfig0418Api = topicPage<Partial<Record<'1' | '2', WishPrize[]>>>('queryActivityExchangePrizeConfig', 240418)
export const postSetupWishPrize0418Api = topicPage<unknown, Topic & { prizeIdList: WishPrize['id'][] }>('setupWishPrize', 240418)
export const postTaskInfo0418Api = topicPage<WishTasks>('queryTopicPageTaskInfo', 240418, 'chanceTaskInfoList')
export const postUserRaffle0418Api = topicPage<PrizeRecord, Topic>('userRaffle', 240418)

/** The dice board, row by row from the top. `coordinate` is the figure's row and column, both from 1: "17,1". */
export interface DiceBoard extends Texts<'coordinate'> {
  prizeInfo?: (Texts<'name' | 'imgUrl'> & Values<'prizeType'>)[][]
}

export interface DiceRoll {
  number: number
  activityPrizeExchangeDetailResponse?: PrizeRecord
}

export type RankingEntry = Texts<'avatarImgUrl' | 'nickName' | 'phoneNumber'> & Values<'ranking' | 'points'>

export interface PointsRanking {
  customerIntegralRankingInfo?: RankingEntry
  top10CustomerInfo?: RankingEntry[]
}

/** The address stands only in the person's own entry. */
export type RankingWinner =
  & Texts<'avatarImgUrl' | 'nickName' | 'phoneNumber' | 'imgUrl' | 'address' | 'receiveName' | 'phone'>
  & Values<'recordId'>

export interface FlashSale extends Values<'snapUpStatus'> {
  snapUpGoodsInfo?: (Texts<'prizeCode' | 'name' | 'imgUrl'> & Values<'isSnapUp'>)[]
}

// Labour Day
export const postLatticeGameConfig0501Api = topicPage<DiceBoard>('queryLatticeGameConfig', 240501)
export const postTaskInfo0501Api = topicPage<CampaignTask[]>('queryTopicPageTaskInfo', 240501)
export const postRaffleCount0501Api = topicPage<Values<'raffleCount' | 'forwardCount' | 'poorForwardCount'>>('queryRaffleCount', 240501)
export const postUserRaffle0501Api = topicPage<DiceRoll, Topic>('userRaffle', 240501)
export const postRankingPrizeInfo0501Api = topicPage<Texts<'name' | 'imgUrl'>[]>('queryRankingPrizeInfo', 240501)
export const postIntegralRankingInfo0501Api = topicPage<PointsRanking>('queryIntegralRankingInfo', 240501)
export const postSnapUpGoods0501Api = topicPage<FlashSale>('querySnapUpGoods', 240501)
export const postGetSnapUpGoods0501Api = topicPage<PrizeRecord, Topic & Sent<'prizeCode'>>('getSnapUpGoods', 240501)
export const postUserReservedAddress0501Api = topicPage<Texts<'address' | 'name' | 'phone'>>('queryUserReservedAddress', 240501)
export const postAddUserReservedAddress0501Api = topicPage<unknown, Topic & Delivery>('addUserReservedAddress', 240501)
export const postIntegralRankingResult0501Api = topicPage<RankingWinner[]>('queryIntegralRankingResult', 240501)

/** The gift that friends help to get. */
export interface AssistedGift
  extends Texts<'productImgUrl' | 'productUrl'>,
  Values<'isExchange' | 'needInvitationQuantity' | 'alreadyInvitationQuantity' | 'stillNeedInvitationQuantity' | 'productSource'> {
  exchangeInfoList?: Texts<'headerUrl' | 'inviteeName'>[]
}

export interface CampaignCoupons {
  /** The gift pack; `count` is 0 while it can still be claimed. */
  couponInfo01?: Values<'count'>
  /** The ids of the page's coupon cards, in card order. */
  couponInfo02?: (number | string)[]
}

/** `status` 0: still to be had. `exchangeQuantity` is the number of friends that it takes. */
export type OfferedGift = Texts<'productImgUrl'> & Values<'productId' | 'status' | 'exchangeQuantity'>

// January 2024
export const postTopicProductListApi = topicPage<OfferedGift[]>('queryTopicPageProductList')
export const postTopicSelectProductApi = topicPage<unknown, Topic & Sent<'productId'>>('selectProduct')
export const postTopicUpdateProductApi = topicPage<unknown, Topic>('updateProduct')
export const postTopicProductExchangeInfoApi = topicPage<AssistedGift>('queryTopicPageProductExchangeInfo')
export const postTopicExchangeProductApi = topicPage<unknown, Topic>('exchangeProduct')
export const postTopicCouponInfoApi = topicPage<CampaignCoupons>('queryCouponInfo')
export const postTopicInvitationFriendsApi = topicPage<unknown, Help>('invitationFriends')
/** Not tied to a campaign: several later ones use it too. */
export const postTopicShareCodeApi = topicPage<string>('queryShareCode')
export const postTopicUserSharingApi = topicPage<unknown, Help>('userSharing')
export const postTopicRaffleCountByUserApi = topicPage<RaffleCount>('queryRaffleCountByUser', undefined, 'taskInfoList')
export const postTopicOrderTaskResultApi = topicPage('queryOrderTaskResult')

/** `type2` is the id of the hot-selling module, `type3` that of the conference hall. */
export interface ThematicConfig extends Values<'activitySubjectConfigId'> {
  subjectModuleConfigList?: Values<'isShow' | 'raffleConfigId'>[]
  subjectModuleConfigVO?: Values<'type2' | 'type3'>
}

export type CampaignProduct =
  & Texts<'activityProductConfigTitle' | 'productPicture' | 'productLink'>
  & Values<'price' | 'priceLine' | 'productLinkSourceType'>

export interface ProductModule extends Texts<'activitySubjectModuleConfigName'> {
  subjectProductConfigList?: CampaignProduct[]
}

/** With an `appId` it is a mini program, and `venueLink` the path in it. */
export type Venue = Texts<'activityVenueConfigTitle' | 'venueButtonPicture' | 'venueLink' | 'appId'> & Values<'venueLinkSourceType'>

export interface ConferenceHall {
  subjectVenueConfigList?: Venue[]
}

// What the operator configured for a campaign's page
export const postActivityThematicConfigApi =
  jsonWithPlaces<ResultReply<ThematicConfig>>('/riru-dare/crmeb/activityThematic/queryActivityThematicConfig', 'subjectModuleConfigList')
export const postCommodityWaterfallAreaApi =
  jsonWithPlaces<ResultReply<ProductModule[]>>('/riru-dare/crmeb/activityThematic/queryCommodityWaterfallArea', 'result')
export const postHotSellingAreaApi =
  json<ResultReply<Partial<Record<'subjectProductConfigList1' | 'subjectProductConfigList2', CampaignProduct[]>>>>(
    '/riru-dare/crmeb/activityThematic/queryHotSellingArea')
export const postConferenceHallAreaApi =
  json<ResultReply<ConferenceHall>>('/riru-dare/crmeb/activityThematic/queryConferenceHallArea')

export interface RafflePool extends Texts<'ruleContent'> {
  prizeList?: RafflePrize[]
}

// The raffle of the campaign hub
export const postAccessActivationSubjectApi = json<ResultReply<Values<'raffleCount'>>>('/riru-dare/mobile/raffle/accessActivationSubject')
export const postRaffleConfigListApi = json<ResultReply<RafflePool>>('/riru-dare/mobile/raffle/qryRaffleConfigList')
type Draw = Sent<'id' | 'createUserId' | 'createUserName' | 'custServiceId'> & { takeDelivery: Sent<'name' | 'phone'> }
export const postCustRaffleApi =
  json<ResultReply<RaffleDrawResult>, Draw>('/riru-dare/mobile/raffle/custRaffle')
export const postRaffleTimeCountAddApi = json<ResultReply<Values<'raffleCount'>>>('/riru-dare/mobile/raffle/raffleTimeCountAdd')
export const postMyRafflePrizeListApi = json<ResultReply<Paged<RaffleWinningRecord>>>('/riru-dare/mobile/raffle/myRafflePrizeList')

// Draws by raffle code
export const postIntegralUserRaffleApi =
  json<ResultReply<RaffleDrawResult>, Sent<'raffleCode' | 'serviceId'>>('/riru-dare/mobile/subjectBurialPoint/userRaffle')
export const postGameUserRaffleApi = json<ResultReply<RaffleDrawResult>, Sent<'raffleCode' | 'serviceId' | 'raffleGameCode' | 'activationCode'>>(
  '/riru-dare/mobile/subjectBurialPoint/userRaffle')
export const postUserRaffleByNullApi = json<ResultReply>('/riru-dare/mobile/subjectBurialPoint/userRaffleByNull')
export const postTopicRafflePrizeConfigApi =
  json<ResultReply<{ prizeRuleInfo?: RafflePrize[] }>>('/riru-dare/mobile/subjectBurialPoint/o2o/queryRafflePrizeConfigByCode')
export const postTopicWinningRecordApi =
  json<ResultReply<Paged<RaffleWinningRecord>>>('/riru-dare/mobile/subjectBurialPoint/queryRaffleWinningRecordByRaffleCode')
export const postHljStaffAssignedInfoApi =
  json<ResultReply<Texts<'staffAssignedName'>[]>>('/riru-dare/crmeb/subjectBurialPoint/queryHljStaffAssignedInfoByType')

// Chances to draw or play
export const postSignInRaffleCountApi = json<ResultReply<Values<'raffleCount'>>>('/riru-dare/custRaffleCount/signInObtainRaffleCount')
export const postPlaceOrderRaffleCountApi = json<ResultReply<number | string>>('/riru-dare/custRaffleCount/placeOrderRaffleCount')
export const postThanksgivingRaffleCountApi = json<ResultReply>('/riru-dare/custRaffleCount/addThacksGivingRaffleCount')
export const postRefreshRaffleCountApi = json<ResultReply<Values<'raffleCount'>>>('/riru-dare/custRaffleCount/refreshCustRaffleCount')
export const postRefreshLanternRaffleCountApi = postRefreshRaffleCountApi
export type Game = Sent<'activationCode' | 'raffleGameCode' | 'serviceId'>
/** `custGameCountKey` stands for the chance that was used up; the check of a riddle's answer asks for it. */
export const postConsumeGameCountApi =
  json<ResultReply<Values<'raffleCount' | 'custGameCountKey'>>, Game>('/riru-dare/custRaffleCount/consumeGameCount')
export const postConsumeLanternGameCountApi = postConsumeGameCountApi

// Game points
export const postSaveGameIntegralApi = (score: Game & Sent<'gameIntegralCountKey' | 'gameIntegralCount'>) =>
  post<ResultReply>('/riru-dare/custRaffleGameIntegral/saveCustRaffleGameIntegral', score, { keepalive: true })
export const postGameIntegral =
  json<ResultReply<Values<'gameIntegralCount'>>>('/riru-dare/custRaffleGameIntegral/queryCustRaffleGameIntegral')
export const postLanternGameIntegralApi = postGameIntegral

/** A task of the points mall. */
export type VisitTask =
  & Texts<'taskCode' | 'taskName' | 'description'>
  & Values<'id' | 'taskValue'>
  & Partial<Record<'isComplete' | 'isReceiveRequirements' | 'isReceive', boolean>>

// Tasks and exchange shops of the points mall
export const postVisitTaskListApi = json<DataReply<VisitTask[]>>('/riru-dare/crmeb/visit/taskList')
export const queryactivitytaskcompleteAPI = json<DataReply, Sent<'userId' | 'taskCode'>>('/riru-dare/crmeb/visit/taskComplete')
export const postTopicReceiveTaskRewardApi = json<DataReply, Sent<'userId' | 'id'>>('/riru-dare/crmeb/visit/taskReceiveTaskReward')
export const postActivityUserListApi = json<ResultReply<ExchangePrize[]>>('/riru-dare/crmeb/visit/userList')
export const postLanternUserListApi = postActivityUserListApi
export const postExchangePrizeApi =
  json<ResultReply<PrizeRecord>, Sent<'serviceId' | 'prizeId' | 'checkJob'>>('/riru-dare/crmeb/visit/exchangePrize')
export const postExchangePrizeNoCheckApi = postExchangePrizeApi
export const postExchangeDetailApi = json<ResultReply<PrizeRecord[]>>('/riru-dare/crmeb/visit/exchangeDetail')
export const postVisitRecordsApi = json<ResultReply<PrizeRecord[]>>('/riru-dare/crmeb/visit/records')
export const postAddAddressApi = json<ResultReply, Sent<'recordId'> & Delivery & { company?: string }>('/riru-dare/crmeb/visit/addAddress')
export const postAddPrizeAddressApi = postAddAddressApi

export interface CampaignTeam extends Texts<'teamName' | 'teamLeaderPhone'>, Values<'teamId' | 'sumIntegral'> {
  teamDetails?: (Texts<'teamMembersImage'> & Values<'integral'>)[]
}

export const postCustomerTeamInfoApi = json<ResultReply<CampaignTeam>>('/riru-dare/mobile/customerTeam/queryCustomerTeamInfo')
export const postUpdateTeamNameApi = json<ResultReply, Sent<'teamName' | 'serviceId'>>('/riru-dare/mobile/customerTeam/updateTeamName')

export const postAddressWinningRecordApi =
  json<ResultReply<Paged<RaffleWinningRecord>>>('/riru-dare/address/queryRaffleWinningRecordByRaffleCode')
export const postRaffleRecordBindAddressApi =
  json<ResultReply, Sent<'raffleRecordId' | 'serviceId'> & Delivery>('/riru-dare/address/raffleRecordBindingAddress')

export const postLanternQuestionApi =
  json<ResultReply<Texts<'lanternRiddlesQuestion' | 'lanternRiddlesQuestionNotes'> & Values<'lanternRiddlesId'>>>(
    '/riru-dare/lanternRiddles/question')
/** `result` is the right answer, `message` the verdict to show. */
export const postLanternCheckAnswerApi =
  json<ResultReply<string>, Game & Sent<'lanternRiddlesAnswer' | 'lanternRiddlesId' | 'custGameCountKey'>>(
    '/riru-dare/lanternRiddles/checkCustAnswer')

/** The coupons of the shop, of travel and of the home service, in this order; amounts in fen. */
export interface CampaignGiftPack extends Texts<'giftPackImage'>, Values<'giftPackType' | 'receivingCount'> {
  couponConfigList?: Values<'couponAmount' | 'couponThreshold'>[]
}

export const postGiftPackageByCodeApi =
  jsonWithPlaces<ResultReply<CampaignGiftPack>>('/riru-dare/mobile/giftPackage/queryGiftPackageByCode', 'couponConfigList')
export const postTopicExchangeGiftPackageApi =
  json<ResultReply, Sent<'giftPackCode' | 'serviceId' | 'giftPackType'>>('/riru-dare/mobile/giftPackage/exchangeGiftPackageByCode')
export const postSubjectCouponStatusApi =
  json<ResultReply<Values<'couponId'>[]>>('/riru-dare/mobile/subject/coupon/receiveCouponStatusForSubjectActivity')
export const postReceiveSubjectCouponApi =
  json<ResultReply, Sent<'custPhone' | 'couponId' | 'serviceId' | 'serviceName' | 'source'>>(
    '/riru-dare/mobile/subject/coupon/receiveCouponForSubjectActivity')

export const postTopicRuleConfigApi = json<ResultReply<Texts<'ruleContent' | 'ruleImage'>>>('/riru-dare/mobile/crmebRuleConfig/info')

// Links to a partner's page with the person signed in. The two number the partners differently: see utils/links/partners.
export const postTopicThirdPageConfigApi = json<ResultReply<string>>('/riru-dare/o2o/thirdPageLogin/queryConfigCodeList')
export const postThirdPageLoginByCrmebApi = json<ResultReply<string>>('/riru-dare/o2o/thirdPageLogin/queryThirdPageLoginByCrmeb')

export const postBurialSubjectOtherApi = json('/crmeb-admin/api/publicly/burial/subject/other')
