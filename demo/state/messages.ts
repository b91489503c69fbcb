import { dateTime, daysLater, slice, type Resident, type World } from '../core/index.ts'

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
  /** A web address. */
  link?: string
}

const record = (message_id: number, receiver: number, time: Date, service_id: number, { title, text, link = '' }: Letter): Message => ({
  message_id, service_id, receiver, message_title: title, message_coment: text, send_date: dateTime(time),
  read_status: '10', go_page_code: link ? 'other' : '', go_page_url: link,
})

const seeds: Letter[] = [
  { title: '温馨提示', text: '本周六上午清洗二次供水水箱，9:00至12:00暂停供水，请提前储水。' },
  { title: '物业缴费小贴士', text: '本月账单已经生成，在“物业缴费”中即可查看和缴纳。' },
]

const messages = slice('messages', world =>
  seeds.map((letter, at) => record(8001 + at, 20001, daysLater(world.now, -1 - at * 3), 561, letter)))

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
