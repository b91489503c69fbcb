/*
 * Lists the estates of the signed-in person, stores which of them is the default, and names the
 * butlers who work for a requested estate.
 */
import { drawing, projectsOf, staffMembers, type Handlers } from '../core/index.ts'

drawing('/images/vaziv/property_project_arrow.png', { icon: 'down', tone: 'dark' })
drawing('/images/common/blue_accessory.png', { icon: 'next', tone: 'blue' })

export default {
  'POST /web-cust/mobile/getEsmpServiceList': ({ world, person }) => ({ result: { body: projectsOf(world, person) } }),

  'POST /web-common/cust/setDefService.app'({ world, person, number }) {
    // The choice is checked against the same list that the route above shows, and an estate
    // outside it is turned down before anything is written.
    if (!projectsOf(world, person).some(one => one.service_id === number('service_id'))) return { state: '1001' }
    person.def_service = number('service_id')
    return { state: '1000' }
  },

  'POST /web-cust/mobile/datum/qry_my_butler_list': ({ world, number }) => ({
    datumList: staffMembers(world)
      .filter(({ POSITION, services }) => POSITION === '管家' && services.includes(number('service_id')))
      .map(({ staff_name, mob_no }) => ({ staff_name, mob_no })),
  }),
} satisfies Handlers
