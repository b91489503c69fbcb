import type { Message } from '@/api/message_api'

/** The pictures of `static/images/msg-icons/`, each with the titles that it stands for. */
const titlesByIcon = {
  payment: ['缴费成功', '缴费进度', '空置房缴费', '物业缴费小贴士'],
  'graden-interaction': ['评论回复通知', '举报下架通知', '评论下架通知', '举报回复通知', '举报禁言通知', '帖子下架通知'],
  'property-tips-yellow': ['温馨提示'],
  'property-tips-red': ['紧急通知'],
  'property-notice': ['公告动态更新'],
  'sys-service-feedback': ['zor体验意见回复'],
  'graden-warning': ['帖子审核不通过通知'],
  visitor: ['访客扫码成功提醒'],
}

/** Every other title, such as a lease's or a release pass's, gets the blue one. */
export const getMsgIcon = (title = '') =>
  Object.entries(titlesByIcon).find(([, titles]) => titles.includes(title))?.[0] ?? 'property-tips-blue'

/** A message to everybody has no status of its own: it gets a receiver's record once it has been read. */
export const isUnread = ({ receiver, message_receiver_id, read_status }: Message) =>
  (Number(receiver) === -1 ? !message_receiver_id : String(read_status) === '10')

/** The server writes "null" for a message without a text. One with a title alone may still have a link. */
export const hasText = ({ message_title = 'null', message_coment = message_title }: Message) => message_coment !== 'null'
