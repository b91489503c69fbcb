import { postProjectListApi } from '@/api/home_api'
import { type Project, useStore } from '@/store'
import { tokenObj, updateVazivUserStorage } from '@/utils/common'
import { dropDoorKeys } from '@/utils/estate/door-keys'
import { relations } from '@/utils/estate/relations'
import { opening } from '@/utils/links/opening'
import { watchPerson } from '@/utils/requests/failure'
import { sameId } from '@/utils/text/same-id'

// A visitor becomes a resident on another phone: an owner approves them there. The app learns of it from their list of estates.

/** What somebody is to the current estate is what the newest list says. */
export function takeRelation(estates: Project[] = []) {
  const { project } = useStore()
  const estate = estates.find(({ service_id }) => sameId(service_id, project.service_id))
  if (!estate?.rel_type || sameId(estate.rel_type, project.rel_type)) return
  dropDoorKeys()
  updateVazivUserStorage({ cust_id: estate.cust_id, cust_name: estate.cust_name, project: estate })
}

function isVisitor() {
  const { service_id, rel_type } = useStore().project
  return Number(rel_type) === relations.visitor && Number(service_id) !== 0 // 0 is no estate
}

/** Asks for that list. Nobody but visitors pays for it. */
export async function renewVisitor() {
  if (!isVisitor()) return
  const isGone = watchPerson()
  const reply = await postProjectListApi({ token: tokenObj() }).catch(() => undefined)
  if (!isGone() && isVisitor()) takeRelation(reply?.result?.body)
}

/** For a decision that may turn visitors away: theirs waits for that list, everybody else's is made at once. */
export function decideForVisitor(decide: () => unknown) {
  if (!isVisitor()) return decide()
  return opening(async ifStillHere => {
    await renewVisitor()
    ifStillHere(decide)
  })
}
