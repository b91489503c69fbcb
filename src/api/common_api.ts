import { storage } from '@/shell/storage'
import type { MenuItem } from '@/store'
import { type Fields, json, post, query, qw, report, type Sent, upload } from './calls'
import type { PropertyPerson } from './repair_api'
import type { ConfigEntry, DataListReply, ListReply, ResultReply, Texts, Values } from './replies'

/** Photos and documents: success is `status` 200. */
export interface StoredFilesReply {
  status: number | string
  message?: string
  result?: { fileInfoList?: Texts<'filePath'>[] }
}

export type PublicFileReply = ResultReply<Texts<'filePath'>> & Texts<'msg'>

export type AppVersion =
  Values<'latestAppVersion' | 'latestAppMust'> & Texts<'updateVersionsTitle' | 'updateVersionsContent' | 'updateUrl'>

export type Area = Values<'area_id'> & Texts<'area_name' | 'area_initial'>
export type Estate = Values<'service_id'> & Texts<'service_name' | 'service_initials'>

export type StaffPerson = PropertyPerson & Texts<'skills_label'>

/** What an H5 page needs to set up the enterprise chat client's web SDK. */
export type JumpSignature = Texts<'appId' | 'nonceStr' | 'signature'> & Values<'timestamp'>

/** Where a video goes, with the signed form fields that the object store asks for. */
export type CosUpload =
  Texts<'url' | 'key' | 'policy' | 'signAlgorithm' | 'ak' | 'signTime' | 'keyTime' | 'signature' | 'acl' | 'cosPrefix'>

// Set once the enterprise chat client has told who the chat's customer is: these requests are then made for that client.
const forExternalUser = () => (storage.get('externalUserId') ? qw : undefined)

export const uploadImgApi = (file: Blob) => upload<StoredFilesReply>('/web-cust/huaweiyun/obs/mobile/pictureUpload', { file })
export const uploadImgFormDataApi = (file: Blob, formData: Record<string, string | undefined>) =>
  upload<StoredFilesReply>('/web-cust/huaweiyun/obs/mobile/pictureUpload', { file, formData })
export const uploadImgOldApi = (file: Blob, moduleName: string) =>
  upload<PublicFileReply>('/web-cust/huaweiyun/obs/mobile/publicFileUpload', { file, params: { moduleName } })
export const uploadQWImgApi = (file: Blob, moduleName: string) =>
  upload<PublicFileReply>('/web-cust/huaweiyun/obs/mobile/publicFileUpload', {
    file,
    params: { moduleName, expire: '365' },
    header: forExternalUser(),
  })
export const uploadFileApi = (file: Blob, moduleName?: string) =>
  upload<StoredFilesReply>('/web-cust/huaweiyun/obs/mobile/fileUpload', { file, formData: { moduleName } })

export const postAppVersionApi = json<ResultReply<AppVersion>>('/riru-dare/appVersionInfo/queryAppVersion')
export const postAppMenuListApi = json<ResultReply<MenuItem[]>>('/riru-dare/custPrivilege/queryCustAppPrivilege')
export const postUpdateUserApplyApi =
  json<ResultReply, Sent<'serviceId' | 'type' | 'oldContent' | 'content'>>('/riru-dare/mobile/app/customer/submitUpdateUserApply')

export const postSysConfigApi = query<ListReply<ConfigEntry>>('/web-common/common/sysConfigQueryRest')
export const postCityListApi = query<ListReply<Area>>('/web-common/common/areaList')
export const postServiceListByCityIdApi =
  query<{ result?: { body?: Estate[] }, body?: Estate[] }>('/web-common/mobile/common/queryListService')
export const postWyPeopleApi = (params: Fields) =>
  post<DataListReply<StaffPerson>>('/web-cust/mobile/staff/workevent/queryPeopleStaffList', {}, { params, header: forExternalUser() })

// Nobody reads these replies.
export const postAddOpenDoorInfoApi = report('/web-cust/mobile/cust/opendoor/servAddOpenDoorInfo')
export const pushUserClick = report('/riru-dare/crmeb/subjectBurialPoint/clickNum')
export const pushUserTime = report('/riru-dare/crmeb/subjectBurialPoint/timeNum')
export const pushUserUVPV = report('/riru-dare/crmeb/subjectBurialPoint/UVPV')
export const pushAdvertising = report('/riru-dare/custAdLogExposureClickLog/o2o/mobile/add')
export const postCustomerOperationLogApi = report('/riru-dare/o2o/customerOperation/insertCustomerOperationLog')

export const postJumpSignatureApi = json<ResultReply<JumpSignature>>('/riru-dare/o2o/wechat/getJumpSignature')
export const postCosUploadSignatureApi = json<ResultReply<CosUpload>>('/riru-dare/cosUpload/getUploadSignature')
/** Success only once the pictures are ready. */
export const postTruncatedImageUrlApi = json<ResultReply<string[]>>('/riru-dare/cosUpload/queryTruncatedImageUrl')
