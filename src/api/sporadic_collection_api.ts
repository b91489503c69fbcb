/*
 * Lets a steward charge a house for single items and lets the payer settle the charge. The
 * buildings give the house, the base info gives its possible payers and fee types, and from these
 * the CollectionRecord for `mergePayment` is put together. The payer's side reads the result as a
 * Collection and pays it through the general bill payment, whose reply type it shares.
 */
import type { PaymentReply } from './bill_pay_api'
import { form, json, type Sent, type SignedIn } from './calls'
import type { ResultReply, Texts, Values } from './replies'

type House = Texts<'hourse_name' | 'hourse_code'>

export interface CollectionHouse extends House {
  room_list?: House[]
}

/** What can be charged to a house, and to whom. */
export interface CollectionBase extends Texts<'business_type'> {
  pay_cust_list?: (Values<'nc_cust_id'> & Texts<'cust_name'>)[]
  /**
   * Keep the whole entry that was picked: the record needs both of its ids, its name and its tax
   * rate.
   */
  fee_item_type_list?: (Values<'fee_item_type_id' | 'acct_item_type_id' | 'tax_rate'> & Texts<'fee_item_type_name'>)[]
  spec_list?: Texts<'CODE_NAME' | 'CODE_VAL'>[]
}

/** A charge as its payer sees it; amounts in fen. */
export interface Collection extends Values<'total_price' | 'cust_id' | 'pay_serial_nbr'>, Texts<'serv_name' | 'cust_name' | 'note'> {
  /**
   * Amounts may arrive as text, so convert them before adding: "1250" + "300" would give "1250300"
   * instead of 1550.
   */
  list?: (Values<'price' | 'num_unit' | 'fee_unit'> & Texts<'fee_item_type_name' | 'billing_unit'>)[]
}

/** A steward's new collection; amounts in fen. The second list names the same charges for the billing system. */
export type CollectionRecord =
  & Sent<
    'serv_code' | 'serv_name' | 'cust_id' | 'cust_name' | 'pay_type' | 'note' | 'extOrganId' | 'businessType' | 'hourse_code'
    | 'total_price'
  >
  & {
    /**
     * A flat list in which each charge names its own house. Two charges on one house make two
     * entries here, but a single entry with two `feeInfos` in `housePayFeeInfo`. Build both from
     * the same data, or the two would disagree.
     */
    incidentaOrderMap: Sent<
      'extHouseId' | 'business_type' | 'fee_item_type_id' | 'acct_item_type_id' | 'fee_item_type_name' | 'tax_rate' | 'billing_unit'
      | 'billing_unit_name' | 'num_unit' | 'fee_unit' | 'price'
    >[]
    housePayFeeInfo: {
      extHouseId: string
      /**
       * The names are in camel case here, such as `feeItemTypeId` for `fee_item_type_id` above,
       * and there is no price, only quantity and unit fee.
       */
      feeInfos: Sent<'acctItemTypeId' | 'feeItemTypeId' | 'numUnit' | 'feeUnit' | 'taxRate' | 'billingUnit'>[]
    }[]
  }

export const postStewardBuildingApi =
  json<ResultReply<CollectionHouse[]>>('/web-cust/mobile/staff/billAcctCall/queryStewardBuilding')
export const postIncidentaBaseInfoApi =
  json<ResultReply<CollectionBase>>('/web-cust/mobile/staff/billAcctCall/queryIncidentaBaseInfo')
export const postMergePaymentApi = json<ResultReply, CollectionRecord & SignedIn>('/web-cust/mobile/staff/billAcctCall/mergePayment')
export const postIncidentaQrCodeApi =
  json<ResultReply<Texts<'qr_code' | 'share_pic'>>>('/web-cust/mobile/staff/billAcctCall/incidentaQrCode')
export const postIncidentaInfoApi = json<ResultReply<Collection>>('/web-cust/mobile/staff/billAcctCall/queryIncidentaInfo')

/** `pay_amount` and `total_money` are in yuan, the other amounts in fen. */
type CollectionPayment = Sent<
  'optType' | 'total' | 'segiPayConfirmService' | 'pay_method' | 'pay_method_type' | 'create_scan_user' | 'scanFlag' | 'service_id'
  | 'serv_id' | 'acct_item_ids' | 'incidenta_id' | 'incidenta_flag' | 'pay_amount' | 'total_money' | 'notPayNum' | 'afterVoucherNeedPay'
  | 'cust_id' | 'pay_serial_nbr' | 'voucherFlag' | 'voucher_code' | 'deductionAmount' | 'title' | 'note'
>

/**
 * Convert only the two yuan fields: a collection with a `total_price` of 1250 is paid with
 * `pay_amount` and `total_money` 12.5, while `total` stays 1250.
 */
export const postIncidentaPayApi = form<PaymentReply, CollectionPayment>('/web-bus/mobile/billPayManage/allPost')
