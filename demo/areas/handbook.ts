/*
 * Lets staff look up houses and the people living in them, within the houses that servedHouses
 * gives for the call. One handbook route either suggests search hits or lists houses with their
 * dwellers, and a second route lists houses that have a customer. Dwellers come as pairs of person
 * and relation, which are matched back to their house by object identity.
 */
import { okMsg, type Call, type Handlers } from '../core/index.ts'
import { dwellersOf, houseCode, servedHouses } from '../state/steward-houses.ts'

function houseList(call: Call) {
  const { world, text, number } = call
  const all = servedHouses(call)
  const dwellers = dwellersOf(world, all)
  // An empty filter lets all houses pass; when both are sent, a house must satisfy both.
  const found = all.filter(house => (!text('hourse_code') || houseCode(house) === text('hourse_code'))
    && (!text('cust_id') || dwellers.some(one => one.house === house && one.person.cust_id === number('cust_id'))))
  return {
    pageMap: { totalRecord: found.length },
    result: call.page(found).map(house => ({
      hourse_name: house.serv_name,
      hourse_cust_list: dwellers.filter(one => one.house === house).map(({ person, relation }) => ({
        rel_type: relation.rel_type, cust_name: person.cust_name, contact: person.contact,
        sex: person.sex_name === '女' ? '2' : '1', lease_term_date: relation.lease_term_date ?? null,
      })),
    })),
  }
}

function hits(call: Call) {
  const { world, text, number } = call
  const all = servedHouses(call)
  // Type 1 searches houses by name, anything else searches people. Someone with relations to two
  // houses comes twice from dwellersOf, and the Set reduces that to one hit.
  const result = number('type') === 1
    ? all.filter(one => one.serv_name.includes(text('hourse_name'))).map(one => ({ hourse_code: houseCode(one), hourse_name: one.serv_name }))
    : [...new Set(dwellersOf(world, all).map(one => one.person))]
        .filter(one => one.cust_name.includes(text('cust_name')))
        .map(({ cust_id, cust_name }) => ({ cust_id, cust_name }))
  // No hits are sent as null, not as an empty list.
  return { result: result.length ? result : null }
}

/**
 * Both uses share one address, and a method other than stewardQueryList gets the house list. In
 * the second route a house without a cust_name is dropped before the names are compared.
 */
export default {
  'POST /web-cust/mobile/steward/handbook': call => (call.text('method') === 'stewardQueryList' ? hits(call) : houseList(call)),

  'POST /web-cust/mobile/staff/billAcctCall/queryBuildOrCustList': call => okMsg(call
    .page(servedHouses(call).filter(({ serv_name, cust_name }) =>
      cust_name && serv_name.includes(call.text('serv_name')) && cust_name.includes(call.text('cust_name'))))
    .map(house => ({
      ext_obj_id: house.hourse_id, ext_obj_code: houseCode(house), nc_cust_id: `NC${house.cust_id}`, service_code: `S${house.service_id}`,
      serv_name: house.serv_name, cust_name: house.cust_name,
    }))),
} satisfies Handlers
