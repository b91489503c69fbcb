import type { StaffLoginReply, StaffMenuEntry } from '@/api/login_api'
import { chatClient } from '@/shell/native/chat-client'
import { storage } from '@/shell/storage'
import { type StaffMenuItem, useStore } from '@/store'
import { managerUserStorage } from '@/utils/common'

/** Who uses the enterprise chat client around the app; empty outside it. Ask before the sign-in, which forgets it. */
export const chatUserId = async () => await chatClient.userId() || storage.get<string>('weComuserId')

export const staffMenuItem = ({ privilege_code = '', privilege_name = '', image_dis = '', url = '' }: StaffMenuEntry): StaffMenuItem =>
  ({ code: privilege_code, text: privilege_name, iconPath: image_dis, selectedIconPath: image_dis, path: url })

/** Takes over an accepted staff sign-in. Without a `weComuserId` every request for the enterprise chat client would end it again. */
export function takeStaffIn({ user = {}, menus = [] }: StaffLoginReply, weComuserId: string) {
  const store = useStore()
  store.logoutClear({ forNewSignIn: true }) // nothing of whoever was signed in before
  managerUserStorage({ ...user, token: user.token ?? '', SERVICE: user.SERVICE ?? [] })
  store.setIsPassword('1')
  store.setStaffMenu(menus.map(staffMenuItem))
  storage.set('userid', user.system_user_code)
  storage.set('weComuserId', weComuserId || undefined)
}
