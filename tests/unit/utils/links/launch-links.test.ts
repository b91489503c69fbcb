import { expect, test } from 'vitest'
import { homeMenuOf } from '@/pages/vaziv/parts/home/menu'
import { hotBox, tileOwner } from '@/pages/vaziv/parts/home/tiles'
import { averageColour } from '@/utils/getImageThemeColorCanvas'
import { readLaunchLink } from '@/utils/links/launch-links'

const shared = (params: object) => `ugcShare?params=${JSON.stringify(params)}`
const post = { shareActivity: '1', id: '7', activityPath: '/page_ugc/ugc_dynamic_detail' }
const postPage = { route: '/page_ugc/ugc_dynamic_detail', query: { id: '7' } }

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
  expect(read).toBeDefined()
  expect(read?.target).toEqual(target)
})

test('a code keeps its "=", and a link of no kind asks for nothing', () => {
  expect(readLaunchLink('tqowner://invitecode=AB=12')?.value).toBe('AB=12')
  expect(readLaunchLink('tqowner://open')).toBeUndefined()
})

test('the colour of a picture is the average of its pixels', () => {
  expect(averageColour(Array.from({ length: 45000 }, () => [10, 20, 30, 0]).flat())).toBe('10,20,30')
  expect(averageColour(new Uint8Array(45000 * 4).fill(255, 0, 300 * 4))).toBe('2,2,2')
})

test('tiles are asked for by company and estate, and their hot areas shrink with the picture', () => {
  expect([{ org_id: 31, service_id: 561 }, { org_id: 31, service_id: 0 }, {}].map(tileOwner)).toEqual(['31,561', 31, 0])
  expect(hotBox({ hotLeft: '10', hotTop: 0, hotWidth: 100, hotHeight: 50, initHotWidth: 750 })).toEqual({ left: 9, top: 0, width: 92, height: 46 })
})

test('a menu without buttons and areas still gives its tabs', () => {
  const menu = homeMenuOf([{ privilegeId: 1, privilegeCode: 'home_purchase', privilegeName: '好物' }])
  expect(menu).toEqual({ tabs: ['好物'], shopTitle: '好物', travelTitle: '', pictures: {}, icons: [], hasTiles: false, hasGoods: false })
})
