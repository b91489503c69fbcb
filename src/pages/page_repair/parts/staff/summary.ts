/*
 * Builds labelled cells from a work detail by preparing the shared blocks first (visit, order,
 * costs, repair) and then letting the tab pick its pair. Missing parts of the detail don't throw:
 * their cells are undefined, blank or a default such as "0元".
 */
import type { WorkDetail } from '@/api/repair_api'

type Cells = Record<string, string | undefined>

/** What a work event shows under each tab of the list: its heading, the cells below the report, and the lower cells. */
export function summaryOf({ work_event: event, work, work_maintain: charge }: WorkDetail, tab: string, arrearage?: string) {
  // For public-area repairs and reports the whole block becomes an empty object, which adds
  // nothing when it is spread.
  const ofHouse = (cells: Cells) => (['公区维修', '报事'].includes(work?.bulletin_type_name ?? '') ? {} : cells)
  const appointment = work?.service_date ? `${work.service_date}  ${work.service_time ?? ''}` : ''
  // Tabs 1 and 2 fall back to the bare time when there is no date: "08:00-09:00" alone still shows
  // there, but leaves the cell empty on tab 3.
  const visit = ofHouse({ 预约上门时间: tab === '1' || tab === '2' ? appointment || work?.service_time : appointment, 欠费: arrearage })
  const order = {
    紧急程度: work?.emergency_degree_name,
    联系人: event?.cust_name,
    指定处理人: event?.appoint_person_liable_name,
    ...visit,
    工单类型: [work?.work_type_name_parent, work?.work_type_name].filter(Boolean).join('>'),
  }
  const costs = {
    维修金额: `${charge?.maintain_money || 0}元`,
    支付方式: charge?.pay_method_name,
    物料: charge?.maintain_material_name,
    材料类型: charge?.material_type_name,
    材料费合计: `￥${charge?.material_total_money || 0}元`,
  }
  const repair = ofHouse({ 维修方式: charge?.maintain_mode_name, ...costs })
  const byTab: Record<string, [Cells, Cells] | undefined> = {
    0: [{ 联系人: event?.cust_name, 指定处理人: event?.appoint_person_liable_name || '无', 渠道: event?.channelName }, {}],
    1: [order, ofHouse({ 处理方: work?.responsible_party_name, 工单类型: work?.work_type_name, 处理人: work?.person_liable_name })],
    2: [order, repair],
    3: [visit, repair],
    4: [ofHouse({ 预约上门时间: appointment, ...costs }), {}],
  }
  const kind = tab === '0' ? '报事报修' : work?.bulletin_type_name ?? ''
  const [upper, lower] = byTab[tab] ?? []
  // A tab outside 0 to 4 has no pair, so the result is undefined rather than an empty summary.
  return upper && lower && { title: event?.channelName ? `${kind}（${event.channelName}）` : kind, upper, lower }
}
