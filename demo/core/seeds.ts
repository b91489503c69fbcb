// The people and places that every world starts with. All are invented. Records carry the field names of the replies,
// so that a handler can hand them on.

export const seedPassword = 'Heling#2024'

export interface Estate {
  service_id: number
  service_name: string
  service_initials: string
  org_id: number
  area_id: number
  area_name: string
  address: string
  longitude: number
  latitude: number
  /** The property office. */
  phone: string
}

export interface Building {
  build_id: number
  build_name: string
  service_id: number
}

export interface House {
  /** The house's account with the property company; what repairs, fees and households name. */
  serv_id: number
  /** Estate, building and room. */
  serv_name: string
  service_id: number
  build_id: number
  /** The rooms themselves; some replies call it `ext_obj_id`. */
  hourse_id: number
  hourse_name: string
  /** Square metres. */
  area: number
  /** The owner. */
  cust_id: number
  cust_name: string
  contact: string
}

export const relationNames = { 1: '业主', 2: '租户', 3: '家属', 4: '游客' } as const
export type RelType = keyof typeof relationNames

/** What somebody is to an estate, and to a house of it. A visitor has no house. */
export interface Relation {
  rel_id: number
  cust_id: number
  service_id: number
  serv_id: number | null
  rel_type: RelType
  /** 1 in force, 2 applied for, 3 refused. */
  state: 1 | 2 | 3
  default_serv: 0 | 1
  /** The end of a tenant's lease. */
  lease_term_date?: string
}

export interface Resident {
  /** One id in all estates. */
  cust_id: number
  cust_name: string
  nick_name: string
  sex_name: string
  /** The phone number, which is also the account. */
  contact: string
  email: string
  birthday: string
  head_portrait: string
  /** The estate that the app opens with; 0 for none. */
  def_service: number
  /** "1" on, "2" off. */
  push_sound: string
  newCust: string
  /** Balance of the points mall, and growth towards the next member level. */
  points: number
  growth: number
}

export interface Staff {
  system_user_id: number
  /** The account. */
  system_user_code: string
  staff_name: string
  head_portrait: string
  mob_no: string
  POSITION: string
  sex_name: string
  work_age: number
  is_accept_order: '0' | '1'
  /** The estates that the person works for. */
  services: number[]
}

export const estates: Estate[] = [
  {
    service_id: 561, service_name: '云杉里', service_initials: 'Y', org_id: 31,
    area_id: 330100, area_name: '杭州市',
    address: '余杭区云杉路 18 号', longitude: 120.0214, latitude: 30.2839, phone: '0571-55501801',
  },
  {
    service_id: 562, service_name: '澄塘雅苑', service_initials: 'C', org_id: 31,
    area_id: 330100, area_name: '杭州市',
    address: '西湖区澄塘街 96 号', longitude: 120.1093, latitude: 30.2961, phone: '0571-55501802',
  },
  {
    service_id: 618, service_name: '桐语溪园', service_initials: 'T', org_id: 35,
    area_id: 510100, area_name: '成都市',
    address: '高新区桐语西路 7 号', longitude: 104.0561, latitude: 30.5728, phone: '028-55501803',
  },
  {
    service_id: 640, service_name: '柚木星筑', service_initials: 'Y', org_id: 38,
    area_id: 420100, area_name: '武汉市',
    address: '洪山区星筑大道 210 号', longitude: 114.3976, latitude: 30.5052, phone: '027-55501804',
  },
]

export const buildings: Building[] = estates.flatMap(({ service_id }) =>
  [1, 2, 3].map(number => ({ build_id: service_id * 10 + number, build_name: `${number}幢`, service_id })))

const portrait = (number: number) => `/public/app/images/portrait/${number}.png`

const resident = (
  cust_id: number, contact: string, cust_name: string, nick_name: string, sex_name: string, more: Partial<Resident> = {},
): Resident => ({
  cust_id, cust_name, nick_name, sex_name, contact,
  email: '', birthday: '', def_service: 561, push_sound: '1', newCust: '2', points: 0, growth: 0,
  head_portrait: portrait(cust_id), ...more,
})

export const residents: Resident[] = [
  resident(20001, '13800000001', '周雨禾', '小禾', '女', { email: 'yuhe@example.com', birthday: '1990-05-18', points: 100, growth: 7000 }),
  resident(20002, '13800000002', '林可', '可可', '男', { points: 320, growth: 1150 }),
  resident(20003, '13800000003', '陈墨', '墨墨', '男', { points: 20 }),
  resident(20004, '13800000004', '许安', '', '女', { def_service: 0 }),
  // Neighbours: they own the other houses and write in the community.
  resident(20011, '13800000011', '沈知夏', '知夏', '女', { points: 510 }),
  resident(20012, '13800000012', '顾长林', '老顾', '男', { points: 95 }),
  resident(20013, '13800000013', '梁小满', '小满', '女', { points: 730 }),
  resident(20014, '13800000014', '韩松', '松果', '男', { def_service: 562 }),
  resident(20015, '13800000015', '唐一诺', '一诺', '女', { def_service: 562 }),
  resident(20016, '13800000016', '罗平安', '平安', '男', { def_service: 618 }),
  resident(20017, '13800000017', '苏青', '青青', '女', { def_service: 640 }),
  // A new customer: the welcome pack and a friend's code are still to come.
  resident(20005, '13800000005', '夏初', '初初', '男', { newCust: '0' }),
]

const member = (
  system_user_id: number, system_user_code: string, staff_name: string, POSITION: string, mob_no: string, more: Partial<Staff> = {},
): Staff => ({
  system_user_id, system_user_code, staff_name, POSITION, mob_no,
  sex_name: '男', work_age: 3, is_accept_order: '1', services: [561, 562], head_portrait: portrait(system_user_id), ...more,
})

export const staff: Staff[] = [
  member(9001, 'steward', '何嘉宁', '管家', '13900000001', { sex_name: '女', work_age: 5, services: [561, 562, 618, 640] }),
  member(9002, 'repairer', '马大勇', '维修工程师', '13900000002', { work_age: 8 }),
  member(9003, 'electrician', '江伟', '电工', '13900000003', { is_accept_order: '0' }),
  member(9004, 'guard', '石磊', '秩序维护员', '13900000004', { work_age: 2 }),
  member(9005, 'manager', '方敏', '项目经理', '13900000005', { sex_name: '女', work_age: 11, services: [561, 562, 618, 640] }),
]

// The houses of the seeded people; the neighbours of the estate share the others.
const owners: Record<string, number> = { '5611-0101': 20001, '5612-0302': 20001, '5621-0201': 20001 }

export const houses: House[] = buildings.flatMap(({ build_id, build_name, service_id }) =>
  [101, 102, 201, 202, 301, 302].map((room, at) => {
    const key = `${build_id}-${String(room).padStart(4, '0')}`
    const neighbours = residents.filter(one => one.cust_id > 20010 && one.def_service === service_id)
    const owner = residents.find(one => one.cust_id === owners[key]) ?? neighbours[at % neighbours.length]
    const estate = estates.find(one => one.service_id === service_id)!
    const hourse_name = `1单元${room}`
    return {
      serv_id: build_id * 100 + at + 1,
      serv_name: `${estate.service_name}${build_name}${hourse_name}`,
      service_id, build_id, hourse_id: build_id * 1000 + room, hourse_name,
      area: room % 2 ? 89.5 : 118.2,
      cust_id: owner.cust_id, cust_name: owner.cust_name, contact: owner.contact,
    }
  }))

const rented = houses.find(one => one.build_id === 5612 && one.hourse_name.endsWith('302'))!

export const houseRelations: Relation[] = [
  ...houses.map(({ cust_id, service_id, serv_id }, at): Relation => ({
    rel_id: 40_001 + at, cust_id, service_id, serv_id, rel_type: 1, state: 1, default_serv: 0,
  })),
  {
    rel_id: 49_001, cust_id: 20002, service_id: 561, serv_id: rented.serv_id,
    rel_type: 2, state: 1, default_serv: 1, lease_term_date: '2030-12-31',
  },
  { rel_id: 49_002, cust_id: 20003, service_id: 561, serv_id: null, rel_type: 4, state: 1, default_serv: 0 },
  { rel_id: 49_005, cust_id: 20005, service_id: 561, serv_id: null, rel_type: 4, state: 1, default_serv: 0 },
]
