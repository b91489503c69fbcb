import { dateTime, daysLater, houses, slice, type House } from '../core/index.ts'

/** An owner asks to pay less while a house stands empty. */
export interface Vacancy {
  room_apply_id: number
  house: House
  create_date: string
  stage: number
  /** "0" pending, "1" handled. */
  type: '0' | '1'
  /** "1" passed, "2" rejected. */
  oper_type: string | null
  isRepair: boolean
}

const OWNER = 20001
const pendingStages = [0, 1, 2, 3, 4, 6, 7, 10]
const handled: [stage: number, oper_type: string][] = [[0, '1'], [0, '2'], [6, '1'], [11, '1'], [9, '1'], [5, '1'], [8, '1']]

/** 25 wait in the first estate, and one in the second. */
export const vacancies = slice<Vacancy[]>('vacancies', world => {
  const [home, second] = houses(world).filter(one => one.cust_id === OWNER)
  const neighbours = houses(world).filter(one => one.service_id === 561 && one.cust_id !== OWNER)
  const seeds: [House, daysAgo: number, stage: number, oper_type?: string][] = [
    [home, 2, 0],
    [second, 9, 6, '1'],
    [houses(world).findLast(one => one.service_id === 562)!, 1, 0],
    ...Array.from({ length: 24 }, (_, at): [House, number, number] => [neighbours[at % neighbours.length], 3 + at, pendingStages[at % 8]]),
    ...handled.map((outcome, at): [House, number, number, string] => [neighbours[at], 200 + at * 4, ...outcome]),
  ]
  return seeds.map(([house, daysAgo, stage, oper_type = null], at) => ({
    room_apply_id: at + 1, house, create_date: dateTime(daysLater(world.now, -daysAgo)), stage, type: oper_type ? '1' : '0', oper_type,
    isRepair: at % 5 === 4,
  }))
})

/** How "我的工单" shows it. Between the examination and its check the owner pays what is left. */
export function residentStatus({ type, stage, oper_type }: Vacancy) {
  if (type === '0') return { status_name: '待处理', handle: 'dcl' } as const
  if (stage === 0) return { status_name: oper_type === '1' ? '审核通过' : '已驳回', handle: '' } as const
  return stage === 6 ? { status_name: '待付款', handle: 'dfk' } as const : { status_name: '处理中', handle: 'clz' } as const
}
