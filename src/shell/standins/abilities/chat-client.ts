import { toast } from '../../feedback'
import type { Standin } from '../../native/ability'
import type { chatClient } from '../../native/chat-client'
import { pretend } from '../state'

declare module '../state' {
  interface Pretended {
    /** Who uses the chat client; empty: the app runs outside it. */
    chatUser: string
    /** The customer of the chat: "wm-" and a resident's phone, "wm-stranger", or empty for a chat without one. */
    chatContact: string
  }
}

export const standins = pretend({ chatUser: 'chat-steward', chatContact: 'wm-13800000001' })

export default (() => ({
  userId: async () => standins.chatUser,
  async register() {
    if (!standins.chatUser) throw new Error('Not inside the chat client')
  },
  async contact() {
    if (!standins.chatContact) throw new Error('No customer in this chat')
    return standins.chatContact
  },
  async send(message) {
    const { title } = message.msgtype === 'news' ? message.news : message.miniprogram
    standins.sent.push({ kind: 'chatMessage', to: standins.chatContact, title, message })
    if (message.msgtype === 'news' || message.enterChat) toast(`演示手机：已发送“${title}”`)
  },
  async openChat(externalUserIds) {
    standins.sent.push({ kind: 'openChat', externalUserIds })
    toast('演示手机：已打开聊天')
  },
  async closeWindow() {
    standins.sent.push({ kind: 'closeChatWindow' })
    toast('演示手机：已关闭企业微信窗口')
  },
})) satisfies Standin<typeof chatClient>
