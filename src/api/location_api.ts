import { json, type Sent } from './calls'
import type { ResultReply, Texts, Values } from './replies'

export type City = Values<'id'> & Texts<'name' | 'initial'>
export type NearbyEstate = Values<'service_id' | 'distance'> & Texts<'name'>
export type Building = Values<'buildId'> & Texts<'buildName'>
export type Room = Values<'hourseId'> & Texts<'hourseName'>

export const postHotCityListApi = json<{ data?: City[] }>('/web-extend/getHotCitys')
export const postAllCityListApi = json<{ data?: City[] }>('/web-extend/getAllCitys')
/** `servicesNearBy` is the JSON text of a list like `services`. */
export const postServiceListByAreaApi = json<{ services?: NearbyEstate[], servicesNearBy?: string }>('/web-extend/getServicesByAreaName')
/** Success is `state` "1000". */
export const postSetServiceApi =
  json<Values<'state'>, Sent<'token' | 'phone' | 'cust_id' | 'service_id'> & Values<'old_service_id'>>('/web-common/cust/setDefService.app')

export const postServiceAndBuildInfoApi =
  json<ResultReply<{ serviceName?: string, buildInfo?: Building[] }>>('/web-sys/mobile/serviceInfo/queryServiceInfoAndBuildInfo')
export const postHouseInfoByBuildIdApi =
  json<ResultReply<{ hourseInfoList?: Room[] }>>('/web-sys/mobile/serviceInfo/queryHourseInfoByBuildId')
/** No `servInfoList` where nobody lives in the room. */
export const postServInfoByHouseIdApi =
  json<ResultReply<{ servInfoList?: Values<'cust_id' | 'serv_id'> }>>('/web-sys/mobile/serviceInfo/queryServInfoByHourseId')
/** `state` says whether the visit may go on. `result` is its id. */
export const postPaymentQrAccessRecordApi =
  json<ResultReply<string | number> & { state?: boolean }, Sent<'serviceId'>>('/riru-dare/o2o/paymentQrCodeAccessRecord/addAccessRecord')
