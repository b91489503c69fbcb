/*
 * Checks which page a demand opens, if any; its codes may be numbers or strings.
 */
import { expect, it } from 'vitest'
import { pageOf } from '@/pages/page_myService/parts/demand'

// For `tsbs` with event type 1, status 1400 leads to the evaluation and 1200 to the detail page;
// event type 2 opens nothing.
it.each([
  [{ type: 'tsbs', event_type: 1, status_cd: '1400' }, '/page_repair/vaziv/repair_evaluate'],
  [{ type: 'tsbs', event_type: '1', status_cd: 1200 }, '/page_repair/vaziv/repair_detail'],
  [{ type: 'tsbs', event_type: 2, status_cd: 1400 }, undefined],
  [{ type: 'fkyy' }, '/page_visitorAppointment/addvisitor_detail'],
  [{ type: 'fxt' }, undefined],
])('opens %o with %s', (demand, route) => {
  expect(pageOf(demand)?.[0]).toBe(route)
})
