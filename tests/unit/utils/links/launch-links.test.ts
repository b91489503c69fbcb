/*
 * Reads launch links in the forms they arrive in, and checks the target each one leads to. The
 * second half takes links straight from appLinks and reads them back, both as written and as a URL
 * object spells them. An unknown kind gives undefined, while a known kind with an unusable address
 * gives a result without a target.
 */
import { expect, test } from 'vitest'
import { appLinks, readLaunchLink } from '@/utils/links/launch-links'

const shared = (params: object) => `ugcShare?params=${JSON.stringify(params)}`
/**
 * Of these fields only the id is passed on to the page.
 */
const post = { shareActivity: '1', cust_id: '20001', id: '7', activityPath: '/page_ugc/ugc_dynamic_detail' }
const postPage = { route: '/page_ugc/ugc_dynamic_detail', query: { id: '7' } }

// The kind is told by how the link begins, so 'teamId=9&activityShare' is a team link with the id
// '9&activityShare'. Titles come encoded or plain, and '满100%', which cannot be decoded, is kept
// as it is. There is no target for a campaign path with '../', for the web view, without an
// activityPath, or for JSON that breaks off.
test.each([
  ['invitecode=AB=12', { route: '/page_invite/invite_user' }],
  ['teamId=9&activityShare', { campaign: 'double_eleven', title: '双十一活动', query: { teamId: '9&activityShare' } }],
  ['activityShare?&activityShareCode=c1&activityPath=newYear&activityTitle=%E6%96%B0%E5%B9%B4',
    { campaign: 'newYear', title: '新年', query: { activityShareCode: 'c1' } }],
  ['activityShare?operationCode=240501_help&activityShareCode=&activityPath=labourDay&activityTitle=满100%',
    { campaign: 'labourDay', title: '满100%', query: { activityShareCode: '' } }],
  ['activityShare?activityPath=../pages/common/pv_webview', undefined],
  [shared(post), postPage],
  [encodeURI(shared(post)), postPage],
  [shared({ activityPath: '/pages/common/pv_webview', url: 'https://stranger.example' }), undefined],
  [shared({ id: 7 }), undefined],
  ['ugcShare?params={', undefined],
  ['ugcShare', undefined],
])('the launch link %s', (link, target) => {
  const read = readLaunchLink(`tqowner://${link}`)
  // The link is recognised even where it leads nowhere, so the result has to exist before its
  // target is compared.
  expect(read).toBeDefined()
  expect(read?.target).toEqual(target)
})

test('a code keeps its "=", and a link of no kind asks for nothing', () => {
  expect(readLaunchLink('tqowner://invitecode=AB=12')?.value).toBe('AB=12')
  expect(readLaunchLink('tqowner://open')).toBeUndefined()
})

const invitation = { activityShareCode: 'c1', activityPath: 'labourDay', activityTitle: '劳动节' }
const pairs = '&activityShareCode=c1&activityPath=labourDay&activityTitle=劳动节'
const campaign = { target: { campaign: 'labourDay', title: '劳动节', query: { activityShareCode: 'c1' } } }
const paradise = '/page_integration/integral_paradise'

// The text is compared exactly, so the order of the pairs counts. An invitation without a code is
// still written and read, with an empty value.
test.each([
  ['invitecode=AB12CD', appLinks.invitation({ invite_code: 'AB12CD' }), { value: 'AB12CD', target: { route: '/page_invite/invite_user' } }],
  ['invitecode=', appLinks.invitation({}), { value: '' }],
  ['teamId=9', appLinks.team({ teamId: '9' }), { target: { campaign: 'double_eleven', query: { teamId: '9' } } }],
  ['invitionCustPhone=138', appLinks.jigsaw({ invitionCustPhone: '138' }), { target: { query: { invitionCustPhone: '138' } } }],
  [`ugcShare?params={"activityPath":"${paradise}"}`, appLinks.page(paradise)(), { target: { route: paradise } }],
  ['ugcShare?params={"activityPath":"/page_activity/myActivity"}', appLinks.page('/page_activity/myActivity')(), { target: { route: '/page_activity/myActivity' } }],
  [`activityShare?${pairs}`, appLinks.campaign()(invitation), campaign],
  [`activityShare?operationCode=240501_help${pairs}`, appLinks.campaign('240501_help')(invitation), campaign],
])('%s is written to the letter, and read again', (form, link, read) => {
  expect(link).toBe(`tqowner://${form}`)
  expect(readLaunchLink(link)).toMatchObject(read)
  expect(readLaunchLink(new URL(link).href), 'as a browser hands it on').toMatchObject(read)
})
