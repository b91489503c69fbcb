/*
 * Serves the rules for decorating a home: first the procedure, the tips and the agreement titles,
 * then the text of one agreement picked by its id. The HTML is put together once at load and sent
 * percent-encoded. Both handlers are wrapped in `forReaders`, which calls them only for a guest or
 * a staff member.
 */
import { photo, refuseMsg, type Call, type Handlers } from '../core/index.ts'

/**
 * The first row holds the headings and the rest go straight into table cells, so every row needs
 * the same seven entries.
 */
const hours = [
  ['时段', '拆除作业', '切割钻孔', '水电安装', '油漆涂刷', '材料搬运', '垃圾清运'],
  ['工作日', '9:00–11:30', '14:00–17:30', '8:00–18:00', '8:00–18:00', '9:00–17:00', '16:00–18:00'],
  ['节假日', '禁止', '禁止', '9:00–17:00', '9:00–17:00', '9:00–17:00', '16:00–18:00'],
]

// As an editor leaves it: a tag in capitals, a table wider than the phone, and a script, which must not run.
const handlingProcess = `<p><b>一、提交申请</b></p><p>请携带身份证 + 房产证明 + 装修图纸，到物业服务中心填写装修申请表。</p>
  <p><IMG src="${photo('room', ['clipboard', 'triangular-ruler'], [600, 320])}" width="300"></p>
  <p><b>二、审核与签约</b></p><p>三个工作日内完成审核。通过后签订装修协议，领取施工许可证和出入证。</p>
  <p><b>三、进场施工</b></p><p>请按下表的时间作业，管家每天巡查一次。</p>
  <table>${hours.map(row => `<tr><td>${row.join('</td><td>')}</td></tr>`).join('')}</table>
  <p><img src="${photo('room', ['ladder', 'paintbrush', 'bucket'], [1200, 640])}"></p>
  <p><b>四、竣工验收</b></p><p>完工后预约验收，合格后退还装修押金。</p><script>document.title = 'script'</script>`

const tips = Object.entries({
  结构安全: '不得拆改承重墙、梁、柱，不得在楼板上开槽。',
  防水: '厨房 + 卫生间须做 48 小时闭水试验。',
  消防: '现场配备两具灭火器，动火作业须提前申请。',
  装修垃圾: '装袋后送到指定堆放点，不得投入生活垃圾桶。',
}).map(([title, words]) => `<p>${title}<br><span>${words}</span></p>`).join('')

/**
 * Ids come from the position, so reordering renumbers them: the second title has id 2. The clause
 * numerals cover three terms at most.
 */
const agreements = Object.entries({
  住宅室内装饰装修管理服务协议: ['乙方按审核通过的图纸施工，如有变更须重新申报。', '装修期限为九十天，确需延长的应提前办理手续。', '损坏公共设施或相邻房屋的，由乙方修复或赔偿。'],
  装修消防安全责任书: ['施工现场严禁吸烟和使用明火做饭。', '不得遮挡或拆除消防设施，不得占用疏散通道。'],
  文明施工承诺书: ['施工时关闭入户门，减少噪音和粉尘。', '施工人员凭出入证进出，不在现场留宿。'],
}).map(([agreement_title, terms], at) =>
  ({ agreement_id: at + 1, agreement_title, content: terms.map((term, nth) => `<p><b>第${'一二三'[nth]}条</b> ${term}</p>`).join('') }))

/** Residents and staff alike, but nobody without a sign-in. */
const forReaders = (reply: (call: Call) => object) => (call: Call) => (call.guest ?? call.staff) && reply(call)

/**
 * In `handlingProcess` spaces go out as `+`. A real plus sign has become `%2B` by then, so the two
 * stay distinct.
 */
export default {
  'POST /web-cust/mobile/cust/renovationNotice/renovationDetail': forReaders(() => ({
    result_code: '1000',
    handlingProcess: encodeURIComponent(handlingProcess).replaceAll('%20', '+'),
    tips: encodeURIComponent(tips),
    agreementTitleList: agreements.map(({ agreement_id, agreement_title }) => ({ agreement_id, agreement_title })),
  })),

  'POST /web-cust/mobile/cust/renovationNotice/agreementDetail': forReaders(({ number }) => {
    const agreement = agreements.find(one => one.agreement_id === number('agreement_id'))
    return agreement ? { result_code: '1000', content: encodeURIComponent(agreement.content) } : refuseMsg('没有找到这份协议')
  }),
} satisfies Handlers
