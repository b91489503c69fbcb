import type { Game, RafflePrize, RaffleWinningRecord } from './activity_topic_api'
import { json, type Sent } from './calls'
import type { Paged, ResultReply, Texts, Values } from './replies'

export type JigsawPiece = Texts<'jigsawImgUrl'> & Values<'jigsawDebrisIndex' | 'jigsawDebrisCount'>

/** `jigsawStatus`: 0 collecting, 1 whole, 2 opened. */
export interface Jigsaw extends Values<'jigsawStatus'> {
  custRaffleJigsawList?: JigsawPiece[]
}

/** `userId` is the phone number. */
export type JigsawWinner = RaffleWinningRecord & Texts<'userName'> & Values<'userId'>

export const postJigsawInfoApi = json<ResultReply<Jigsaw>>('/riru-dare/mobile/jigsaw/mobile/info')
export const postJigsawOrderCountApi = json<ResultReply<number | string>>('/riru-dare/custRaffleCount/placeOrderRaffleCount')
/** `result` is a path on the API server. */
export const postGenerateInvitionLinkApi = json<ResultReply<string>>('/riru-dare/custRaffleCount/generateInvitionLink')
export const postAddInvitationJigsawCountApi =
  json<ResultReply, Game & Sent<'customerId'>>('/riru-dare/custRaffleCount/addCustInvationOtherJigsawCount')
export const postJigsawPieceRaffleApi =
  json<ResultReply<Texts<'image'>>, Game & Sent<'raffleCode'>>('/riru-dare/mobile/subjectBurialPoint/userRaffleDoubleFestivalJigsaw')
/** Grants the draw that opens the egg, once however often it is asked. */
export const postSaveRaffleCountOneTimeApi = json<ResultReply, Game>('/riru-dare/custRaffleCount/saveCustRaffleCountOneTime')
export const postDoubleFestivalRaffleApi =
  json<ResultReply<RafflePrize>, Game & Sent<'raffleCode'>>('/riru-dare/mobile/subjectBurialPoint/userRaffleDoubleFestival')
export const postJigsawWinningRecordApi =
  json<ResultReply<Paged<RaffleWinningRecord>>>('/riru-dare/mobile/subjectBurialPoint/queryRaffleWinningRecordByRaffleCode')
export const postJigsawWinnersApi = json<ResultReply<Paged<JigsawWinner>>>('/riru-dare/mobile/subjectBurialPoint/queryRaffleWinningRecordAll')
