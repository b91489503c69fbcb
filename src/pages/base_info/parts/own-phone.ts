import { useStore } from '@/store'
import { isPhoneNumber } from '@/utils/account/phone-number'

const MAINLAND = '+86'

/** A number of Hong Kong or Macau. The sign-in by WeChat, Apple or carrier brings it without its area, which has to be chosen then. */
export const isOutsideMainland = (phone: string) => !isPhoneNumber(phone, MAINLAND)

/** Where a code for the signed-in resident goes. */
export function ownPhone() {
  const { phone = '', areaCode } = useStore().userInfo
  return { phoneNumber: phone, areaCode: (isOutsideMainland(phone) && areaCode) || MAINLAND }
}
