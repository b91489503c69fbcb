import { residents, slice, type Resident, type World } from '../core/index.ts'

// Growth, which only rises or falls through `addGrowth`, and the member level that follows from it.

/** The growth at which V1 to V5 begin. */
export const thresholds = [0, 1000, 3000, 7200, 14_000]

export const levelOf = (person: Resident) => thresholds.findLastIndex(least => person.growth >= least) + 1

interface GrowthRecord {
  cust_id: number
  taskName: string
  /** Below 0 for a loss. */
  amount: number
}

const habits: [taskName: string, amount: number][] = [
  ['缴纳物业费', 300], ['禾品买买下单', 100], ['评价维修服务', 20], ['参加园区活动', 80], ['到家服务下单', 150], ['订单退款', -30], ['发布邻里动态', 10],
]

/** A member of long standing has 45 records, the others one; they add up to the person's growth. */
const records = slice<GrowthRecord[]>('growth records', world => residents(world).flatMap(({ cust_id, growth }) => {
  const past = Array.from({ length: growth < 5000 ? 0 : 44 }, (_, at) => habits[at % habits.length])
  const rest = growth - past.reduce((sum, [, amount]) => sum + amount, 0)
  return [...past, ['完成房产认证', rest] as const].filter(([, amount]) => amount).map(([taskName, amount]) => ({ cust_id, taskName, amount }))
}))

export function addGrowth(world: World, person: Resident, amount: number, taskName: string) {
  records(world).unshift({ cust_id: person.cust_id, taskName, amount })
  person.growth += amount
}

/** The newest first. */
export const growthRecordsOf = (world: World, person: Resident) => records(world).filter(one => one.cust_id === person.cust_id)
