/*
 * Offers staff a searchable shelf of articles. On loading, the table of titles is turned into two
 * things that must agree: the type codes added to the shared configuration values, and the
 * articles that carry those codes. A query then dates the articles relative to the present,
 * filters them by type and title, and returns one page.
 */
import { dateTime, day, daysLater, photo, type Handlers } from '../core/index.ts'
import { configValues } from '../state/config-tables.ts'

/** By type: title, the motif of its picture, and its gist. */
const shelves: Record<string, [title: string, motif: string, gist: string][]> = {
  客户服务: [
    ['管家上门服务的礼仪规范：从预约、敲门、入户到道别，每一步应该怎么说、怎么做', 'door', '提前十分钟电话确认，敲门后退一步等候，入户先穿鞋套。'],
    ['接到投诉后的第一个十分钟', 'telephone-receiver', '先听完，再复述，最后给出答复的时间。'],
    ['新业主入住手续办理指引', 'key', '核验身份和产权资料，陪同验房，当面交清钥匙。'],
    ['物业费常见问题解答', 'receipt', '讲清计费面积、单价和周期，主动出示收费依据。'],
    ['独居老人关怀要点', 'red-heart', '每周至少探访一次，留存紧急联系人的电话。'],
    ['快递代收与保管', 'package', '当面登记，贵重和生鲜物品请业主尽快领取。'],
    ['文明养犬的劝导方法', 'dog', '以提醒代替指责，随身备好牵引绳和拾便袋。'],
    ['邻里噪音纠纷的调解', 'speaker-high-volume', '分别倾听双方，实地核实后再约定安静时段。'],
    ['放行条的核验', 'delivery-truck', '核对物品、日期和申请人，有疑问先联系业主。'],
    ['社区活动的组织流程', 'balloon', '提前两周定方案，提前一周发通知，结束后当天复原场地。'],
    ['停水停电通知怎么写', 'megaphone', '写明时间、范围、原因和咨询电话。'],
    ['空置房的日常巡查', 'house', '每月查看门窗和水电，拍照告知业主。'],
    ['满意度回访话术', 'memo', '维修完成后一天内回访，如实记录业主的原话。'],
  ],
  工程维修: [
    ['户内漏水的排查顺序', 'droplet', '先关总阀，再依次查看角阀、软管和防水层。'],
    ['公共照明的巡检与更换', 'light-bulb', '断电挂牌后作业，登高须两人配合。'],
    ['冬季管道防冻', 'snowflake', '寒潮前包扎外露管道，排空绿化用水。'],
  ],
  安全应急: [
    ['电梯困人应急处置', 'elevator', '安抚被困人员，立即通知维保单位，不得自行撬门。'],
    ['灭火器的检查与使用', 'fire-extinguisher', '指针应在绿区；使用时站在上风处，对准火焰根部。'],
  ],
  环境绿化: [['垃圾分类督导手册', 'wastebasket', '定时值守投放点，桶满即换，随脏随洗。']],
}

/**
 * Codes follow the order of the shelves: the first gets 10, the second 20. Putting a new shelf in
 * the middle would shift the codes of those after it.
 */
const types = Object.keys(shelves).map((code_name, at) =>
  ({ table_name: 'cust_knowledge_base', column_name: 'base_type', code_type: '1', code_val: `${at + 1}0`, code_name }))
// `push` extends the shared table in place, so these values are there as soon as this module has
// loaded.
configValues.push(...types, { table_name: 'cust_knowledge_base', column_name: 'status_cd', code_val: '1000', code_name: '已发布' })

// The script is there to show that it doesn't run.
const articles = types.flatMap(({ code_val, code_name }) => shelves[code_name].map(([title_name, motif, gist]) => {
  const title_picture = photo('estate', motif, [1200, 900])
  const content = `<p><b>${gist}</b></p><p><img src="${title_picture}" width="1200"></p><h3>请做到</h3>
    <ol><li>着工装、戴工牌，100% 按约定时间到场。</li><li>处理前后各拍照一次，当天录入系统。</li><li>超出权限的事项，立即报告项目经理。</li></ol>
    <script>document.title = 'script'</script>`
  return { base_type: code_val, base_type_name: code_name, title_name, title_picture, content }
}))

export default {
  'POST /web-cust/mobile/staff/knowledge/queryKnowledge'({ staff, number, text, page, now }) {
    // Dates are set before filtering, so an article keeps its dates whatever the search. The first
    // was created 2 days ago and released 1 day ago, the fourth 11 and 10 days ago. An empty
    // search field lets everything through.
    const found = articles
      .map((article, at) => ({ ...article, create_date: dateTime(daysLater(now, -3 * at - 2)), release_date: day(daysLater(now, -3 * at - 1)) }))
      .filter(({ base_type, title_name }) => (!text('base_type') || base_type === text('base_type')) && title_name.includes(text('title_name')))
    // Staff who don't work for the requested service get an empty list, not a refusal.
    return { knowledgeList: staff.services.includes(number('service_id')) ? page(found) : [] }
  },
} satisfies Handlers
