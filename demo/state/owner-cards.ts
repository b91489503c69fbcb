/*
 * Holds applications for owner cards, with the state names and relation names that go with them.
 * The rows of `seeds` become full cards in `ownerCards`, which fills in the owner's house and
 * counts dates back from `world.now`. A card keeps just the key of its state; `cardStates` gives
 * the name and handle for that key.
 */
import { dateTime, daysLater, houses, photo, slice } from '../core/index.ts'

/** With the name and the handling state that the resident's list of requests knows each by. */
export const cardStates = {
  waiting: { status_name: '待处理', handle: 'dcl' },
  approved: { status_name: '已通过', handle: 'clz' },
  refused: { status_name: '已驳回', handle: '' },
  handedOut: { status_name: '已完成', handle: '' },
} as const

export const cardRelations: Record<string, string> = { 1: '本人', 2: '配偶', 3: '子女', 4: '父母', 5: '租户', 6: '其他' }

/** An owner's application for a card. */
export interface OwnerCard {
  card_id: number
  card_title: string
  service_id: number
  /** The owner who asks. */
  cust_id: number
  serv_name: string
  /** Who is to carry the card. */
  cust_name: string
  /** 1 male, 2 female. */
  sex: number
  /** By its name. */
  vaziv_relation: string
  contact: string
  note: string
  /** Joined by ",". */
  picture: string
  app_privilege: number
  create_date: string
  state: keyof typeof cardStates
  refusal?: string
}

export const cardTitle = (serv_name: string, user: string) => `${serv_name} ${user}的业主卡`

/**
 * Joined by a comma, the form that the `picture` field has. The seeds share these two photos.
 */
const picture = ['identification-card', 'page-facing-up'].map(motif => photo('room', motif, [600, 600])).join()

/**
 * Rows must stand by rising `daysAgo`: nothing sorts the list afterwards.
 */
const seeds: [owner: number, daysAgo: number, OwnerCard['state'], user: string, sex: number, relation: string, note: string][] = [
  [20001, 3, 'waiting', '周建国', 1, '父母', '父亲搬来同住，每天接送孩子，需要一张门禁卡。\n老人不常用手机，麻烦尽快办理，谢谢。'],
  [20011, 4, 'waiting', '陆川', 1, '配偶', '原卡遗失，申请补办。'],
  [20012, 8, 'approved', '顾小雨', 2, '子女', '孩子上初中后自己上下学，需要刷卡进出。'],
  [20013, 12, 'refused', '王海', 1, '其他', '朋友暂住一个月。'],
  [20001, 64, 'handedOut', '周雨禾', 2, '本人', '新房入住，申请业主卡。'],
]

/** Newest first. */
export const ownerCards = slice('owner cards', world => seeds.map((seed, at): OwnerCard => {
  const [cust_id, daysAgo, state, cust_name, sex, vaziv_relation, note] = seed
  // Takes the first house found for the owner; a seed whose owner has no house would throw here.
  const { serv_name, service_id } = houses(world).find(one => one.cust_id === cust_id)!
  // Spreading `false` adds nothing, so a card in another state than `refused` has no `refusal`
  // key.
  return {
    card_id: 71_001 + at, card_title: cardTitle(serv_name, cust_name), service_id, cust_id, serv_name,
    cust_name, sex, vaziv_relation, contact: `1370000000${at + 1}`, note, picture, app_privilege: 1,
    create_date: dateTime(daysLater(world.now, -daysAgo)), state, ...(state === 'refused' && { refusal: '短期来访请使用访客预约' }),
  }
}))
