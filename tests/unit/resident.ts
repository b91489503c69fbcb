/** The estate of a resident, what a sign-in answers them, and their profile. */
export const garden = { service_id: 561, rel_type: 1, cust_id: 7, org_id: 3, def_service: '1', contact: '61234567' }
export const login = { result_code: '1000', token: 'new', newCust: '1', user: JSON.stringify([garden]) }
export const profile = { statu: 'success', datumList: [{ cust_id: 7, contact: '61234567' }] }
