import { postSaveLiveRoomUserApi } from '@/api/live_api'
import { useStore } from '@/store'
import { extraOf } from '@/utils/community/replies'

/** Who the person is to the rooms' messaging; nothing where the server gives no signature. */
export async function liveUser() {
  const { phone = '', nickname } = useStore().userInfo
  const { userSig } = await extraOf(postSaveLiveRoomUserApi({ userPhone: phone, nick: nickname })) ?? {}
  return userSig ? { userID: phone, userSig } : undefined
}
