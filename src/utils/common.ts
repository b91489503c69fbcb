import { pushAdvertising, pushUserClick, pushUserTime, pushUserUVPV } from '@/api/common_api'
import { type Fields, getDeviceType, parseJson } from '@/config/request'
import { settings } from '@/config/settings'
import { events } from '@/shell/events'
import { type Project, type UserInfo, useStore } from '@/store'

export { getDeviceType }

/** The web-view page emits one of these when the slider captcha reports success. */
export const VERIFY_CODE = 'verify_code'
export const VERIFY_CODE_FORGET_PWD = 'VERIFY_CODE_FORGET_PWD'

export const getBaseUrl = () => settings.baseUrl
export const getImgUrl = () => settings.imgUrl

export const getAccessToken = () => useStore().accessToken

/** The token as the older endpoints want it inside a request: with "#" and the device type at its end. */
export const tokenObj = () => `${getAccessToken()}#${getDeviceType()}`

// Tracking. A page never waits for a record, and a failed one is nobody's concern.

const tracker = (send: (record: Fields) => Promise<unknown>) => (fields: Fields, version = '1-4') => {
  send({ version, ...fields }).catch(() => {})
}

export const pushUserClickApi = tracker(pushUserClick)
export const pushUserTimeApi = tracker(pushUserTime)
export const pushUserUVPVApi = tracker(pushUserUVPV)

/** `adSumType`: 1 exposure, 2 click. */
export function pushAdvertisingApi(person: UserInfo, custAdId: unknown, adSumType: 1 | 2, token: string) {
  const { org_id, service_id } = person.project ?? {}
  pushAdvertising({ adSumType, custAdId, token, orgId: org_id ?? '', serviceId: service_id ?? '' }).catch(() => {})
}

// What a sign-in leaves behind.

const isDefault = (project: Project) => String(project.def_service) === '1'

/** The default estate (the last one marked so), else the first. */
const currentOf = (projects: Project[]) => projects.findLast(isDefault) ?? projects[0]

export function updateVazivUserStorage(person?: UserInfo) {
  if (!person) return
  useStore().setUserInfo(person)
  useStore().setProject(person.project)
  events.emit('setUserInfo')
}

/** The estates in a login reply, which has them as JSON text. "null" is what some servers write for none. */
export const estatesOf = (projects?: string) => (projects && parseJson<Project[] | undefined>(projects)) || []

/** `projects` is the JSON text of a login reply. */
export function vazivUserStorage(projects?: string, areaCode = '', avatarUrl = '', newCust: string | number = '2') {
  const projectList = estatesOf(projects)
  const project = currentOf(projectList)
  if (!project) return
  const { cust_id, sex_name, service_id, is_visitor, contact: phone, nick_name, cust_name } = project
  const nickname = nick_name || cust_name
  useStore().setUserInfo({ avatarUrl, areaCode, cust_id, sex_name, service_id, is_visitor, phone, nickname, projectList, project, newCust })
  useStore().setProject(project)
}

/** Takes over a profile record; the current estate stays. */
export function vazivUser2Storage(record?: Fields & Pick<UserInfo, 'cust_id' | 'newCust'>, areaCode = '', project: Project = {}) {
  if (!record) return
  const text = (field: string) => String(record[field] ?? '')
  useStore().setUserInfo({
    cust_id: record.cust_id ?? '',
    avatarUrl: text('head_portrait'),
    nickname: text('nick_name'),
    sex_name: text('sex_name'),
    phone: text('contact'),
    email: text('email'),
    cust_name: text('cust_name'),
    newCust: record.newCust || '2',
    areaCode: areaCode || '+86',
    project,
  })
}

export function vazivProjectStorage(projects?: string) {
  useStore().setProject(currentOf(estatesOf(projects)))
}

/** A staff sign-in: the record itself becomes the person, its first estate the current one. */
export function managerUserStorage(record: Fields & { SERVICE: Project[], token: string }) {
  const [project] = record.SERVICE
  const store = useStore()
  store.setProjectList(record.SERVICE)
  store.setAccessToken(record.token)
  store.setUserInfo({ ...record, project })
  store.setProject(project)
}

export function clearStorage() {
  useStore().logoutClear()
}

/** 1, -1 or 0. Missing parts count 0; a part that is no number never decides. */
export function compareVersion(a: string | number, b: string | number) {
  const [left, right] = [a, b].map(version => String(version).split('.').map(Number))
  for (let at = 0; at < Math.max(left.length, right.length); at++) {
    const [one, other] = [left[at] ?? 0, right[at] ?? 0]
    if (one > other) return 1
    if (one < other) return -1
  }
  return 0
}
