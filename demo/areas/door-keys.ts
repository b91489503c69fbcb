/*
 * Gives a resident's phone the door keys and the pass for one estate, each under the estate's id
 * as property name. Both handlers rely on `homeEstate`, but read the id from different fields.
 */
import { type Call, estateOf, type Handlers, projectsOf } from '../core/index.ts'
import { doorsOf } from '../state/doors.ts'

/** The estate that a request asks for. Keys belong to those who have a house there. */
function homeEstate({ world, guest, number }: Call, field: string) {
  const home = guest && projectsOf(world, guest).find(one => one.service_id === number(field) && one.is_visitor === '0')
  return home && estateOf(world, home.service_id)
}

export default {
  'POST /web-bus/mobile/phoneDoorInfManage/queryBlueToothKey'(call) {
    const estate = homeEstate(call, 'service_id')
    return estate ? { [estate.service_id]: doorsOf(estate) } : {}
  },

  'POST /web-bus/mobile/blueToothOpenDoor/getAuthorization'(call) {
    const estate = homeEstate(call, 'projectId')
    // An estate is found only for a guest, hence the `!`. Customer 20001 in estate 561 gets
    // `pass-561-20001`.
    return estate ? { resultCode: '1000', [estate.service_id]: `pass-${estate.service_id}-${call.guest!.cust_id}` } : { resultCode: '1001' }
  },
} satisfies Handlers
