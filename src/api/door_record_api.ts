import { json } from './calls'
import type { DataListReply, Texts } from './replies'

export const postOpenRecordsApi =
  json<DataListReply<Texts<'door_name' | 'open_door_date'>>>('/web-cust/mobile/mobileDoor/queryMobileDoorList')
