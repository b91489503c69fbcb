import { drawing, refuse, residentOf, slice, stop, type Call, type Drawing, type Resident, type World } from '../core/index.ts'
import type { Pool, ShopGift } from './campaign-prizes.ts'
import type { Area } from './campaign-products.ts'
import type { CouponOffer } from './coupons.ts'
import { newOrdersOf } from './orders.ts'
import { rule, ruleText } from './rules.ts'

// One engine for all campaigns. A campaign is a record; its dates are ignored, so that every one can be played.

export interface Task {
  taskCode: string
  taskName: string
  description: string
  /** What counts: a friend's help, an order at a partner, or the page's own word. */
  by: 'help' | 'order' | 'visit'
  /** How often it counts, and the chances that each time brings. */
  most: number
  reward: number
  remark?: string
}

/** The two tasks of the monthly campaigns, each worth a chance. */
export const shareAndOrderTasks = (most: number): Task[] => [
  { taskCode: 'HD0001', taskName: '分享给好友', description: '好友打开链接，得1次抽奖机会', by: 'help', most, reward: 1 },
  { taskCode: 'HD0002', taskName: '禾品买买下单', description: '任意下一单，得1次抽奖机会', by: 'order', most, reward: 1 },
]

/** For the campaigns that show no tasks, and only count. */
export const everyOrder: Task = { taskCode: 'ORDER', taskName: '下单', description: '每下一单得1次机会', by: 'order', most: Infinity, reward: 1 }

/** A page's card in the festival page's hall. */
export interface Venue {
  /** Its route below `page_activity_topic/`. */
  page: string
  name: string
  slogan: string
  motif: Drawing['motif']
  palette: Drawing['palette']
}

export interface CampaignRecord {
  code: string
  name: string
  venue?: Omit<Venue, 'name'>
  /** Headings with their sentences, under `ruleType` or else the code. */
  rules?: Record<string, string[]>
  ruleType?: string
  /** What a person starts with: draws, games or wishes. */
  chances?: number
  /** By raffle code. */
  pools?: Record<string, Pool>
  tasks?: Task[]
  /** The exchange shop. */
  gifts?: ShopGift[]
  /** What the page claims by `couponId`. */
  coupons?: (CouponOffer & { id: number | string })[]
  /** The product areas; without them, one for each partner. */
  areas?: Area[]
  /** Why a friend's help can't count for this person, if so. */
  refusesHelp?(world: World, inviter: Resident): string | undefined
}

export const campaigns: CampaignRecord[] = []
export const venues: { page: string, name: string, picture: string }[] = []

/** For a page that has no record of its own. */
export function venue({ page, name, slogan, motif, palette }: Venue) {
  const picture = drawing(`/images/venues/${page}.png`, { layout: 'banner', text: `${name}\n${slogan}`, motif, palette, size: [330, 170] })
  venues.push({ page, name, picture })
}

export function campaign(record: CampaignRecord) {
  if (findCampaign(record.code)) throw new Error(`Two campaigns have the code "${record.code}"`)
  campaigns.push(record)
  if (record.venue) venue({ name: record.name, ...record.venue })
  if (record.rules) rule(record.ruleType ?? record.code, ruleText(record.rules))
  return record
}

export const findCampaign = (code: string) => campaigns.find(one => one.code === code)

/** What one person has in one campaign. */
export interface Player {
  chances: number
  /** The campaign's own currency: red packets, riddles. */
  points: number
  /** How often each task has counted. */
  done: Record<string, number>
  /** The friends who have helped, the first one first. */
  helpers: Resident[]
  /** Chances that were spent on a game which is still to be settled. */
  gameKeys: string[]
}

const players = slice('campaign players', () => new Map<string, Player>())

export function playerOf(world: World, person: Resident, { code, chances = 0 }: CampaignRecord) {
  const key = `${code} ${person.cust_id}`
  if (!players(world).has(key)) players(world).set(key, { chances, points: 0, done: {}, helpers: [], gameKeys: [] })
  return players(world).get(key)!
}

/** The campaign that a request names, and what the person has in it. */
export function playing({ world, person, text }: Call) {
  const record = findCampaign(text('TopicPageCode') || text('activationCode'))
  if (!record) throw stop(refuse('活动不存在'))
  return { record, player: playerOf(world, person, record) }
}

/** False where there is none left. */
export function spendChance(player: Player) {
  if (player.chances < 1) return false
  player.chances--
  return true
}

/** Raises a task to `times`, by default by one, and pays for what is new. */
export function advanceTask(player: Player, { taskCode, most, reward }: Task, times?: number) {
  const before = player.done[taskCode] ?? 0
  player.done[taskCode] = Math.max(before, Math.min(most, times ?? before + 1))
  player.chances += (player.done[taskCode] - before) * reward
}

const tasksBy = (record: CampaignRecord, by: Task['by']) => record.tasks?.filter(task => task.by === by) ?? []

export function countOrders(world: World, person: Resident, record: CampaignRecord) {
  for (const task of tasksBy(record, 'order')) advanceTask(playerOf(world, person, record), task, newOrdersOf(world, person).length)
}

/** The tasks as the pages read them. */
export const taskRows = (player: Player, tasks: Task[] = []) => tasks.map(({ taskCode, taskName, description, most, reward, remark = null }) => ({
  taskCode, taskName, description, remark, quantityCompleted: player.done[taskCode] ?? 0, quantitativeRestriction: most, rewardFrequency: reward,
}))

const SHARE_PREFIX = 'FX'

export const shareCodeOf = (person: Resident) => SHARE_PREFIX + person.cust_id
export const inviterOf = (world: World, shareCode: string) =>
  (shareCode.startsWith(SHARE_PREFIX) ? residentOf(world, shareCode.slice(SHARE_PREFIX.length)) : undefined)

/** Returns the refusal, or nothing once the help has counted. */
export function helpFriend(world: World, friend: Resident, record: CampaignRecord, shareCode: string) {
  const inviter = inviterOf(world, shareCode)
  if (!inviter) return '分享链接已失效'
  if (inviter === friend) return '不能给自己助力哦'
  const player = playerOf(world, inviter, record)
  if (player.helpers.includes(friend)) return '您已经为该好友助力过啦'
  const refusal = record.refusesHelp?.(world, inviter)
  if (refusal) return refusal
  player.helpers.push(friend)
  for (const task of tasksBy(record, 'help')) advanceTask(player, task)
  return undefined
}
