/*
 * Backs the form for reporting a repair: its entry tiles, the resident's addresses, the staff to
 * choose from and the submission itself. Only the submission changes state, through addRepair.
 */
import { houses, ok, okStatus, refuseStatus, relations, staffMembers, type Handlers } from '../core/index.ts'
import { addRepair } from '../state/repairs.ts'

const icon = (name: string) => `/icons/${name}-tile.svg`

/** What the entry page offers: the report itself, and pages of the home service. */
const tiles = [
  { menuCode: 'event_repair', menuName: '报事报修', menuDescription: '水电、门窗、公区设施，管家帮您跟进', menuImgUrl: icon('repair'), menuUrl: '' },
  { menuCode: 'home_clean', menuName: '家电清洗', menuDescription: '空调、油烟机、洗衣机深度清洗', menuImgUrl: icon('clean'), menuUrl: '/pages/goods?type=clean' },
  { menuCode: 'home_repair', menuName: '家电维修', menuDescription: '明码标价，上门检测', menuImgUrl: icon('setting'), menuUrl: '/pages/goods?type=repair' },
]

export default {
  'POST /riru-dare/reportingEventsRegionMenu/queryReportingEventsRegionMenuList': () => ok(tiles),

  'POST /web-common/mobile/common/custAddressList'({ world, person, number, page }) {
    // Only relations in state 1 count. The set gives a quick lookup and lists a house once even if
    // two relations point to it.
    const own = new Set(relations(world).filter(one => one.cust_id === person.cust_id && one.state === 1).map(one => one.serv_id))
    return { data: { dataList: page(houses(world).filter(house => own.has(house.serv_id) && house.service_id === number('service_id'))) } }
  },

  'POST /web-cust/v2/mobile/cust/workevent/queryPeopleListByYz'({ world, text, number, page }) {
    const found = staffMembers(world).filter(one => one.services.includes(number('service_id')) && one.staff_name.includes(text('name')))
    // The number of tasks is made up from the id, so it lies between 0 and 4 and stays the same
    // for a person: id 1007 gives 2. It is set on a copy, not on the staff record.
    return { data: { dataList: page(found.map(one => ({ ...one, tasks: one.system_user_id % 5 }))) } }
  },

  'POST /web-cust/v2/mobile/cust/workEventRestModify/addRepair'({ world, person, text, fields }) {
    // Both fields are checked before addRepair receives the submitted fields as a whole, so a
    // refused report stores nothing.
    if (!text('event_content') || !text('serv_id')) return refuseStatus('请填写报修问题和服务地址')
    addRepair(world, person, fields)
    return okStatus()
  },
} satisfies Handlers
