/*
 * Sends one request in each style the API modules use and compares what reaches fetch: method,
 * address, body and selected headers. Before each row, fetch is replaced and the ids that some
 * calls add by themselves are put into storage and the store.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { postTopicShareCodeApi, postUserRaffle0218Api } from '@/api/activity_topic_api'
import { postIncidentaPayApi } from '@/api/sporadic_collection_api'
import { getJsapiTicketApi, postCustomerChargeBatchSaveApi, postStewardBuildDataApi, postValetHouseAuthApi } from '@/api/steward_api'
import { settings } from '@/config/settings'
import { storage } from '@/shell/storage'
import { useStore } from '@/store'

const fetch = vi.fn<typeof globalThis.fetch>()

beforeEach(() => {
  vi.spyOn(console, 'info').mockImplementation(() => {})
  // The reset makes calls[0] belong to the current row. Each call gets a new Response, because a
  // body can be read only once.
  fetch.mockReset().mockImplementation(async () => new Response('{}'))
  vi.stubGlobal('fetch', fetch)
  storage.set('weComuserId', 'wang')
  // Used where the caller names no estate, as in serviceId=42 of the GET row; a caller's own 9
  // goes out unchanged.
  storage.set('logserviceId', 42)
  useStore().userInfo = { system_user_code: 'steward' }
})

/**
 * undefined demands that the header be absent.
 */
const unmarked = { apitype: undefined, addtype: undefined }
const marked = { apitype: 'qw', addtype: 'web-wechat' }
const form = { 'Content-Type': 'application/x-www-form-urlencoded', 'X-Requested-With': 'XMLHttpRequest' }

// In the last row 'a&b' must become a%26b, or the server would read a second field.
it.each<[string, () => Promise<unknown>, string, string | undefined, Record<string, string | undefined>]>([
  ['a campaign with a path of its own', () => postUserRaffle0218Api({ serviceId: 1 }),
    'POST /riru-dare/240218/topicPage/userRaffle', '{"serviceId":1}', unmarked],
  ['an older campaign', () => postTopicShareCodeApi({ serviceId: 1 }),
    'POST /riru-dare/topicPage/queryShareCode', '{"serviceId":1}', unmarked],
  ['the estate where a GET has no fields', () => getJsapiTicketApi(),
    'GET /web-wechat/wecom/getJsapiTicket?serviceId=42', undefined, marked],
  ['a query that the caller wrote behind a fixed field', () => postValetHouseAuthApi('serviceId=9&name=%E7%8E%8B'),
    'POST /web-wechat/user/valetHouseAuthHandle?type=8&serviceId=9&name=%E7%8E%8B', '{}', marked],
  ['a list with the steward in the address', () => postCustomerChargeBatchSaveApi([{ id: 1 }], 9),
    'POST /web-wechat/steward/customerCharge/batchSave?weComUserId=wang&stewardWorkNo=steward&serviceId=9', '[{"id":1}]', marked],
  ['the one steward request without a mark', () => postStewardBuildDataApi({ serviceId: 9 }),
    'POST /web-cust/mobile/steward/getStewardBuildData', '{"serviceId":9}', unmarked],
  ['form fields', () => postIncidentaPayApi({ pay_amount: 10.5, note: 'a&b' }),
    'POST /web-bus/mobile/billPayManage/allPost', 'pay_amount=10.5&note=a%26b', form],
])('sends %s', async (_form, call, request, body, headers) => {
  await call()
  const [address, init] = fetch.mock.calls[0]!
  // Without the base address the rows hold for any configured server.
  expect(`${init!.method} ${String(address).replace(settings.baseUrl, '')}`).toBe(request)
  expect(init!.body?.toString()).toBe(body)
  // Only the listed headers are compared; the name as message tells which one failed.
  for (const [name, value] of Object.entries(headers)) expect((init!.headers as Record<string, string>)[name], name).toBe(value)
})
