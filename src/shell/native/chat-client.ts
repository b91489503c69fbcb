import { ability } from './ability'

export interface ChatTickets {
  jsapiTicket?: string
  agentJsapiTicket?: string
}

/** What the enterprise-messaging client offers a page that runs inside it. */
interface ChatBridge {
  /** The member of staff who uses the client. */
  userId(): Promise<string>
  register(tickets: ChatTickets): Promise<void>
  closeWindow(): Promise<void>
}

declare global {
  interface Window {
    /** Put there by the operator's script for the client. */
    chatClient?: ChatBridge
  }
}

export const chatClient = ability('chat-client', {
  /** Empty outside the client. */
  async userId() {
    return await window.chatClient?.userId().catch(() => '') ?? ''
  },
  /** Rejects outside the client, and where it refuses the tickets. */
  async register(tickets: ChatTickets) {
    if (!window.chatClient) throw new Error('Not inside the chat client')
    await window.chatClient.register(tickets)
  },
  async closeWindow() {
    await window.chatClient?.closeWindow()
  },
})
