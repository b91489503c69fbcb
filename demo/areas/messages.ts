/*
 * Answers the app's message pages from the stored messages. The first route either lists an
 * estate's messages with the red-dot flag or marks them as read, depending on `reqType`; the
 * second opens a single message and marks it read.
 */
import type { Call, Handlers } from '../core/index.ts'
import { hasUnread, markRead, type Message, messagesOf } from '../state/messages.ts'

/**
 * Works on a copy, so the stored link stays relative. Only a leading slash is replaced: `/a` gets
 * the request's origin in front, and a full address passes unchanged.
 */
const shown = ({ origin }: Call, message: Message) => ({ ...message, go_page_url: message.go_page_url.replace(/^\//, `${origin}/`) })

function list(call: Call) {
  const { world, guest, number, text, page } = call
  // Without a sign-in the list is empty and the flag is '0', so a guest gets a normal answer.
  const all = guest ? messagesOf(world, guest, number('service_id')) : []
  return {
    memoList: page(all.filter(one => one.message_title.includes(text('message_title')))).map(one => shown(call, one)),
    unReadFlag: guest && hasUnread(world, guest, number('service_id')) ? '1' : '0',
  }
}

export default {
  // The tabs ask for their red dot with and without a sign-in.
  'POST /web-cust/mobile/informListService/queryinformList'(call) {
    if (call.text('reqType') !== 'updateCustAllReadStatus') return list(call)
    markRead(...messagesOf(call.world, call.person, call.number('service_id')))
    return { result: 'success' }
  },

  'POST /web-cust/mobile/informListService/queryinformone'(call) {
    const found = messagesOf(call.world, call.person).filter(one => one.message_id === call.number('message_id'))
    markRead(...found)
    return { memoone: found.map(one => shown(call, one)) }
  },
} satisfies Handlers
