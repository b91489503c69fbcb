/*
 * Calls the request functions with the network mocked and compares what each one sent: method,
 * address without the base URL, body and marks. A table covers the forms a request can take, a
 * second test the marks that depend on a stored value, and a third the typing of fields. Clock,
 * storage and steward are set before each test, because some requests put them into the address or
 * the headers.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { postTopicShareCodeApi, postRaffleCountByUser0218Api } from '@/api/activity_topic_api'
import { postAppealCloseWorkApi, postAppealMaterialTypeApi } from '@/api/appeal_api'
import { postBillPayInitApi } from '@/api/bill_pay_api'
import { form, json, multipart, type Sent } from '@/api/calls'
import { postCityListApi, postWyPeopleApi, uploadFileApi, uploadImgApi, uploadQWImgApi } from '@/api/common_api'
import { postPatrolBuildApi, postRenovationDetailByQueryApi, uploadRenovationFileApi } from '@/api/decoration_api'
import { postCheckPhoneApi, postStaffLoginRecordApi } from '@/api/login_api'
import { getUserGiftIdsApi, postCustomerBirthdayApi, postMemberThirdTaskCompleteApi } from '@/api/member_api'
import { getPointsTaskListApi } from '@/api/points_api'
import { getJsapiTicketApi, postCustomerChargeBatchSaveApi, postStewardBuildDataApi } from '@/api/steward_api'
import { settings } from '@/config/settings'
import { storage } from '@/shell/storage'
import { useStore } from '@/store'
import { network, newNetwork } from '#unit/network.ts'

const photo = new File(['…'], 'photo.jpg')

beforeEach(() => {
  newNetwork()
  // Just Date is faked, so promises and timers run as usual. The fixed time comes back as
  // t=1700000000000 in the bill payment row.
  vi.useFakeTimers({ toFake: ['Date'], now: 1700000000000 })
  // Requests for the enterprise chat client aren't sent without it.
  storage.set('weComuserId', 'wang')
  // Fills in serviceId=42 for the ticket request, which is called without an argument. The batch
  // save passes 9 itself, and its address carries the 9.
  storage.set('logserviceId', 42)
  useStore().userInfo = { system_user_code: 'steward' }
})

/**
 * Makes a body comparable with a plain value: form fields stay encoded text, multipart turns into
 * an object, and anything else is parsed as JSON.
 */
function contentOf(body: unknown) {
  if (body instanceof URLSearchParams) return String(body)
  // A file is reduced to its name. The other multipart values are strings by now, so the number 1
  // is expected as '1' and an undefined note as ''. A repeated key would keep its last value only.
  if (body instanceof FormData) return Object.fromEntries([...body].map(([key, value]) => [key, value instanceof File ? value.name : value]))
  // A GET has no body, and parsing undefined would throw, so an absent one is handed back as it
  // is.
  return body && JSON.parse(String(body))
}

/** What left the phone: "METHOD /path?query", the body, and the marks of the enterprise chat client. */
function sent([address, init]: Parameters<typeof fetch>) {
  const { method, body, headers } = init!
  const { apitype, addtype } = headers as Record<string, string>
  // Joining turns a missing mark into an empty string, and trim drops the space left over: 'qw'
  // without a second mark gives 'qw', and no mark at all gives ''.
  return [`${method} ${String(address).replace(settings.baseUrl, '')}`, contentOf(body), [apitype, addtype].join(' ').trim()]
}

// A row holds a name, the call, the request line, the body and, where there are any, the marks.
// The calls are wrapped in functions so that they run after beforeEach has set clock and storage.
// Empty values differ: a null area_id is left out of the query, while '' stays as area_name=.
it.each<[string, () => Promise<unknown>, string, unknown, string?]>([
  ['a JSON body', () => postCheckPhoneApi({ phoneNumber: '13800000001' }),
    'POST /web-common/common/cust/checkPhoneNumber', { phoneNumber: '13800000001' }],
  ['an empty object without an argument', () => postCustomerBirthdayApi(),
    'POST /riru-dare/customer/queryCustomerBirthday', {}],
  ['a list as the body', () => postMemberThirdTaskCompleteApi([{ taskCode: 'CZ00005' }]),
    'POST /riru-dare/crmeb/task/thirdTaskComplete', [{ taskCode: 'CZ00005' }]],
  ['a form as the body', () => multipart('/web-cust/batchCheck')({ work_ids: '7,8', check_result: 1, note: undefined }),
    'POST /web-cust/batchCheck', { work_ids: '7,8', check_result: '1', note: '' }],
  ['query parameters', () => postCityListApi({ area_name: '', area_id: null }),
    'POST /web-common/common/areaList?area_name=', {}],
  ['a GET', () => getUserGiftIdsApi({ type: 2 }),
    'GET /riru-dare/crmeb/visit/getUserGiftIds?type=2', undefined],
  ['the time ahead of the fields', () => postBillPayInitApi({ optType: 'billPayListQuery' }),
    'POST /web-bus/mobile/billPayManage/allPost?t=1700000000000&optType=billPayListQuery', {}],
  ['a query that the caller wrote', () => getPointsTaskListApi('?userPhone=%2B86&parentTask=0'),
    'GET /riru-dare/crmeb/visit/getUserPointsOrExpTaskList?userPhone=%2B86&parentTask=0', undefined],
  ['named fields in a fixed order', () => postAppealCloseWorkApi({
    note: '1 & 2 #3', close_note_name: undefined, close_note: '', event_id: 8, work_id: 7, tokenObj: '', service_id: '',
  }),
  'POST /web-cust/mobile/staff/WorkEventHandle/closeWork'
  + '?work_id=7&event_id=8&tokenObj=&service_id=&close_note=&close_note_name=&note=1+%26+2+%233', {}],
  ['fields under other names', () => postAppealMaterialTypeApi({ work_type_parent: '3', bulletin_type: '1' }),
    'POST /web-common/mobile/common/sysConfigQueryRest'
    + '?table_name=work_10&column_name=material_type&code_val1=3&code_val2=1&code_type=2', {}],
  ['an encoded token', () => postPatrolBuildApi('561', 'abc%2330'),
    'POST /web-cust/mobile/staff/renovationBusiness/decorationPatrolBuild?service_id=561&tokenObj=abc%2330', {}],
  ['a plain token', () => postRenovationDetailByQueryApi('561', 'abc#30'),
    'POST /web-cust/mobile/cust/renovationNotice/renovationDetail?service_id=561&tokenObj=abc%2330', {}],
  ['an upload', () => uploadFileApi(photo),
    'POST /web-cust/huaweiyun/obs/mobile/fileUpload', { file: 'photo.jpg' }],
  ['an upload with a query', () => uploadRenovationFileApi(photo, '561', '0123456789012', 'A座 #3'),
    'POST /web-cust/mobile/staff/renovationBusiness/fileupload?n=5610123456789012&d=decoration&address=A%E5%BA%A7+%233',
    { file: 'photo.jpg' }],
  ['the enterprise chat’s back end', () => postStaffLoginRecordApi({ serviceId: 5 }),
    'POST /web-wechat/loginStaffRecord/addRecord', { serviceId: 5 }, 'qw web-wechat'],
  ['the estate where such a GET has no fields', () => getJsapiTicketApi(),
    'GET /web-wechat/wecom/getJsapiTicket?serviceId=42', undefined, 'qw web-wechat'],
  ['a list with the steward in the address', () => postCustomerChargeBatchSaveApi([{ id: 1 }], 9),
    'POST /web-wechat/steward/customerCharge/batchSave?weComUserId=wang&stewardWorkNo=steward&serviceId=9', [{ id: 1 }], 'qw web-wechat'],
  ['the one steward request without a mark', () => postStewardBuildDataApi({ serviceId: 9 }),
    'POST /web-cust/mobile/steward/getStewardBuildData', { serviceId: 9 }],
  ['a campaign with a path of its own', () => postRaffleCountByUser0218Api({ serviceId: 1 }),
    'POST /riru-dare/240218/topicPage/queryRaffleCountByUser', { serviceId: 1 }],
  ['an older campaign', () => postTopicShareCodeApi({ serviceId: 1 }),
    'POST /riru-dare/topicPage/queryShareCode', { serviceId: 1 }],
  ['form fields', () => form('/web-bus/allPost')({ pay_amount: 10.5, note: 'a&b' }),
    'POST /web-bus/allPost', 'pay_amount=10.5&note=a%26b'],
])('sends %s', async (_form, call, request, body, marks = '') => {
  await call()
  // One expected entry also means that exactly one request went out.
  expect(network.mock.calls.map(sent)).toEqual([[request, body, marks]])
})

it('marks requests for the enterprise chat client only while it has a customer', async () => {
  const list = 'POST /web-cust/mobile/staff/workevent/queryPeopleStaffList?startNum=0'
  const file = 'POST /web-cust/huaweiyun/obs/mobile/publicFileUpload?moduleName=ugc&expire=365'
  const photoOnly = { file: 'photo.jpg' }

  await Promise.all([postWyPeopleApi({ startNum: 0 }), uploadQWImgApi(photo, 'ugc')])
  // The same two calls are unmarked before this line and carry 'qw' after it. The picture upload
  // stays unmarked even then, so the mark depends on the endpoint as well.
  storage.set('externalUserId', 'wm01')
  await Promise.all([postWyPeopleApi({ startNum: 0 }), uploadQWImgApi(photo, 'ugc'), uploadImgApi(photo)])

  expect(network.mock.calls.map(sent)).toEqual([
    [list, {}, ''],
    [file, photoOnly, ''],
    [list, {}, 'qw'],
    [file, photoOnly, 'qw'],
    ['POST /web-cust/huaweiyun/obs/mobile/pictureUpload', photoOnly, ''],
  ])
})

it('an endpoint takes all of its own fields, and no others', () => {
  const post = json<unknown, Sent<'work_id' | 'note'>>('/web-cust/done')
  // TypeScript's own check for excess properties covers only a literal written at the call.
  // Passing a variable shows that the parameter type itself turns down the extra key.
  const misspelt = { work_id: 7, note: '', notes: '' }
  // @ts-expect-error a missing field
  void post({ work_id: 7 })
  // @ts-expect-error a surplus one
  void post(misspelt)
  // @ts-expect-error none at all
  void post()
  // The types are gone at run time, so all three calls go out. Nothing is awaited here, so each
  // has to reach the network before it returns.
  expect(network).toHaveBeenCalledTimes(3)
})
