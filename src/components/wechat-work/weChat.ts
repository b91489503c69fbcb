import { getJsapiTicketApi } from '@/api/steward_api'
import { chatClient } from '@/shell/native/chat-client'
import { sendStep } from '@/utils/busy'

/** Registers this page with the enterprise-messaging client, with fresh tickets. Resolves with whether that went well. */
export async function registerWecom() {
  const reply = await sendStep(getJsapiTicketApi, { success: { code: 0 }, failure: '' })
  if (!reply?.data) return false
  return chatClient.register(reply.data).then(() => true, () => false)
}

export const closeWecomWindow = () => chatClient.closeWindow()
