import { drawing, estateOf, projectsOf, refuse, relations, staffMembers, type Call, type Handlers } from '../core/index.ts'

drawing('/images/vaziv/property_project_arrow.png', { icon: 'down', tone: 'dark' })
drawing('/images/common/blue_accessory.png', { icon: 'next', tone: 'blue' })

function joinAsVisitor({ world, person, number }: Call) {
  const service_id = number('inp_service_id')
  if (!estateOf(world, service_id)) return { code: '1001', result_msg: '小区不存在' }
  if (projectsOf(world, person).some(one => one.service_id === service_id)) return { code: '1001', result_msg: '您已添加过该小区' }
  relations(world).push({ rel_id: world.newId(), cust_id: person.cust_id, service_id, serv_id: null, rel_type: 4, state: 1, default_serv: 0 })
  return { code: '0000', result_msg: '添加成功' }
}

export default {
  'POST /web-cust/mobile/getEsmpServiceList': ({ world, person }) => ({ result: { body: projectsOf(world, person) } }),

  'POST /web-common/cust/setDefService.app'({ world, person, number }) {
    if (!projectsOf(world, person).some(one => one.service_id === number('service_id'))) return { state: '1001' }
    person.def_service = number('service_id')
    return { state: '1000' }
  },

  // `type` 8 applies for a relation; that of a visitor (4) needs nobody's approval.
  'POST /web-cust/mobile/cust/queryMyHouse': call =>
    (call.number('type') === 8 && call.number('inp_rel_type') === 4 ? joinAsVisitor(call) : refuse('暂不支持该操作')),

  'POST /web-cust/mobile/datum/qry_my_butler_list': ({ world, number }) => ({
    datumList: staffMembers(world)
      .filter(({ POSITION, services }) => POSITION === '管家' && services.includes(number('service_id')))
      .map(({ staff_name, mob_no }) => ({ staff_name, mob_no })),
  }),
} satisfies Handlers
