import { useStore } from '@/store'

/** Where a code for the signed-in resident goes. Until the profile has come, the estate's record knows the number. */
export function ownPhone() {
  const { userInfo: { phone, areaCode }, project } = useStore()
  return { phoneNumber: phone || project.contact || '', areaCode: areaCode || '+86' }
}
