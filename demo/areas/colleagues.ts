import { slice, staffMembers, type Handlers, type Staff } from '../core/index.ts'
import { configTable } from '../state/config-tables.ts'

const positions = ['管家', '维修工程师', '电工', '秩序维护员', '项目经理', '保洁员', '客服专员', '绿化养护员']
const skills: Record<string, string> = { 维修工程师: '水暖、门窗', 电工: '强电、弱电', 保洁员: '石材养护' }

configTable('work_staff', 'position', Object.fromEntries(positions.map((name, at) => [at + 1, name])))

const names = `
  袁知行 蒋文舒 杜若 彭海生 柳思远 阮小舟 贺兰亭 宋明月 谭景行 尹秋白 郝建国 陶然 康乐 季晓岚 莫北 戚长风 施雨桐 白千里 温如玉 祝平安 路遥 辛夷 庄小鱼 岳鸣`

/**
 * More colleagues than the seeded ones. They join the world's staff when somebody first looks for one, so that whoever
 * is picked exists everywhere.
 */
const joined = slice('joined staff', world => {
  const [model] = staffMembers(world)
  const newcomers = names.trim().split(' ').map((staff_name, at): Staff => ({
    ...model, staff_name,
    system_user_id: 9101 + at, system_user_code: `staff${at + 1}`, mob_no: `139000001${String(at).padStart(2, '0')}`,
    POSITION: positions[at % positions.length], work_age: at % 9, sex_name: at % 2 ? '男' : '女', head_portrait: '',
  }))
  staffMembers(world).push(...newcomers)
  return newcomers
})

export default {
  // Staff ask with their own sign-in, the enterprise chat client without one.
  'POST /web-cust/mobile/staff/workevent/queryPeopleStaffList'({ world, text, number, page }) {
    joined(world)
    const position = positions[number('position_cd') - 1]
    const found = staffMembers(world).filter(one =>
      one.services.includes(number('service_id')) && (!position || one.POSITION === position) && one.staff_name.includes(text('name')))
    return {
      data: {
        dataList: page(found).map(one => ({ ...one, tasks: one.system_user_id % 5, skills_label: skills[one.POSITION] ?? '' })),
      },
    }
  },
} satisfies Handlers
