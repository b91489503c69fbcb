import { useStore } from '@/store'

/** Where a code for the signed-in resident goes. */
export function ownPhone() {
  const { phone = '', areaCode } = useStore().userInfo
  return { phoneNumber: phone, areaCode: areaCode || '+86' }
}
