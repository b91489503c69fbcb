import type { PaymentReply } from './bill_pay_api'
import { form, json } from './calls'
import type { ResultReply, Texts, Values } from './replies'

type House = Texts<'hourse_name' | 'hourse_code'>

export interface CollectionHouse extends House {
  room_list?: House[]
}

/** What can be charged to a house, and to whom. */
export interface CollectionBase extends Texts<'business_type'> {
  pay_cust_list?: (Values<'nc_cust_id'> & Texts<'cust_name'>)[]
  fee_item_type_list?: (Values<'fee_item_type_id' | 'acct_item_type_id' | 'tax_rate'> & Texts<'fee_item_type_name'>)[]
  spec_list?: Texts<'CODE_NAME' | 'CODE_VAL'>[]
}

/** A charge as its payer sees it; amounts in fen. */
export interface Collection extends Values<'total_price' | 'cust_id' | 'pay_serial_nbr'>, Texts<'serv_name' | 'cust_name' | 'note'> {
  list?: (Values<'price' | 'num_unit' | 'fee_unit'> & Texts<'fee_item_type_name' | 'billing_unit'>)[]
}

export const postStewardBuildingApi =
  json<ResultReply<CollectionHouse[]>>('/web-cust/mobile/staff/billAcctCall/queryStewardBuilding')
export const postIncidentaBaseInfoApi =
  json<ResultReply<CollectionBase>>('/web-cust/mobile/staff/billAcctCall/queryIncidentaBaseInfo')
export const postMergePaymentApi = json<ResultReply>('/web-cust/mobile/staff/billAcctCall/mergePayment')
export const postIncidentaQrCodeApi =
  json<ResultReply<Texts<'qr_code' | 'share_pic'>>>('/web-cust/mobile/staff/billAcctCall/incidentaQrCode')
export const postIncidentaInfoApi = json<ResultReply<Collection>>('/web-cust/mobile/staff/billAcctCall/queryIncidentaInfo')
export const postIncidentaPayApi = form<PaymentReply>('/web-bus/mobile/billPayManage/allPost')
