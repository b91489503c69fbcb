import { askHost, backToHost, hasHost, inHost } from '@/shell/host-bridge'
import { navigateBack, pages } from '@/shell/navigation'
import { useStore } from '@/store'
import { tokenObj } from '@/utils/common'

/** Everything is text, as a host app answers it, and empty where it isn't known. */
export interface StaffContext {
  /** Ends in "#" and the device type. */
  readonly tokenObj: string
  readonly serviceId: string
  readonly serviceName: string
  readonly userId: string
  readonly userName: string
  /** "10" at the head office, "40" in an estate. */
  readonly userType: string
  /** The resident, where a residents' app is the host. */
  readonly custId: string
}

const text = (value: unknown) => String(value ?? '')

function hostCustomer() {
  try {
    return text(JSON.parse(askHost('getCust')).cust_id)
  } catch {
    return '' // a staff app has no customer
  }
}

/** Not every host knows every question: it is asked only what a page reads. */
const fromHost = (token: string): StaffContext => ({
  tokenObj: token,
  get serviceId() { return askHost('getService') },
  get serviceName() { return askHost('getServiceName') },
  get userId() { return askHost('getSystem_user_id') },
  get userName() { return askHost('getStaff_name') },
  get userType() { return askHost('getUserType') },
  get custId() { return hostCustomer() },
})

function fromStore(): StaffContext {
  const { accessToken, project, userInfo } = useStore()
  return {
    tokenObj: accessToken && tokenObj(),
    serviceId: text(project.service_id),
    serviceName: text(project.service_name),
    userId: text(userInfo.system_user_id),
    userName: text(userInfo.staff_name),
    userType: text(userInfo.user_type),
    custId: text(userInfo.cust_id),
  }
}

/** Who works here, and for which estate: inside a host app its person, else ours. Never a mix of the two. */
export const staffContext = () => (inHost ? fromHost(useStore().takeHostIn()) : fromStore())

/** What nearly every request of a staff page carries. */
export function staffFields() {
  const context = staffContext()
  return { service_id: context.serviceId, tokenObj: context.tokenObj }
}

/** Leaves the staff pages for the host app's main screen; without a host, for the tab below them. */
export function backToMain() {
  if (hasHost()) backToHost()
  else navigateBack(pages().length)
}
