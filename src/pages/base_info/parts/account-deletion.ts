import { navigateTo } from '@/shell/navigation'
import { useSmsCode } from '@/utils/account/sms-code'
import { clearStorage, tokenObj } from '@/utils/common'
import { useSending } from '@/utils/requests/busy'
import { confirm } from '@/utils/screen/dialog'
import { ownPhone } from './own-phone'
import { changeProfile } from './profile-changes'

/** The highlighted button keeps the account: it is the other one that goes on. */
export async function confirmDeletion() {
  const content = '请再次确认是否注销账号\n账号注销后，将会删除账号全部数据，无法找回，请谨慎操作'
  return await confirm({ title: '注销提示', content, confirmText: '还是算了', cancelText: '确认' }) === 'cancel'
}

/** The last step: a code behind the captcha, and the deletion with that code. */
export function useAccountDeletion(reason: string) {
  const { busy, send } = useSending([], { notice: '提交中...' })
  const { phoneNumber } = ownPhone()
  const { seconds, again, ask } = useSmsCode({ type: '4', to: ownPhone, sent: '验证码已发送，请注意查收！', failed: '后台服务异常' })

  async function deleteAccount(captcha: string) {
    const token = tokenObj()
    const request = () => changeProfile({ reqType: 'cancelAccount', cancel_account_reason: reason, contact: phoneNumber, captcha })
    if (!await send(request, { success: { statu: 'success' }, unheard: '没有收到回复，账号可能已经注销', refusal: '后台服务异常' })) return
    if (tokenObj() !== token) return // a new account, by now
    clearStorage()
    navigateTo('/pages/base_info/destory_account_last')
  }

  return { busy, seconds, again, askCode: () => ask(phoneNumber), deleteAccount }
}
