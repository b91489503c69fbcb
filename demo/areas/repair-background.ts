/*
 * Supplies reference material for repairs: conduct rules, guarantee periods, a description of the
 * estate and earlier work orders at an address. The conduct rules are added to the shared
 * configuration table when the module loads; the rest is answered by the handlers, where
 * guarantees and estate are given only for projects of the member of staff.
 */
import { estateOf, photo, type Handlers } from '../core/index.ts'
import { configValues } from '../state/config-tables.ts'
import { listRow, ordersIn } from '../state/work-orders.ts'

// What staff read up on before a repair.

const conduct = {
  上门之前: '<p>提前电话与住户<b>确认时间</b>，带齐工具、鞋套和垫布。</p><p>不能准时到达的，至少提前 15 分钟告知。</p>',
  入户维修: '<ol><li>轻声敲门，主动出示工牌。</li><li>先说明故障原因和<b>收费标准</b>，住户同意后再动工。</li><li>不触碰与维修无关的物品。</li></ol>',
  完工之后: '<p>请住户当面试用，清理现场，带走垃圾。<br>不接受住户的礼物和额外报酬。</p>',
}

// Values are numbered from "1" in the order of the entries above, so inserting one in the middle
// renumbers those after it.
configValues.push(...Object.entries(conduct).map(([code_name, code_notes], at) =>
  ({ table_name: 'work_10', column_name: 'rules', code_val: String(at + 1), code_name, code_notes })))

const guarantees = [
  ['地基基础、主体结构', '设计使用年限', '开发商'],
  ['屋面、卫生间及外墙防水', '5 年', '开发商'],
  ['供热与供冷系统', '2 个采暖期、供冷期', '开发商'],
  ['电气管线、给排水管道', '2 年', '开发商'],
  ['门窗及五金', '2 年', '开发商'],
  ['业主自行改动的部位', '不在保修范围', '业主'],
]

/**
 * A path without a host; the origin of the request is put before it when the page is built.
 */
const view = photo('estate', ['house', 'deciduous-tree'], [750, 420])

export default {
  'POST /web-cust/mobile/staff/workevent/queryWorkListForServId': call => ({
    data: {
      dataList: call.page(ordersIn(call).filter(({ event, work }) =>
        event.serv_id === call.number('serv_id') && event.event_type === call.text('event_type') && work.status_cd === call.number('status_cd')))
        .map(listRow),
    },
  }),

  'POST /web-cust/mobile/staff/workevent/queryDcbx': ({ staff, number }) => ({
    data: {
      dataList: (staff.services.includes(number('service_id')) ? guarantees : [])
        .map(([guarantee_project, guarantee_time, guarantee_duty]) => ({ guarantee_project, guarantee_time, guarantee_duty })),
    },
  }),

  'POST /web-cust/mobile/staff/workevent/queryXmrh'({ world, staff, number, origin }) {
    // Becomes false for a project that is not theirs and is empty for an unknown estate; both end
    // in an empty list.
    const estate = staff.services.includes(number('service_id')) && estateOf(world, number('service_id'))
    if (!estate) return { data: { dataList: [] } }
    const project_explain = `<h2>${estate.service_name}</h2><p><img src="${origin}${view}"></p>
      <p>位于${estate.area_name}${estate.address}，分两期精装交付。</p>
      <table><tr><th>分期</th><th>楼栋</th><th>入伙时间</th></tr><tr><td>一期</td><td>1幢、2幢</td><td>2021年6月</td></tr>
      <tr><td>二期</td><td>3幢</td><td>2022年9月</td></tr></table><p>保修期自入伙之日起计算。物业服务中心：${estate.phone}。</p>`
    return { data: { dataList: [{ project_explain }] } }
  },
} satisfies Handlers
