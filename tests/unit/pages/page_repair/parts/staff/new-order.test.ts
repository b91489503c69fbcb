/*
 * Checks a new order from its first state to the request. `orderIn` starts it from the customer
 * and the config, `kindFields` and `settledOrder` fit it to a kind, `faultOf` names the first gap,
 * and `requestParams` makes what is sent.
 */
import { expect, test } from 'vitest'
import { faultOf, kindFields, type NewOrder, orderIn, requestParams, settledOrder } from '@/pages/page_repair/parts/staff/new-order'

const entry = (code_val: string, more = {}) => ({ code_val, code_name: code_val, ...more })
const handler = { person_liable: '9', person_liable_name: '江伟' }

const customer = { cust_id: 1, cust_name: '周', contact: '138', relList: [{ serv_id: 11, hourse_name: '101', build_id: 5 }] }
const config = { bulletin_type: ['3', '5', '2'].map(code => entry(code)), work_type1_b: [entry('noise')] }
const setting = { customer, config }
/**
 * A house of another customer, with a contact typed by hand, to show which kinds keep them.
 */
const elsewhere = { house: { serv_id: 22, cust_id: 2, cust_name: '林', contact: '139' }, link_man: '保姆', ...handler }

/**
 * The fields of the kind are spread last, so they win over those of the test; settling comes after
 * both, as it depends on them.
 */
const orderOf = (code: string, fields: Partial<NewOrder>) =>
  settledOrder({ ...orderIn(setting), ...fields, ...kindFields({ code, name: code }, config) }, setting)

test('without indoor repairs a new order starts at the first kind on offer', () => {
  // The config names 3 first, yet the order starts at 5, the next one in its list.
  expect(orderIn(setting).bulletin_type).toBe('5')
})

// Kind 1 by party 2 keeps the chosen house and the typed contact but drops the handler. Kind 2 by
// party 1 goes back to the customer's own house 11 and contact. By party 2 it keeps house 22, with
// that house's contact 林. Kind 4 falls back to party 1 and takes the work type 'noise' from the
// config.
test.each([
  ['1', '2', { serv_id: 22, link_man: '保姆', person_liable: '', service_time: '', need_visit: '1', status_cd: 1000 }],
  ['2', '1', { serv_id: 11, cust_id: 1, link_man: '周', person_liable: '9', need_visit: '2', status_cd: undefined }],
  ['2', '2', { serv_id: 22, link_man: '林', person_liable: '' }],
  ['4', '2', { serv_id: 11, responsible_party: '1', work_type_parent: 'noise', person_liable: '9' }],
])('a new order of kind %s by party %s sends nothing that was entered in a hidden cell', (kind, responsible_party, sent) => {
  expect(requestParams(orderOf(kind, { ...elsewhere, responsible_party }), customer)).toMatchObject(sent)
})

// Each row leaves a gap that its kind asks for. Kind 8 needs neither house nor contact, so it asks
// for the handler at once. Content made of spaces counts as empty, and kind 6 is complete without
// a handler.
test.each([
  ['1', { house: undefined }, '请选择房号'],
  ['5', { link_man: '' }, '请填写联系人'],
  ['1', { link_phone: '' }, '请填写联系电话'],
  ['2', { house: undefined, responsible_party: '2' }, '请选择房号'],
  ['8', { house: undefined, link_man: '' }, '请选择维修工'],
  ['1', { responsible_party: '2', event_content: ' ' }, '请填写报修问题!'],
  ['6', { event_content: '加一条长椅' }, ''],
])('kind %s with %o lacks "%s"', (kind, fields, gap) => {
  expect(faultOf(orderOf(kind, fields))).toBe(gap)
})
