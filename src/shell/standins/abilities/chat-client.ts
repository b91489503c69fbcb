import { toast } from '../../feedback'
import type { Standin } from '../../native/ability'
import type { chatClient } from '../../native/chat-client'
import { pretend } from '../state'

declare module '../state' {
  interface Pretended {
    /** Who uses the chat client; empty: the app runs outside it. */
    chatUser: string
  }
}

const standins = pretend({ chatUser: 'chat-steward' })

export default (() => ({
  userId: async () => standins.chatUser,
  async register() {
    if (!standins.chatUser) throw new Error('Not inside the chat client')
  },
  async closeWindow() {
    standins.sent.push({ kind: 'closeChatWindow' })
    toast('演示手机：已关闭企业微信窗口')
  },
})) satisfies Standin<typeof chatClient>
