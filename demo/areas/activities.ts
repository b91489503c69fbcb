import { ok, residentOf, type Handlers } from '../core'
import { activities } from '../state/activities'

export default {
  // `startNum` counts pages here, from 0.
  'POST /riru-dare/ugcArticle/listOldActive'({ world, person, number }) {
    const [from, size] = [number('startNum') * number('pageSize'), number('pageSize')]
    const community_activity = activities(world).slice(from, from + size).map(({ applicants, ...activity }) => ({
      ...activity,
      apply_users: applicants.length,
      head_portrait: applicants.map(id => residentOf(world, id)?.head_portrait ?? '').join(','),
    }))
    return ok({ data: { community_activity }, user_id: person.cust_id })
  },
} satisfies Handlers
