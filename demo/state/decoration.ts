/*
 * Seeds the decoration work of two estates, a declaration for each room concerned and the patrols
 * that staff made there, and narrows both to what a request may see. Patrols point to their
 * declaration by `declare_id`, and building them also writes to the shared declarations. The
 * result of `declarationOf` can go straight into `patrolsOf`, even when nothing was found: an
 * undefined room matches no patrol.
 */
import { buildings, dateTime, day, daysLater, houses, photo, slice, type Call, type World } from '../core/index.ts'

export const business = '/web-cust/mobile/staff/renovationBusiness'

/** A room and its owner's declaration of decoration work. */
export interface Declaration {
  declare_id: string
  serv_code: string
  serv_name: string
  service_id: number
  build_name: string
  room_num: string
  liabler_name: string
  liabler_contact: string
  renovation_begin_date: string
  renovation_end_date: string
  renovation_mode: string
  renovation_type: string
  /** 1 not begun, 2 under way, 3 finished. */
  renovation_status: string
}

export interface Review {
  modify_status: string
  modify_result: string
  pic_url: string
  staff_id: number
  modity_time: string
}

export interface Patrol {
  patrol_id: string
  declare_id: string
  staff_id: number
  patrol_time: string
  renovation_status: string
  /**
   * A key of `resultNames`: "1" for a pass, "2" or "3" for a violation.
   */
  inspection: string
  inspection_content: string
  modify_content: string
  /**
   * Several pictures share this one string, joined by commas.
   */
  pic_url: string
  /** "-1" a draft; of a violation "2" open, "3" partly put right, "1" put right; else empty. */
  status_cd: string
  renovationContentList: { content: string, content_no: string }[]
  /** Newest first. */
  reviews: Review[]
}

export const resultNames: Record<string, string | undefined> = { 1: '正常', 2: '一般违规', 3: '严重违规' }

/** In two estates every room but the last building's last one is being decorated. */
export const declarations = slice<Declaration[]>('decoration declarations', world => houses(world)
  .filter(house => [561, 562].includes(house.service_id) && house.serv_id % 1000 !== 306)
  .map((house, at) => {
    const { build_name } = buildings(world).find(one => one.build_id === house.build_id)!
    // House 561102 gets the `declare_id` "7561102". The pattern takes the digits that end the
    // house's name, with or without 室 after them, so "102室" gives "102"; a name that ends
    // otherwise would throw here. Each declaration spans 90 days, shifted back a day per room: the
    // first runs from 40 days ago to 50 days ahead.
    return {
      declare_id: `7${house.serv_id}`, serv_code: String(house.serv_id), serv_name: build_name + house.hourse_name,
      service_id: house.service_id, build_name, room_num: /\d+(?=室?$)/.exec(house.hourse_name)![0],
      liabler_name: house.cust_name, liabler_contact: house.contact,
      renovation_begin_date: day(daysLater(world.now, -40 - at)), renovation_end_date: day(daysLater(world.now, 50 - at)),
      renovation_mode: at % 3 ? '委托装修公司' : '自行装修', renovation_type: at % 2 ? '局部装修' : '整体装修',
      renovation_status: '1',
    }
  }))

const sitePhotos = [photo('room', ['brick', 'hammer']), photo('room', ['ladder', 'window'])]

/**
 * Nothing here sorts the patrols, so the rows of one room have to stay newest first, as 561102 has
 * 1, 4, 9 and 16 days ago.
 */
const seeds: [serv_code: number, daysAgo: number, inspection: string, status_cd: string, found: string, required?: string][] = [
  [561102, 1, '3', '2', '1、客厅与阳台之间的承重墙被拆除约一米；\n2、未提供结构加固方案。', '立即停工，由有资质的单位恢复墙体并加固。'],
  [561102, 4, '2', '3', '装修垃圾堆放在楼道，堵塞消防通道。', '当日清运至指定堆放点。'],
  [561102, 9, '2', '2', '午休时段使用电锤，邻居多次反映。', '12:00 至 14:00 停止有噪声的施工。'],
  [561102, 16, '1', '', '水电改造按图施工，现场配有灭火器。'],
  [561104, 3, '1', '', '防水施工完成，闭水试验合格。'],
  [561201, 6, '2', '2', '空调外机未装在预留机位。', '移至预留机位，并修补外墙孔洞。'],
  [561203, 12, '2', '1', '施工人员未办理出入证。', '到服务中心补办出入证。'],
  [561205, 2, '1', '', '木工进场，材料堆放整齐。'],
  [561302, 5, '1', '', '墙面刮腻子，公共区域保护完好。'],
]

/** Newest first, in each room. */
export const patrols = slice<Patrol[]>('decoration patrols', world =>
  seeds.map(([serv_code, daysAgo, inspection, status_cd, inspection_content, modify_content = ''], at) => {
    // A seed has to name a room that `declarations` kept, or the next line fails on undefined.
    const declaration = declarations(world).find(one => one.serv_code === String(serv_code))!
    // A room that has been patrolled is under way; the others keep the "1" they were declared
    // with.
    declaration.renovation_status = '2'
    // Dated two days after the patrol: one of 12 days ago was reviewed 10 days ago. It is kept
    // just for the states "1" and "3", where something has been put right.
    const review = {
      modify_status: status_cd, modify_result: status_cd === '3' ? '大件已经运走，还剩几袋碎砖。' : '', pic_url: sitePhotos[1], staff_id: 9004,
      modity_time: dateTime(daysLater(world.now, 2 - daysAgo)),
    }
    return {
      patrol_id: String(at + 1), declare_id: declaration.declare_id, staff_id: 9001,
      patrol_time: dateTime(daysLater(world.now, -daysAgo)), renovation_status: '2', inspection, inspection_content, modify_content,
      pic_url: sitePhotos.join(), status_cd, renovationContentList: [], reviews: ['1', '3'].includes(status_cd) ? [review] : [],
    }
  }))

/** Those of the estate that the request names, if the member of staff works for it. */
export const declaredIn = ({ world, staff, number }: Call) =>
  declarations(world).filter(one => one.service_id === number('service_id') && staff.services.includes(one.service_id))

/**
 * Searches within `declaredIn`, so the id of a room in another estate, or in one the member of
 * staff doesn't work for, finds nothing.
 */
export const declarationOf = (call: Call) => declaredIn(call).find(one => one.declare_id === call.text('declare_id'))

/** Without the drafts. */
export const patrolsOf = (world: World, room?: Declaration) =>
  patrols(world).filter(one => one.declare_id === room?.declare_id && one.status_cd !== '-1')

export const isOpenViolation = (patrol: Patrol) => ['2', '3'].includes(patrol.status_cd)

const stateNames: Record<string, string | undefined> = { 2: '待整改', 3: '部分整改', 1: '已整改' }

/**
 * A pass has an empty `status_cd`, which has no name and becomes null.
 */
export const recordRow = ({ patrol_id, inspection, status_cd, patrol_time, inspection_content }: Patrol) =>
  ({ patrol_id, code_name: resultNames[inspection] ?? '正常', status_cd: stateNames[status_cd] ?? null, patrol_time, inspection_content })
