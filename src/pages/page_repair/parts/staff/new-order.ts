import type { ConfigEntry } from '@/api/replies'
import type { ChatCustomer, RepairConfig, RepairHouses } from '@/api/steward_api'
import { type Choice, revisits, type WorkType } from '@/utils/estate/work-event'
import { byProperty, hourFrom, noHandler, noVisit, noWorkType, workTypeAmong, workTypeFields } from './order-fields'

// The repair that a steward files for the customer of the chat.

export type House = NonNullable<RepairHouses['hourseList']>[number]

export interface Place {
  building?: Choice
  house?: House
}

const mostUrgent = { emergency_degree: '1', emergency_degree_name: '非常紧急' }

const blank = {
  bulletin_type: '1', bulletin_type_name: '户内维修', ...mostUrgent, ...byProperty, link_man: '', link_phone: '',
  ...noWorkType, ...noVisit, ...noHandler, need_visit: '2', need_visit_name: '否', event_content: '',
}

export type NewOrder = typeof blank & Place

/** What the order is filed against: the customer's estate. */
export interface Setting {
  customer: ChatCustomer
  config: RepairConfig
}

const choices = (entries: ConfigEntry[] = []): Choice[] =>
  entries.map(({ code_val = '', code_name = '' }) => ({ code: String(code_val), name: code_name }))
const params = ({ workParams }: RepairConfig, column: string) => choices(workParams?.filter(one => one.column_name === column))

/** Complaints have a form of their own. */
export const kindsOf = (config: RepairConfig) => choices(config.bulletin_type).filter(({ code }) => code !== '3')
export const urgenciesOf = (config: RepairConfig) => params(config, 'emergency_degree')
export const partiesOf = (config: RepairConfig) => params(config, 'responsible_party').filter(({ name }) => name !== '无法处理')

export function typesOf(config: RepairConfig, kind: string): WorkType[] {
  const tree = (first?: ConfigEntry[], second?: Record<string, ConfigEntry[]>) =>
    choices(first).map(parent => ({ ...parent, value: choices(second?.[parent.code]) }))
  if (kind === '1') return tree(config.work_type1_h, config.work_type_h)
  return kind === '2' ? tree(config.work_type1_g, config.work_type_g) : tree(config.work_type1_b)
}

/** The cells that only some orders have. */
export function cellsOf({ bulletin_type, responsible_party }: NewOrder) {
  const is = (...kinds: number[]) => kinds.includes(Number(bulletin_type))
  const ours = responsible_party === '1'
  return {
    urgency: is(1, 2, 4, 8),
    party: is(1, 2, 8),
    place: is(1, 5, 6, 7, 8) || (is(2) && responsible_party === '2'),
    contact: is(1, 5, 6, 7, 8),
    orderType: is(2, 4, 8) || (is(1) && ours),
    visit: is(8) || (is(1) && ours),
    worker: is(4, 8) || (is(1, 2) && ours),
  }
}

export const atHouse = (house?: House) => ({ house, link_man: house?.cust_name ?? '', link_phone: house?.contact ?? '' })

function atHome({ cust_id, cust_name, contact, relList = [] }: ChatCustomer) {
  const { build_id, build_name = '', serv_id, hourse_name } = relList[0] ?? {}
  const building = build_id ? { code: String(build_id), name: build_name } : undefined
  return { building, ...atHouse({ serv_id, hourse_name, cust_id, cust_name, contact }) }
}

/**
 * The order with nothing in it that the steward entered in a cell now hidden. Without the cells of the place it goes
 * back to the customer's own house: that is how the server knows whose repair it is.
 */
export function settledOrder(order: NewOrder, { customer, config }: Setting, now = new Date()): NewOrder {
  const cells = cellsOf(order)
  return {
    ...order,
    ...(!cells.urgency && mostUrgent),
    ...(!cells.party && byProperty),
    ...(!cells.contact && atHouse(order.house)),
    ...(!cells.place && atHome(customer)),
    ...((cells.orderType && workTypeAmong(typesOf(config, order.bulletin_type), order)) || noWorkType),
    ...(cells.visit ? { service_time: order.service_time || hourFrom(now) } : noVisit),
    ...(!cells.worker && noHandler),
  }
}

/** The order at its start, or moved to another estate, whose staff are others. */
export function orderIn(setting: Setting, order: NewOrder = blank) {
  const kinds = kindsOf(setting.config)
  const kind = [order.bulletin_type, '1'].map(wanted => kinds.find(({ code }) => code === wanted)).find(Boolean) ?? kinds[0]
  const named = kind && { bulletin_type: kind.code, bulletin_type_name: kind.name }
  return settledOrder({ ...order, ...named, ...atHome(setting.customer), ...noHandler }, setting)
}

/** Indoor repairs are followed by a call; kinds with a plain list of work types start at its first. */
export function kindFields({ code, name }: Choice, config: RepairConfig) {
  const revisit = revisits[code === '1' ? 0 : 1]
  const [first] = code === '4' || code === '8' ? typesOf(config, code) : []
  return {
    bulletin_type: code, bulletin_type_name: name, need_visit: revisit.code, need_visit_name: revisit.name, ...(first && workTypeFields(first)),
  }
}

/** What keeps an order from being sent, in the words to say; empty when it is ready. */
export function faultOf(order: NewOrder) {
  const cells = cellsOf(order)
  // Kind 8 offers place and contact without asking for them.
  const needs = (shown: boolean) => shown && order.bulletin_type !== '8'
  const faults: [missing: boolean, message: string][] = [
    [needs(cells.place) && !order.house?.serv_id, '请选择房号'],
    [needs(cells.contact) && !order.link_man, '请填写联系人'],
    [needs(cells.contact) && !order.link_phone, '请填写联系电话'],
    [cells.orderType && !order.work_type_parent, '请选择工单类型'],
    [cells.worker && !order.person_liable_name, '请选择维修工'],
    [!order.event_content.trim(), '请填写报修问题!'],
  ]
  return faults.find(([missing]) => missing)?.[1] ?? ''
}

export const stewardOf = ({ system_user_id, system_user_name, system_user_code, serviceId }: ChatCustomer) =>
  ({ system_user_id, system_user_name, system_user_code, service_id: serviceId })

export const requestParams = ({ house, ...order }: NewOrder, customer: ChatCustomer) => ({
  ...order,
  ...stewardOf(customer),
  building: undefined,
  event_channel: 12,
  appoint_person_liable: customer.system_user_id,
  serv_id: house?.serv_id ?? '',
  serv_name: house?.hourse_name ?? '',
  cust_id: house?.cust_id ?? '',
  cust_name: order.link_man,
  status_cd: order.bulletin_type === '1' ? 1000 : undefined,
})
