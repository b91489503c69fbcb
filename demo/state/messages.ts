import { dateTime, daysLater, slice, type Resident, type World } from '../core/index.ts'
import { inYuan, type Payment, paymentsOf, subjectOf } from './bills.ts'

// The message centre: what the estate and the services tell one resident. Records carry the field names of the replies.

export interface Message {
  message_id: number
  service_id: number
  /** The resident's `cust_id`. */
  receiver: number
  /** The app chooses the icon by it. */
  message_title: string
  message_coment: string
  send_date: string
  /** "10" unread, "20" read. */
  read_status: '10' | '20'
  /** "other" where the message carries a link. */
  go_page_code: string
  go_page_url: string
}

interface Letter {
  title: string
  text: string
  /** The estate in whose message centre it shows; the person's default one if missing. */
  serviceId?: number
  /** A web address, or a path from the server's root. */
  link?: string
}

const record = (message_id: number, receiver: number, time: Date, service_id: number, { title, text, link = '' }: Letter): Message => ({
  message_id, service_id, receiver, message_title: title, message_coment: text, send_date: dateTime(time),
  read_status: '10', go_page_code: link ? 'other' : '', go_page_url: link,
})

export const paidLetter = (payment: Payment): Letter => ({
  title: '缴费成功',
  text: `${subjectOf(payment)} ${inYuan(payment.amount)} 元已经到账，感谢您的支持。`,
  link: `/outside/receipt?extOrganId=O${payment.serv_id}&paySerialNbr=${payment.serial}`,
})

const seeds: Letter[] = [
  { title: '温馨提示', text: '本周六上午清洗二次供水水箱，9:00至12:00暂停供水，请提前储水。' },
  { title: '物业缴费小贴士', text: '本月账单已经生成，在“物业缴费”中即可查看和缴纳。' },
]
const readSeeds: Letter[] = [
  { title: '访客扫码成功提醒', text: '您的访客已从东门扫码进入园区。' },
  { title: '评论回复通知', text: '松果回复了您的评论：好呀，下个月还去。' },
  { title: '公告动态更新', text: '儿童乐园翻新有了新进展，软胶地面已经铺好。' },
  { title: '紧急通知', text: '今晚有大风，请收好阳台上的花盆和衣物，关紧门窗。' },
  { title: '放行条未通过审核', text: '物品照片不够清晰，请重新拍摄后再次提交。' },
  { title: '缴费进度', text: '您的代扣申请已提交银行，预计两个工作日内完成。' },
  { title: '温馨提示', text: '服务中心备有手推车和常用工具，凭房号即可借用。' },
  { title: '举报回复通知', text: '您举报的内容已经处理，感谢您维护社区氛围。' },
  { title: '欢迎入住', text: '缴费、报修、开门、邀请访客，都可以在禾邻管家办理。' },
]

const messages = slice('messages', world => {
  const parking = paymentsOf(world, 561101)[2]
  const all = [...seeds, paidLetter(parking), ...readSeeds].map((letter, at) =>
    record(8001 + at, 20001, at === seeds.length ? parking.time : daysLater(world.now, -1 - at * 3), 561, letter))
  markRead(...all.slice(-readSeeds.length))
  return all
})

export function sendMessage(world: World, person: Resident, letter: Letter) {
  const message = record(world.newId(), person.cust_id, world.now, letter.serviceId ?? person.def_service, letter)
  messages(world).unshift(message)
  return message
}

/** The newest first; of one estate, or of all. */
export const messagesOf = (world: World, person: Resident, serviceId?: number) =>
  messages(world).filter(one => one.receiver === person.cust_id && (serviceId === undefined || one.service_id === serviceId))

export const hasUnread = (world: World, person: Resident, serviceId?: number) =>
  messagesOf(world, person, serviceId).some(one => one.read_status === '10')

export function markRead(...read: Message[]) {
  for (const message of read) message.read_status = '20'
}
