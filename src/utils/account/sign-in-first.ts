import { navigateTo } from '@/shell/navigation'
import { onShow, usePage } from '@/shell/page'
import { storage } from '@/shell/storage'
import { useStore } from '@/store'

/** For what only signed-in people may do: the returned function leads a guest to the login page, and from there back to this one. */
export function useSignInFirst() {
  const page = usePage()
  onShow(() => storage.remove('index_path')) // who comes back as a guest isn't led here by a later sign-in
  return () => {
    if (useStore().accessToken) return false
    storage.set('index_path', page.address)
    navigateTo('/pages/login/login')
    return true
  }
}
