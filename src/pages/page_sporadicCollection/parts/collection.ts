import type { CollectionBase } from '@/api/sporadic_collection_api'
import { toFen } from '@/utils/text/money'

// A steward's collection of extra fees: what the form holds, what it still lacks, and what the server gets.

export type FeeType = NonNullable<CollectionBase['fee_item_type_list']>[number]
export type Spec = NonNullable<CollectionBase['spec_list']>[number]

/** Quantity and unit price as typed, the price in yuan. */
export interface Charge {
  type?: FeeType
  spec?: Spec
  num_unit: string
  fee_unit: string
}

export interface CollectionForm {
  serv_code: string
  serv_name: string
  cust_id: string | number
  cust_name: string
  pay_type: '' | typeof INSTANT | typeof MERGED
  note: string
  charges: Charge[]
}

export const INSTANT = '01'
export const MERGED = '02'

export const newCharge = (): Charge => ({ num_unit: '1', fee_unit: '' })

/** In fen. */
export const priceOf = ({ num_unit, fee_unit }: Charge) => Number(num_unit) * toFen(fee_unit)
export const totalOf = (charges: Charge[]) => charges.reduce((sum, charge) => sum + priceOf(charge), 0)

export const organOf = (servCode: string) => servCode.split('-')[0]

/** The fields let only digits through, so a charge that passes has a price above 0. */
function chargeFault({ type, spec, num_unit, fee_unit }: Charge) {
  if (!type?.fee_item_type_name) return '请选择费用类型'
  if (!Number(num_unit)) return '请输入正确的数量'
  if (!spec?.CODE_VAL) return '请选择规格'
  return toFen(fee_unit) ? '' : '请输入单价'
}

/** What keeps a collection from being sent, in the words to say; empty when it is ready. */
export function faultOf({ serv_code, cust_name, pay_type, charges }: CollectionForm) {
  if (!serv_code) return '请选择房号'
  if (!cust_name) return '请选择客户'
  if (!pay_type) return '请选择收款方式'
  const at = charges.findIndex(chargeFault)
  return at < 0 ? '' : `款项${at + 1} ${chargeFault(charges[at])}`
}

/** Amounts in fen. Every charge is booked on the house that is chosen now, whenever it was added. */
export function submittedRecord({ charges, ...form }: CollectionForm, businessType = '') {
  const extHouseId = form.serv_code
  const incidentaOrderMap = charges.map(charge => {
    const { fee_item_type_id = '', acct_item_type_id = '', fee_item_type_name = '', tax_rate = 0 } = charge.type ?? {}
    return {
      extHouseId, business_type: businessType, fee_item_type_id, acct_item_type_id, fee_item_type_name, tax_rate,
      billing_unit: charge.spec?.CODE_VAL ?? '', billing_unit_name: charge.spec?.CODE_NAME ?? '',
      num_unit: Number(charge.num_unit), fee_unit: toFen(charge.fee_unit), price: priceOf(charge),
    }
  })
  const feeInfos = incidentaOrderMap.map(item => ({
    acctItemTypeId: item.acct_item_type_id, feeItemTypeId: item.fee_item_type_id,
    numUnit: item.num_unit, feeUnit: item.fee_unit, taxRate: item.tax_rate, billingUnit: item.billing_unit,
  }))
  return {
    ...form, extOrganId: organOf(extHouseId), businessType, hourse_code: '', total_price: totalOf(charges),
    incidentaOrderMap, housePayFeeInfo: [{ extHouseId, feeInfos }],
  }
}
