import { getCustomerByExternalUserApi } from '@/api/steward_api'
import { queryText } from '@/config/request'
import { answered, succeeded } from '@/config/verdict'
import { storage } from '@/shell/storage'

/** The chat's customer and its steward, as the server wants them named. */
export const chatIdentity = () => ({
  externalUserId: storage.get<string>('externalUserId'),
  weUserAccount: storage.get<string>('userid'),
  weComUserId: storage.get<string>('weComuserId'),
})

export type ChatIdentity = ReturnType<typeof chatIdentity>

/** Why a customer can't be served: the server knows of no house of theirs, or the chat isn't tied to any resident. */
export type Lack = 'house' | 'relation'

/** The resident behind the chat's contact, with their houses. Throws where the request fails. */
export async function lookUpCustomer(identity = chatIdentity()) {
  const reply = answered(await getCustomerByExternalUserApi(queryText(identity)))
  const known = succeeded(reply, { code: 0 })
  const customer = known ? reply.data : undefined
  const houses = customer?.relList ?? []
  const lack: Lack | undefined = houses.length ? undefined : known ? 'house' : 'relation'
  return { customer, houses, lack }
}
