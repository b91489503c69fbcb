/*
 * Writes launch links with appLinks, compares them with their exact text and reads them back with
 * readLaunchLink, so that the writer and the reader cannot drift apart.
 */
import { expect, test } from 'vitest'
import { appLinks, readLaunchLink } from '@/utils/links/launch-links'

const shared = { activityShareCode: 'c1', activityPath: 'labourDay', activityTitle: '劳动节' }
const pairs = '&activityShareCode=c1&activityPath=labourDay&activityTitle=劳动节'
const campaign = { target: { campaign: 'labourDay', title: '劳动节', query: { activityShareCode: 'c1' } } }
const paradise = '/page_integration/integral_paradise'

// Only the listed parts of what is read are compared, so a result may hold more. An operationCode
// changes the text but not the campaign that is read from it.
test.each([
  ['invitecode=AB12CD', appLinks.invitation({ invite_code: 'AB12CD' }), { value: 'AB12CD', target: { route: '/page_invite/invite_user' } }],
  ['invitecode=', appLinks.invitation({}), { value: '' }],
  ['teamId=9', appLinks.team({ teamId: '9' }), { target: { campaign: 'double_eleven', query: { teamId: '9' } } }],
  ['invitionCustPhone=138', appLinks.jigsaw({ invitionCustPhone: '138' }), { target: { query: { invitionCustPhone: '138' } } }],
  [`ugcShare?params={"activityPath":"${paradise}"}`, appLinks.page(paradise)(), { target: { route: paradise } }],
  ['ugcShare?params={"activityPath":"/page_activity/myActivity"}', appLinks.page('/page_activity/myActivity')(), { target: { route: '/page_activity/myActivity' } }],
  [`activityShare?${pairs}`, appLinks.campaign()(shared), campaign],
  [`activityShare?operationCode=240501_help${pairs}`, appLinks.campaign('240501_help')(shared), campaign],
])('%s is written to the letter, and read again', (form, link, read) => {
  expect(link).toBe(`tqowner://${form}`)
  expect(readLaunchLink(link)).toMatchObject(read)
  // The href has the Chinese title and the double quotes percent-encoded, and must still lead to
  // the same target.
  expect(readLaunchLink(new URL(link).href), 'as a browser hands it on').toMatchObject(read)
})
