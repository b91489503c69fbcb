/*
 * Checks which gap of a collection is reported first.
 */
import { expect, test } from 'vitest'
import { type Charge, type CollectionForm, faultOf } from '@/pages/page_sporadicCollection/parts/collection'

/**
 * A complete charge at the lowest price used here; together with the form below it has no fault.
 */
const charge: Charge = { type: { fee_item_type_name: '工本费' }, spec: { CODE_VAL: '01' }, num_unit: '1', fee_unit: '0.01' }
const form: CollectionForm = { serv_code: 'O1-H1', serv_name: '', cust_id: 1, cust_name: '周', pay_type: '01', note: '', charges: [charge] }

// Most rows have two gaps, to fix the order: house, customer, pay method, then the charges one by
// one. Within a charge it is type, number, spec and price, so the first charge is finished before
// the second is looked at. An unfinished '0.' is no price.
test.each<[Partial<CollectionForm>, string]>([
  [{}, ''],
  [{ serv_code: '', cust_name: '' }, '请选择房号'],
  [{ cust_name: '', pay_type: '' }, '请选择客户'],
  [{ pay_type: '', charges: [{ num_unit: '', fee_unit: '' }] }, '请选择收款方式'],
  [{ charges: [{ num_unit: '', fee_unit: '' }] }, '款项1 请选择费用类型'],
  [{ charges: [{ ...charge, num_unit: '', spec: undefined }] }, '款项1 请输入正确的数量'],
  [{ charges: [charge, { ...charge, spec: undefined, fee_unit: '' }] }, '款项2 请选择规格'],
  [{ charges: [{ ...charge, fee_unit: '0.' }, { num_unit: '', fee_unit: '' }] }, '款项1 请输入单价'],
])('a collection with %j lacks "%s" first', (changes, fault) => {
  expect(faultOf({ ...form, ...changes })).toBe(fault)
})
