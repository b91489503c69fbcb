import { estateOf, type Handlers } from '../core/index.ts'
import { doorsOf } from '../state/doors.ts'

export default {
  'POST /web-bus/mobile/phoneDoorInfManage/queryBlueToothKey'({ world, guest, number }) {
    const estate = guest && estateOf(world, number('service_id'))
    return estate ? { [estate.service_id]: doorsOf(estate) } : {}
  },

  'POST /web-bus/mobile/blueToothOpenDoor/getAuthorization'({ world, guest, number }) {
    const estate = guest && estateOf(world, number('projectId'))
    return estate ? { resultCode: '1000', [estate.service_id]: `pass-${estate.service_id}-${guest.cust_id}` } : { resultCode: '1001' }
  },
} satisfies Handlers
