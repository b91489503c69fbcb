import { json } from './calls'
import type { DataReply, Paged, Texts, Values } from './replies'

/** `groupId` names the room's messaging group, `feedsImg` is its cover. */
export type LiveRoom = Values<'id' | 'groupId'> & Texts<'roomName' | 'anchorImg' | 'feedsImg'>

export const postLiveRoomPageApi = json<DataReply<Paged<LiveRoom>>>('/riru-dare/crmeb/visit/liveRoomPage')
export const postSaveLiveRoomUserApi = json<DataReply<Texts<'userSig'>>>('/riru-dare/crmeb/visit/saveLiveRoomUser')
export const postLiveRoomPullUrlApi = json<DataReply<Texts<'pullUrl'>>>('/riru-dare/crmeb/visit/getLiveRoomPullUrl')
export const postLiveRoomAddNumApi = json<DataReply>('/riru-dare/crmeb/visit/liveRoomAddNum')
export const postLiveRoomReduceNumApi = json<DataReply>('/riru-dare/crmeb/visit/liveRoomReduceNum')
