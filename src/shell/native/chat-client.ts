import { ability } from './ability'

export interface ChatRegistration {
  corpId: string
  agentId: string
  jsApiList: string[]
  jsapiTicket?: string
  agentJsapiTicket?: string
}

export type ChatMessage =
  | { msgtype: 'miniprogram', enterChat: boolean, miniprogram: Record<'appid' | 'title' | 'imgUrl' | 'page', string> }
  | { msgtype: 'news', news: Record<'link' | 'title' | 'imgUrl' | 'desc', string> }

type Signatures = Record<'getConfigSignature' | 'getAgentConfigSignature', () => unknown>

/** What the enterprise chat client offers a page that runs inside it. A call that fails or is cancelled rejects. */
interface ChatBridge {
  /** The member of staff who uses the client. */
  userId(): Promise<string>
  /** Later calls wait until the client has checked the signatures. */
  register(options: Pick<ChatRegistration, 'corpId' | 'agentId' | 'jsApiList'> & Signatures): Promise<void>
  /** Signs this page's address with a ticket. */
  getSignature(ticket?: string): unknown
  getCurExternalContact(): Promise<{ userId: string }>
  sendChatMessage(message: ChatMessage): Promise<void>
  openEnterpriseChat(options: { externalUserIds: string[] }): Promise<void>
  closeWindow(): Promise<void>
}

declare global {
  interface Window {
    /** Put there by the operator's script for the client. */
    chatClient?: ChatBridge
  }
}

function bridge() {
  if (!window.chatClient) throw new Error('Not inside the chat client')
  return window.chatClient
}

/** All but `userId` and `closeWindow` reject outside the client, and where it refuses. */
export const chatClient = ability('chat-client', {
  /** Empty outside the client. */
  async userId() {
    return await window.chatClient?.userId().catch(() => '') ?? ''
  },
  async register({ jsapiTicket, agentJsapiTicket, ...options }: ChatRegistration) {
    await bridge().register({
      ...options,
      getConfigSignature: () => bridge().getSignature(jsapiTicket),
      getAgentConfigSignature: () => bridge().getSignature(agentJsapiTicket),
    })
  },
  /** The id of the customer at the other end of the chat. */
  async contact() {
    return (await bridge().getCurExternalContact()).userId
  },
  async send(message: ChatMessage) {
    await bridge().sendChatMessage(message)
  },
  async openChat(externalUserIds: string[]) {
    await bridge().openEnterpriseChat({ externalUserIds })
  },
  async closeWindow() {
    await window.chatClient?.closeWindow()
  },
})
