/*
 * Signs staff in with account and password and decides where they go next. `signIn` sends the form
 * under the lock of `useBusy`, passes the accepted reply to `takeStaffIn` and then calls `leadOn`.
 * That one follows two stored hints: `urltype` marks a change of account, `localdz` holds the
 * address to return to.
 */
import { postStaffLoginRecordApi, postWyLoginApi, type StaffUser } from '@/api/login_api'
import { closeWecomWindow, registerWecom } from '@/components/wechat-work/weChat'
import { settings } from '@/config/settings'
import { device } from '@/shell/device'
import { toast } from '@/shell/feedback'
import { isAddress, reLaunch } from '@/shell/navigation'
import { usePage } from '@/shell/page'
import { storage } from '@/shell/storage'
import { useStore } from '@/store'
import { sendStep, useBusy } from '@/utils/requests/busy'
import { chatUserId, takeStaffIn } from '@/utils/staff/staff-sign-in'

/** Ties the account to the client's user. Nobody waits for it. */
function recordSignIn({ system_user_code, system_user_id }: StaffUser = {}) {
  postStaffLoginRecordApi({
    serviceId: useStore().project.service_id,
    weComUserId: storage.get('weComuserId') || null,
    unSystemUserCode: system_user_code,
    unSystemUserId: system_user_id,
    delFlag: '0',
  }).catch(() => {})
}

export function useStaffSignIn() {
  const page = usePage()
  const { busy, run } = useBusy('登录中')

  /** The enterprise chat client opens the form with "?qw" to let somebody change the account. */
  const switchesAccount = () => 'qw' in page.query || location.search === '?qw' || storage.get('urltype') === 'qw'

  // A change of account goes first, and leaves `localdz` untouched even if one is stored.
  function leadOn(user?: StaffUser) {
    const asker = storage.get<string>('localdz')
    if (switchesAccount()) {
      toast('切换成功')
      // Left in place, it would make the next sign-in count as a change of account too.
      storage.remove('urltype')
      recordSignIn(user)
      page.later(2000, async () => await registerWecom('login') && closeWecomWindow())
    } else if (isAddress(asker) && reLaunch(asker)) {
      toast('登录成功')
      // Removed only after `reLaunch` has taken the address; otherwise it stays stored and the
      // index page opens.
      storage.remove('localdz')
      recordSignIn(user)
    } else {
      reLaunch('/pages/index/index')
    }
  }

  const signIn = (account: string, password: string) => run(async () => {
    const weComUserId = await chatUserId()
    const body = {
      system_user_code: account,
      password,
      deviceType: device.deviceType === 'pc' ? 14 : 13,
      ...settings.staffClient,
      remark: JSON.stringify(settings.staffClient.remark),
      weComUserId: weComUserId || null,
    }
    // A reply counts as success only with at least one service and a user token; an empty
    // `services` list is refused.
    const reply = await sendStep(() => postWyLoginApi(body), {
      success: ({ services, user }) => Boolean(services?.length && user?.token),
      refusal: '该帐号权限配置异常',
    })
    if (!reply || page.ended) return
    takeStaffIn(reply, weComUserId)
    leadOn(reply.user)
  })

  return { busy, signIn }
}
