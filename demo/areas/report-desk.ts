/*
 * Serves a page about the posts of an estate's management and who holds each one. The list is
 * built from the fixed `posts`, with each holder looked up in the world at call time, so a change
 * to a member of staff shows at once. The two HTML pages take what they show from the query and
 * from the same `posts`, so a post's number must mean the same in both places.
 */
import { drawing, estateOf, htmlPage, plain, staffOf, type Call, type Handlers, type PaletteName } from '../core/index.ts'

const picture = (motif: string, palette: PaletteName) => drawing(`/images/report_desk/${motif}.png`, { motif, palette, size: [190, 230] })

/** A holder is a member of staff by account, or just a name. */
const posts = [
  {
    post_id: 1, post_name: '客户服务主管', holder: 'steward', pic_url: picture('woman-office-worker', 'orange'),
    post_duty: '负责业主接待与诉求跟进，组织入户走访和社区活动，每季度公示服务满意度与改进事项。',
  },
  {
    post_id: 2, post_name: '工程主管', holder: 'repairer', pic_url: picture('hammer-and-wrench', 'blue'),
    post_duty: '负责电梯、供水、供电和消防设施的巡检与保养，安排户内及公区维修，制定年度大中修计划。',
  },
  {
    post_id: 3, post_name: '秩序主管', holder: '郑立峰', pic_url: picture('police-officer', 'teal'),
    post_duty: '负责门岗值守、园区巡逻与车辆停放管理，组织消防演练，处置突发事件。',
  },
  {
    post_id: 4, post_name: '环境主管', holder: null, pic_url: picture('seedling', 'green'),
    post_duty: '负责楼道与园区保洁、绿化养护、垃圾分类和定期消杀。',
  },
]

/**
 * Keyed by `service_id`; an estate with no entry gets a `report_id` of null.
 */
const reportIds: Record<number, number | undefined> = { 561: 5611 }

function managerList(call: Call) {
  const { world, text, number, now } = call
  // Just one of `cust_id` and `system_user_id` goes out filled: user type 2 is answered as staff,
  // any other as the resident.
  const cust_id = text('userType') === '2' ? null : call.person.cust_id
  const service_id = number('service_id')
  if (!estateOf(world, service_id)) return { resultType: 'E', resultMessage: '该项目尚未开通管理人报告台' }
  return {
    resultType: 'S',
    system_user_id: cust_id ? null : call.staff.system_user_id,
    report_id: reportIds[service_id] ?? null,
    currentYear: now.getFullYear(),
    responseList: posts.map(({ holder, ...post }) => {
      // An account yields the member's name and portrait. A holder that matches no account is
      // shown as written, without a portrait, and a null holder leaves both null. The `relationid`
      // below joins estate and post: 561 and post 3 give 5613, which stays unambiguous while post
      // numbers have one digit.
      const member = holder ? staffOf(world, holder) : undefined
      return {
        ...post, cust_id, relationid: service_id * 10 + post.post_id,
        staff_name: member?.staff_name ?? holder, head_portrait: member?.head_portrait ?? null,
      }
    }),
  }
}

export default {
  'POST /web-cust/mobile/service/managerList': managerList,

  'GET /older-web/jobContent': ({ text, number }) => htmlPage(text('name'), `
    <p class="quiet">任职人：${plain(text('staff_name') || '暂缺')}</p>
    <h2>岗位职责</h2><p>${plain(posts.find(one => one.post_id === number('id'))?.post_duty)}</p>`),

  'GET /older-web/annualReport': ({ now }) => htmlPage(`${now.getFullYear()}年度物业管理工作报告`, `
    <h2>客户服务</h2><p>全年受理报事报修 1,286 件，按时办结 98%，举办社区活动 14 场。</p>
    <h2>设施与环境</h2><p>完成全部电梯的年检，翻新儿童游乐区，补种绿植 600 平方米。</p>
    <h2>来年计划</h2><p>增设电动车充电棚，改造地下车库照明。</p>`),
} satisfies Handlers
