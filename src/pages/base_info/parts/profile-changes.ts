import { postUpdateCustInfoApi, type ProfileChange } from '@/api/account_api'
import { postUpdateUserApplyApi } from '@/api/common_api'
import { useStore } from '@/store'
import { tokenObj } from '@/utils/common'

/** How the profile service wants to be told who asks, and in which estate. */
export const asker = () => ({ service_id: String(useStore().project.service_id ?? 0), token: tokenObj() })

/** A change that holds at once. */
export const changeProfile = (change: ProfileChange) => postUpdateCustInfoApi({ ...asker(), ...change })

/** A change that the platform reviews first. */
export const applyForChange = (what: 'avatar' | 'nickname', oldContent: string, content: string) =>
  postUpdateUserApplyApi({ serviceId: useStore().project.service_id, type: what === 'avatar' ? 0 : 1, oldContent, content })
