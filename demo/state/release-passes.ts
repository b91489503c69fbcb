/*
 * Builds the passes with which residents take goods out of an estate, and the demo's stock of
 * them. `newPass` makes a pending pass from a resident and a title. `releasePasses` sends each
 * seed through it with a backdated moment, then lays the seed's status and extra fields on top.
 * Dates are counted from `world.now`, so the stock ages with the world's clock.
 */
import { dateTime, daysLater, photo, residentOf, slice, type Resident, type World } from '../core/index.ts'

export const passStatusNames = { 1000: '待处理', 1100: '不同意', 2000: '同意放行', 3000: '已放行', 4000: '已过期' } as const
export type PassStatus = keyof typeof passStatusNames

/** A resident's application to take goods out of the estate. */
export interface ReleasePass {
  release_id: number
  release_title: string
  service_id: number
  cust_id: number
  cust_name: string
  cust_contact: string
  apply_release_name: string
  contact: string
  apply_release_date: string
  /** Markup. */
  apply_note: string
  /** Each address is followed by ",". */
  picture: string | null
  create_date: string
  status_cd: PassStatus
  release_note?: string
}

export function newPass(world: World, person: Resident, release_title: string, when = world.now): ReleasePass {
  const { cust_id, cust_name, contact } = person
  // Goods leave at ten in the morning of the day after applying: a pass made on 18 May at 15:20
  // names 19 May, 10:00.
  const leaving = daysLater(when, 1)
  leaving.setHours(10, 0, 0)
  return {
    release_id: world.newId(), release_title, service_id: person.def_service,
    cust_id, cust_name, cust_contact: contact, apply_release_name: cust_name, contact,
    apply_release_date: dateTime(leaving),
    apply_note: `<p>${release_title}，届时有车辆从东门进出，请予放行。</p>`,
    picture: null,
    create_date: dateTime(when),
    status_cd: 1000,
  }
}

/**
 * Gives an object rather than a bare string, so that it can be spread into a seed's extra fields
 * and replace the null from `newPass`.
 */
const pictures = (...motifs: string[]) => ({ picture: motifs.map(motif => `${photo('room', motif, [600, 600])},`).join('') })

const goods = ['三人布艺沙发一张', '实木书柜两个', '餐桌一张、餐椅四把', '双人床及床垫', '电视机一台', '冰箱一台', '洗衣机一台', '落地灯两盏', '绿植六盆', '纸箱十二个']
const removal = {
  apply_note: `<p>旧家具家电搬往父母家，已约好搬家公司，一辆厢式货车从东门进出，约需两小时。物品如下：</p>
    <ol>${goods.map(name => `<li>${name}</li>`).join('')}</ol><p>搬运时会用护毯包好电梯，结束后清理楼道。</p>`,
  ...pictures('couch-and-lamp', 'television', 'package'),
}

/**
 * Keep `daysAgo` rising from row to row: nothing sorts the passes later. The status is set by
 * hand, not derived from the dates, and `more` is spread last, so its fields win.
 */
const seeds: [person: number, daysAgo: number, status: PassStatus, title: string, more?: Partial<ReleasePass>][] = [
  [20001, 1, 1000, '搬出旧家具和家电一批', removal],
  [20002, 1, 1000, '退换双人床垫一张', pictures('bed')],
  [20011, 1, 1000, '钢琴送厂保养', pictures('musical-keyboard')],
  [20012, 1, 1000, '旧冰箱以旧换新'],
  [20013, 1, 1000, '儿童自行车两辆转让', pictures('bicycle')],
  [20011, 2, 1000, '装修剩余瓷砖退货'],
  [20012, 2, 1000, '跑步机送修'],
  [20013, 2, 1000, '办公桌椅搬往工作室'],
  [20011, 2, 1000, '大型绿植四盆送人', pictures('potted-plant')],
  [20012, 3, 1000, '鱼缸及底柜搬出'],
  [20013, 3, 1000, '闲置婴儿床捐赠'],
  [20011, 3, 1000, '空调外机两台回收'],
  [20012, 4, 2000, '按摩椅返厂维修'],
  [20013, 5, 1100, '整屋家具搬出', { release_note: '请业主本人到服务中心确认' }],
  [20001, 6, 3000, '搬出旧沙发一张、书柜两个', pictures('couch-and-lamp')],
  [20001, 33, 4000, '装修材料出场'],
]

/** Newest first. */
export const releasePasses = slice<ReleasePass[]>('release passes', world => seeds.map(([person, daysAgo, status_cd, title, more]) =>
  ({ ...newPass(world, residentOf(world, person)!, title, daysLater(world.now, -daysAgo)), status_cd, ...more })))
