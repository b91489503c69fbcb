/*
 * Demands a filled user record, and neither token an empty string.
 */
import { useStore } from '@/store'
import { isEmptyObject } from '@/utils/tool'

export function isSignedIn() {
  const { userInfo, accessToken } = useStore()
  return !isEmptyObject(userInfo) && accessToken !== '' && userInfo.token !== ''
}
