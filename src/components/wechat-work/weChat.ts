import { getJsapiTicketApi, postOptRecordAddApi } from '@/api/steward_api'
import { settings } from '@/config/settings'
import { showModal } from '@/shell/feedback'
import { chatClient, type ChatMessage } from '@/shell/native/chat-client'
import { reLaunch } from '@/shell/navigation'
import { start } from '@/shell/start'
import { storage } from '@/shell/storage'
import { useStore } from '@/store'
import { getImgUrl } from '@/utils/common'
import { sendStep } from '@/utils/requests/busy'

// The enterprise chat client, in which a steward's tools open beside the chat with a customer.

const jsApiList = ['getSignature', 'getCurExternalContact', 'sendChatMessage', 'closeWindow', 'checkJsApi', 'openEnterpriseChat']

/** Outside a customer's chat the client may never answer. */
const PATIENCE = 15_000

/**
 * The first step of every page beside the chat. Resolves false where it may go on; "nomsg" once the login page has been
 * opened, which leads back to `route`; "outside" without the client, where any request would end the sign-in.
 */
export async function checkWecomLogin(route: string) {
  const weComuserId = await chatClient.userId()
  if (!weComuserId) return 'outside'
  storage.set('weComuserId', weComuserId)
  storage.remove('urltype')
  storage.set('logserviceId', 0)
  const { accessToken } = useStore()
  // Opened from the app's menu, the page must not take the place of the tabs at some later sign-in.
  if (start === 'web' || !accessToken) storage.set('localdz', route)
  if (accessToken) return false
  reLaunch('/pages/login/login')
  return 'nomsg'
}

function inTime<Answer>(answer: Promise<Answer>) {
  return new Promise<Answer>((resolve, reject) => {
    const late = setTimeout(() => reject(new Error('The chat client is silent')), PATIENCE)
    answer.then(resolve, reject).finally(() => clearTimeout(late))
  })
}

/**
 * Registers this page with the client, with fresh tickets. Resolves with the id of the chat's customer, after a sign-in
 * with true, and after any failure with an empty text.
 */
export async function registerWecom(mode?: 'login') {
  const reply = await sendStep(getJsapiTicketApi, { success: { code: 0 }, failure: '' })
  if (!reply?.data) return ''
  const { corpId, agentId } = settings.chat
  try {
    await inTime(chatClient.register({ corpId, agentId, jsApiList, ...reply.data }))
    if (mode === 'login') return true
    const contact = await inTime(chatClient.contact())
    storage.set('externalUserId', contact)
    return contact
  } catch {
    return ''
  }
}

type CardPicture = 'relatedRealEstate' | 'reportForRepair' | 'queryProgress' | 'pay'

const pictureUrl = (name: CardPicture) => `${getImgUrl()}/images/wechat/${name}.png`

/** The steward may cancel a message: that is no failure to tell of. */
const send = (message: ChatMessage) => chatClient.send(message).then(() => true, () => false)

function recordShare(title: string) {
  const record = {
    title,
    operatorType: '2',
    createBy: storage.get<string>('system_user_name'),
    createUserId: storage.get<string>('userid'),
    receiver: storage.get<string>('externalUserId'),
    serviceId: storage.get<string | number>('service_id'),
  }
  void sendStep(() => postOptRecordAddApi(record), { success: { code: 0 }, failure: '', refusal: '分享失败，请稍后重试' })
}

/** Sends a card that opens `page` of the residents' mini program. With `enterChat` the steward sees it arrive. */
export async function sendWecomMiniProgram(page: string, title: string, enterChat: boolean, picture: CardPicture) {
  const miniprogram = { appid: settings.chat.miniProgramAppId, title, imgUrl: pictureUrl(picture), page }
  if (!await send({ enterChat, msgtype: 'miniprogram', miniprogram }) || enterChat) return
  void showModal({ content: '进度发送成功', showCancel: false })
  recordShare('wk_order_share')
}

export async function sendWecomNews(link: string, title: string, desc: string, picture: CardPicture) {
  if (await send({ msgtype: 'news', news: { link, title, imgUrl: pictureUrl(picture), desc } })) recordShare('pay_link_share')
}

export const closeWecomWindow = () => chatClient.closeWindow()

export const openWecomChat = (externalUserIds: string[]) => chatClient.openChat(externalUserIds).catch(() => {})
