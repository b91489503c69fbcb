import { type Fields, jsonWithNulls, post } from './calls'
import type { Texts, Values } from './replies'

// Both replies go on to the door plug-ins as they came, and hold their payload under the estate's `service_id`.

/** `manufacturer_cd` "1": Lope, "2": MS. */
export type DoorRecord =
  & Values<'door_id' | 'door_type' | 'equipment_id' | 'equipment_type' | 'equipment_ver'>
  & Texts<'door_name' | 'door_type_name' | 'equipment_mac' | 'equipment_type_name' | 'physics_add' | 'secret_key'>
  & Texts<'manufacturer' | 'manufacturer_cd'>

export const postBlueToothKeyApi = (params: Fields) =>
  post<Partial<Record<string, DoorRecord[]>>>('/web-bus/mobile/phoneDoorInfManage/queryBlueToothKey', {}, { params, keepNulls: true })
/** Success is `resultCode` "1000", as text. */
export const postDoorAuthorizationApi = jsonWithNulls<Fields>('/web-bus/mobile/blueToothOpenDoor/getAuthorization')
