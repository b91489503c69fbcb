import { type Fields, parseJson } from '@/config/request'
import { storage } from '@/shell/storage'
import { useStore } from '@/store'
import { get, getSuffix, json, jsonWithNulls, post, query, qw, type Sent, type SignedIn, suffix, wechat } from './calls'
import type { WorkDetail, WorkEventRow } from './repair_api'
import type {
  ConfigEntry, DataListReply, DataReply, ListReply, ResultMsgReply, ResultReply, StatusReply, Texts, Values, WithNulls,
} from './replies'

/** The steward's look-ups: `result_code` 1000 with the payload in `result`. */
interface ResultCodeReply<Result> {
  result_code: number | string
  result_msg?: string
  result?: Result
}

/** A house of a customer. `relType` 1 is the owner, 2 a tenant, any other a family member. */
export type CustomerHouse =
  & Values<'serv_id' | 'build_id' | 'customerId' | 'relType'>
  & Texts<'serv_name' | 'serv_code' | 'build_name' | 'hourse_name'>

/** The customer behind the chat's contact, and the steward. */
export interface ChatCustomer
  extends Values<'cust_id' | 'service_id' | 'serviceId' | 'system_user_id' | 'billCallStatus'>,
  Texts<'cust_name' | 'contact' | 'serviceName' | 'system_user_name' | 'system_user_code'> {
  relList?: CustomerHouse[]
  /** Goes back to the server as it came. */
  relationCustomers?: unknown
}

export interface ChatCustomerCard
  extends Values<'id' | 'billCallStatus'>,
  Texts<'avatar' | 'userName' | 'gender' | 'phone' | 'customerName' | 'description' | 'relationFlag'> {
  relationCustomers?: unknown
  myHouseList?: (Values<'serv_id' | 'relType' | 'houseReportEventNumber' | 'houseAmountOwed'> & Texts<'serv_name' | 'relTypeValue'>)[]
}

/** A city with the steward's estates. */
export interface StewardCity extends Texts<'key'>, Values<'keyId'> {
  data?: (Texts<'areaName' | 'serviceName'> & Values<'areaId' | 'serviceId' | 'stewardId'>)[]
}

export interface StewardBuilding {
  buildInfo?: Texts<'buildName'> & Values<'buildId'>
  houseInfoList?: (Texts<'hourseName' | 'hourseCode'> & Values<'buildId' | 'hourseId'>)[]
}

export type Resident = Texts<'cust_name' | 'contact'> & Values<'cust_id' | 'relType' | 'billCallStatus'>

export type StewardEstate = Values<'serviceId'> & Texts<'serviceName'>

/** The relations go back to the server as they came, null fields included; the rest is read like any reply. */
async function getCustomer<Customer extends { relationCustomers?: unknown }>(path: string, params?: Fields) {
  const asItCame = await get<DataReply<Customer>>(path, { params, header: wechat, keepNulls: true })
  const reply = asItCame && parseJson<DataReply<Customer>>(JSON.stringify(asItCame))
  if (reply?.data) reply.data.relationCustomers = asItCame?.data?.relationCustomers
  return reply
}

// Customers in the enterprise chat client
export const getJsapiTicketApi = () =>
  get<DataReply<Texts<'jsapiTicket' | 'agentJsapiTicket'>>>('/web-wechat/wecom/getJsapiTicket', { header: wechat })
export const getCustomInfoByWeComParamsApi =
  getSuffix<DataReply<Texts<'unionId'>>>('/web-wechat/customer/getCustomInfoByWeComParams?', wechat)
export const getCustomerByExternalUserApi = (text = '') =>
  getCustomer<ChatCustomer>(`/web-wechat/customer/getCustomerInfoByUserIdAndExternalUserid?${text}`)
export const postBindCustomerRelationApi = json<DataReply, Sent<
  'hourseId' | 'unionId' | 'zizCustomerId' | 'serviceId' | 'phoneNumber' | 'systemUserCode' | 'wxCom' | 'source'
>>('/web-wechat/customer/bindCustomerRelation', wechat)

/** Only a customer whom the server knows has the last two. */
type HouseFiling =
  & Sent<
    'source' | 'wxCom' | 'systemUserCode' | 'impower_cust_name' | 'impower_sex_name' | 'impower_sex' | 'impower_contact' | 'impower_rel_type'
    | 'service_id' | 'service_name' | 'houseCode' | 'unionId'
  >
  & Values<'addOtherHouseFlag' | 'weComApplyCustId'>

export const postValetHouseAuthApi = query<DataReply, HouseFiling>('/web-wechat/user/valetHouseAuthHandle?type=8', wechat)
export const getCustomerInfoApi = (params?: Fields) => getCustomer<ChatCustomerCard>('/web-wechat/user/getCustomerInfo', params)
export const postEditCustomerApi =
  json<DataReply, Sent<'weUserAccount' | 'externalUserId' | 'id' | 'remarkName' | 'phone' | 'description'>>(
    '/web-wechat/user/editCustomer', wechat)
export const postOptRecordAddApi =
  json<DataReply, Sent<'title' | 'operatorType' | 'createBy' | 'createUserId' | 'receiver' | 'serviceId'>>('/web-wechat/opt/record/add', wechat)
export const postEditCollectionObjStatusApi = json<DataReply, { relationCustomers: unknown } & Sent<
  'externalUserId' | 'weUserAccount' | 'weComUserId' | 'customerId' | 'status'
>>('/web-wechat/steward/customerCharge/editCommonCollectionObjStatus', wechat)
export const postServiceInfoBySystemCodeApi =
  suffix<ResultCodeReply<StewardCity[]>>('/web-cust/mobile/steward/getServiceInfoBySystemCode?', qw)
export const postBuildHouseListByStewardApi =
  json<ResultCodeReply<StewardBuilding[]>>('/web-cust/mobile/steward/getBuildHouseListByStewardId', qw)
export const postHouseUserListApi = json<ResultCodeReply<Resident[]>>('/web-cust/mobile/steward/getHouseUserListByParams', qw)
export const postCustListByContactApi =
  json<ResultReply<(Texts<'contact' | 'sex_name' | 'custName'> & Values<'custId'>)[]>>('/web-cust/mobile/steward/getCustListByContact', qw)

/** `checked` says who gets regular reminders. */
export interface HouseCustomer extends Texts<'externalUserid' | 'customerName'>, Values<'relType'> {
  checked?: boolean
}

/** A house with what it owes. */
export interface ChargeRow extends Values<'id' | 'chargeFee'>, Texts<'houseName' | 'houseVaziv' | 'chargeName'> {
  chargeObjList?: Texts<'externalUserid'>[]
  relationHouseCustomers?: HouseCustomer[]
}

/** The bills of one payer by month ("202403"); amounts in fen. */
export interface PayerBills extends Texts<'custName' | 'extCustId'>, Values<'all_mouth_charge_sum'> {
  mouth_charge_sum_list?: BillMonth[]
}

export interface BillMonth extends Texts<'mouth_name'>, Values<'mouth_charge_sum' | 'mouth_latefee_sum'> {
  type_charge_sum_list?: (Texts<'acct_item_type_name' | 'acctItemStr'> & Values<'charge' | 'latefee'>)[]
}

// Fee reminders
export const postStewardInnerCustServicesApi =
  json<ResultReply<StewardEstate[]>>('/web-cust/mobile/steward/getStewardInnerCustServices', qw)
/** The only one here that works outside the enterprise chat client. */
export const postStewardBuildDataApi =
  json<ResultReply<(Values<'buildId'> & Texts<'buildName'>)[]>>('/web-cust/mobile/steward/getStewardBuildData')
/** Its recipients go back to the server with a reminder. */
export const postCustomerChargeListApi = jsonWithNulls<DataReply<WithNulls<ChargeRow>[]>>('/web-wechat/steward/customerCharge/list', wechat)
/** Its rows go back to the server when they are saved. */
export const postCommonChargeListApi =
  jsonWithNulls<DataReply<WithNulls<ChargeRow>[]>>('/web-wechat/steward/customerCharge/commonChargeList', wechat)

export function postCustomerChargeBatchSaveApi(rows: WithNulls<ChargeRow>[], serviceId: string | number) {
  const params = { weComUserId: storage.get('weComuserId'), stewardWorkNo: useStore().userInfo.system_user_code ?? '', serviceId }
  return post<DataReply>('/web-wechat/steward/customerCharge/batchSave', rows, { params, header: wechat })
}

type Reminder =
  & Sent<'chatType' | 'sender' | 'weUserAccount' | 'serviceId' | 'content' | 'msgtype' | 'title' | 'appid' | 'page'>
  & { externalUserid: (string | null | undefined)[], unBillCallCustomers: ChargeRow['chargeObjList'] }

export const postAddMsgTemplateApi = json<DataReply, Reminder>('/web-wechat/steward/customerCharge/addMsgTemplate', wechat)
export const postStewardQrCodeApi =
  query<ResultMsgReply & Texts<'qr_code'>, SignedIn & Sent<'serv_id' | 'cust_id' | 'share_status' | 'share_arry'>>(
    '/web-cust/mobile/steward/qrCode', qw)
export const postBillAcctItemDetailsApi =
  query<ResultMsgReply<PayerBills[]>>('/web-cust/mobile/steward/queryBillAcctItemDetails', qw)
/** The same look-up for staff who have signed in themselves. */
export const postStaffBillAcctItemDetailsApi = query<ResultMsgReply<PayerBills[]>>('/web-cust/mobile/steward/queryBillAcctItemDetails')
export const postApplyReductionApi = json<ResultMsgReply>('/web-cust/mobile/staff/billAcctCall/applyReduction', qw)

/** What the form for a new repair offers. The names ending in "1" are first levels: `_h` indoors, `_g` in public areas. */
export interface RepairConfig {
  bulletin_type?: ConfigEntry[]
  work_type1_h?: ConfigEntry[]
  work_type1_g?: ConfigEntry[]
  work_type1_b?: ConfigEntry[]
  /** The second levels by the first one's `code_val`. */
  work_type_h?: Record<string, ConfigEntry[]>
  work_type_g?: Record<string, ConfigEntry[]>
  /** Urgencies and handling parties. */
  workParams?: ConfigEntry[]
}

export interface RepairBuildings {
  buildList?: (Values<'build_id'> & Texts<'build_name'>)[]
}

export interface RepairHouses {
  hourseList?: (Values<'serv_id' | 'cust_id'> & Texts<'hourse_name' | 'cust_name' | 'contact'>)[]
}

// Repairs
export const getStewardInnerCustServicesApi =
  getSuffix<DataReply<StewardEstate[]>>('/web-wechat/user/getStewardInnerCustServices?', wechat)
export const postRepairConfigApi = query<RepairConfig>('/web-cust/mobile/steward/workevent/getStaffRepairConfigs', qw)
export const postStaffRepairBuildApi = query<RepairBuildings>('/web-cust/mobile/steward/workevent/getStaffRepairBH', qw)
export const postHouseListApi = query<RepairHouses>('/web-cust/mobile/steward/workevent/getStaffRepairBHHourse', qw)

type StewardRepair = Sent<
  'event_channel' | 'appoint_person_liable' | 'service_id' | 'emergency_degree' | 'emergency_degree_name' | 'responsible_party'
  | 'responsible_party_name' | 'bulletin_type' | 'bulletin_type_name' | 'cust_id' | 'cust_name' | 'link_man' | 'link_phone'
  | 'work_type_parent' | 'work_type_name_parent' | 'work_type' | 'work_type_name' | 'serv_id' | 'serv_name' | 'service_date'
  | 'service_time' | 'person_liable' | 'person_liable_name' | 'need_visit' | 'need_visit_name' | 'event_content' | 'picture'
  | 'system_user_id' | 'system_user_name' | 'system_user_code' | 'status_cd'
>

export const postAddOrUpdateRepairApi = query<StatusReply, StewardRepair>('/web-cust/mobile/steward/workEventRestModify/addRepair', qw)
export const postRepairListAll = query<DataListReply<WorkEventRow>>('/web-cust/mobile/steward/workevent/stewardWorkEventListQuery', qw)
export const postStewardWorkDetailApi = query<WorkDetail>('/web-cust/mobile/steward/workevent/queryDetail', qw)
export const postStewardButtonPriApi = query<ListReply<Texts<'privilege_code'>>>('/web-cust/mobile/steward/workevent/getButtonPri', qw)
/** `charge` is the number 0 for a house that owes nothing. */
export const postStewardServChargeApi = query<Values<'charge'>>('/web-cust/mobile/steward/workevent/getServCharge', qw)
export const postBatch =
  query<StatusReply, Sent<'service_id' | 'event_id' | 'work_id' | 'allParam' | 'system_user_id' | 'system_user_name'>>(
    '/web-cust/mobile/steward/workEventRestModify/paidanBatch', qw)
export const postStewardSysConfigApi = query<ListReply<ConfigEntry>>('/web-cust/mobile/steward/common/sysConfigQueryRest', qw)
export const postSysConfigType = postStewardSysConfigApi
/** The same look-up for staff who have signed in themselves: the mark of the others would end their sign-in. */
export const postStaffSysConfigApi = query<ListReply<ConfigEntry>>('/web-cust/mobile/steward/common/sysConfigQueryRest')
