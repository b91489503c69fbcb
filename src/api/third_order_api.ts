import { json } from './calls'
import type { ResultReply, Texts, Values } from './replies'

export interface PartnerOrder extends Texts<'goodsTitle' | 'orderStatus' | 'link'> {
  goodsList?: (Texts<'goodsImage' | 'name' | 'price'> & Values<'num'>)[]
}

export interface PartnerOrders {
  list?: PartnerOrder[]
  /** From a status code to its name. */
  statusMap?: Record<string, string>
}

export const postThirdOrderListApi = json<ResultReply<PartnerOrders>>('/riru-dare/thiredOrder/mobile/queryMyThiredOrderListNew')
