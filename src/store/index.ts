import { createPinia, defineStore, setActivePinia } from 'pinia'
import { askHost } from '@/shell/host-bridge'
import { storage } from '@/shell/storage'
import { personalKeys } from './personal-keys'
import type { MenuItem, Project, StaffMenuItem, TabItem, UserInfo } from './types'

export type * from './types'

export const pinia = createPinia()
// Helpers outside components ask for the store too.
setActivePinia(pinia)

/** Kept over a restart, in the order in which they come back. */
const kept = ['pushSound', 'isPassword', 'accessToken', 'userInfo', 'project', 'projectList', 'menuList'] as const

const signedOut = () => ({
  accessToken: '',
  /** "1" on, "2" off. */
  pushSound: '',
  isPassword: '',
  userInfo: {} as UserInfo,
  /** The current estate. `userInfo.project` is always equal to it. */
  project: {} as Project,
  /** The estates of a staff member; a resident's travel in `userInfo`. */
  projectList: [] as Project[],
  /** The privilege menu of the current estate; its top level are the tabs. */
  menuList: [] as MenuItem[],
})

export const useStore = defineStore('app', {
  state: () => ({
    ...signedOut(),

    invitecode: '',
    teamId: '',
    /** Of the campaign's task that is under way: number or text, as its page sent it. */
    taskCode: '' as string | number,
    invitionCustPhone: '',
    launchVersion: '',

    tabbarList: [] as TabItem[],
    tabbarIndex: storage.get<number>('tabbarIndex') || 0,

    // What the fee-collection pages hand to each other.
    currentUser: {} as Record<string, unknown>,
    selectedBill: {} as Record<string, unknown>,

    /** By room, the ids of the patrol records that were last chosen for a violation notice. */
    checkStatus: {} as Record<string, string[] | undefined>,
  }),

  getters: {
    homeMenu: state => childrenOf(state.menuList, 'tab_home'),
    propertyMenu: state => childrenOf(state.menuList, 'tab_property'),
    mineMenu: state => childrenOf(state.menuList, 'tab_mine'),
    /** Who is signed in, the same after signing in anew. */
    person: ({ accessToken, userInfo }) => userInfo.system_user_id || userInfo.phone || accessToken,
    /** In the staff's app `menuList` holds entries of another kind. */
    staffMenu: state => state.menuList as unknown as StaffMenuItem[],
  },

  actions: {
    setAccessToken(token?: string) {
      this.accessToken = token || ''
      storage.set('accessToken', this.accessToken)
    },
    setPushSound(value: string) {
      this.pushSound = value
      storage.set('pushSound', value)
    },
    setIsPassword(value: string) {
      this.isPassword = value
      storage.set('isPassword', value)
    },
    /** Lays the given fields over the known ones. */
    setUserInfo(person?: UserInfo) {
      if (!person) return
      const { project } = this
      this.userInfo = { ...this.userInfo, ...person, ...(Object.keys(project).length ? { project } : {}) }
      storage.set('userInfo', this.userInfo)
    },
    /** Lays the given fields over those of the current estate. */
    setProject(project?: Project) {
      if (!project) return
      this.project = { ...this.project, ...project }
      storage.set('project', this.project)
      if (Object.keys(this.userInfo).length) this.setUserInfo({})
    },
    /** Another estate becomes the current one: no field of the former stays. */
    switchProject(project: Project) {
      this.project = {}
      this.setProject(project)
    },
    setProjectList(list: Project[]) {
      this.projectList = JSON.parse(JSON.stringify(list))
      storage.set('projectList', this.projectList)
    },
    setInvitecode(code: string) {
      this.invitecode = code
    },
    setTeamId(id: string) {
      this.teamId = id
    },
    setTaskCode(code: string | number) {
      this.taskCode = code
    },
    setInvitionCustPhone(phone: string) {
      this.invitionCustPhone = phone
    },
    setLaunchVersion(version: string) {
      this.launchVersion = version
      storage.set('launchVersion', version)
    },
    setMenuList(list?: MenuItem[]) {
      if (!list) return
      this.menuList = list
      storage.set('menuList', list)
    },
    setStaffMenu(list: StaffMenuItem[]) {
      this.setMenuList(list as unknown as MenuItem[])
    },
    setTabBarList(list?: TabItem[]) {
      if (list) this.tabbarList = list
    },
    setTabbarIndex(index: number) {
      this.tabbarIndex = index
      storage.set('tabbarIndex', index)
    },
    setCurrentUser(user: Record<string, unknown>) {
      this.currentUser = user
    },
    setSelectedBill(bill: Record<string, unknown>) {
      this.selectedBill = bill
    },

    /** Inside a host app its person is signed in, and nothing of that is kept. Returns the token as the host writes it. */
    takeHostIn() {
      const token = askHost('getToken')
      this.accessToken = token.split('#')[0]
      return token
    },
    /** Brings the signed-in state back at launch. */
    setCacheData() {
      for (const key of kept) {
        const value = storage.get(key)
        if (value !== '' && fits(value, signedOut()[key])) Object.assign(this, { [key]: value })
      }
    },
    /**
     * Ends the sign-in on this phone. The privacy consent, the tabs and what pages hand to each other stay, and so does what a
     * newer sign-in in another tab of the browser has stored, unless a new one here takes its place.
     */
    logoutClear({ forNewSignIn = false } = {}) {
      if (forNewSignIn || ['', this.accessToken].includes(storage.get<string>('accessToken')))
        for (const key of [...kept, ...personalKeys]) storage.removeWithWebPages(key)
      Object.assign(this, signedOut())
    },
  },
})

const isRecord = (value: unknown) => typeof value === 'object' && value !== null && !Array.isArray(value)

/** A menu's entries have lists of their own. */
const isRecordList = (value: unknown): boolean =>
  Array.isArray(value) && value.every(row => isRecord(row) && (row.children === undefined || isRecordList(row.children)))

/** Whether a stored value is of the same kind as the field's first one. Any other counts as missing. */
function fits(value: unknown, first: unknown) {
  if (Array.isArray(first)) return isRecordList(value)
  return isRecord(first) ? isRecord(value) : typeof value !== 'object'
}

function childrenOf(menu: MenuItem[], code: string) {
  return menu.find(item => item.privilegeCode === code)?.children ?? []
}
