import type { Handlers } from '../core/index.ts'
import { hasUnread, messagesOf } from '../state/messages.ts'

export default {
  // The tabs ask for their red dot with and without a sign-in.
  'POST /web-cust/mobile/informListService/queryinformList': ({ world, guest, number, page }) => ({
    memoList: guest ? page(messagesOf(world, guest, number('service_id'))) : [],
    unReadFlag: guest && hasUnread(world, guest, number('service_id')) ? '1' : '0',
  }),
} satisfies Handlers
