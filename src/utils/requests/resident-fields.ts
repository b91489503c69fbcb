import { useStore } from '@/store'
import { tokenObj } from '@/utils/common'
import { staffContext } from '@/utils/staff/staff-context'

/** Estate and token of whoever is signed in to this app, as most of the older services want them. */
export const estateFields = () => ({ service_id: useStore().project.service_id, tokenObj: tokenObj() })

/** The same for services that want the estate's id as a text. */
export const estateFieldsAsText = () => ({ service_id: String(useStore().project.service_id ?? ''), tokenObj: tokenObj() })

/** A host app that carries a resident's page opens it with `checkVisitor` "1". */
export const isHosted = (checkVisitor?: string) => checkVisitor === '1'

/** Estate and token as the services of owner cards and visitors want them. A hosted page takes both from its host. */
export function residentFields(checkVisitor?: string) {
  if (!isHosted(checkVisitor)) return { service_id: useStore().project.service_id, token: tokenObj() }
  const host = staffContext()
  return { service_id: host.serviceId, token: host.tokenObj }
}
