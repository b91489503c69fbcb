import { productPicture } from '../core/index.ts'

// The three partner services and what they sell.

export type Partner = 'shop' | 'travel' | 'home'

export interface Goods {
  name: string
  /** In fen. */
  price: number
  /** A path from the server's root. */
  image: string
}

interface PartnerApp {
  name: string
  /** The service's number on coupons, orders and prizes. The request for a signed-in link counts otherwise. */
  source: 1 | 2 | 3
  slogan: string
  colours: [dark: string, light: string]
  goods: Goods[]
}

const goods = (motif: string, name: string, price: number): Goods => ({ name, price, image: productPicture(motif) })

export const partners: Record<Partner, PartnerApp> = {
  shop: {
    name: '禾品买买',
    source: 1,
    slogan: '邻居都在买的好东西',
    colours: ['#fc5051', '#ff8a5c'],
    goods: [
      goods('cooked-rice', '东北新米', 3990),
      goods('tangerine', '水果礼盒', 6800),
      goods('teddy-bear', '柔软抱枕', 4500),
      goods('teapot', '白瓷茶壶', 7900),
      goods('egg', '有机鸡蛋', 3200),
      goods('honey-pot', '百花蜂蜜', 5800),
    ],
  },
  travel: {
    name: '禾邻旅行',
    source: 2,
    slogan: '和邻居一起去看山看海',
    colours: ['#00a06a', '#3ccf95'],
    goods: [
      goods('canoe', '古镇一日游', 16800),
      goods('desert-island', '海岛三日游', 128000),
      goods('strawberry', '农场采摘', 8800),
      goods('sunflower', '花海摄影团', 12800),
      goods('ferris-wheel', '景区联票', 19900),
      goods('house-with-garden', '山间民宿', 42000),
    ],
  },
  home: {
    name: '禾客到家',
    source: 3,
    slogan: '家里的事，交给附近的师傅',
    colours: ['#3772ec', '#5fa2ff'],
    goods: [
      goods('broom', '日常保洁', 9900),
      goods('bubbles', '家电清洗', 12900),
      goods('hammer-and-wrench', '上门维修', 4900),
      goods('delivery-truck', '同城搬家', 26800),
      goods('baby-bottle', '育儿陪护', 19900),
      goods('locked-with-key', '开锁换锁', 12000),
    ],
  },
}

export const partnerIds = Object.keys(partners) as Partner[]

/** The partner that a request names by its `source`, as number or text. */
export const partnerOf = (source: unknown) => partnerIds.find(id => String(partners[id].source) === String(source))
