/*
 * Answers what the app asks as it starts: the advertisement for a location, the newest and oldest
 * accepted versions, and the menu of the resident's estate. Versions are held per world, so the
 * control can make an update appear without touching other worlds.
 */
import { control, drawing, estateOf, ok, slice, type Handlers } from '../core/index.ts'
import { adsAt, advertise } from '../state/ads.ts'
import { menuOf } from '../state/menu.ts'

drawing('/images/ad/spring.png', {
  text: '春日社区集市\n本周六上午十点 · 中心花园', setting: 'estate', palette: 'spring', size: [750, 1624],
  motif: ['circus-tent', 'tulip', 'basket'],
})

// A function rather than a list, because the picture's address depends on the origin of the call.
advertise('30', ({ origin }) => [{
  adId: 3001,
  adTitle: '春日社区集市',
  adLocationName: '启动页',
  adPageUrl: `${origin}/public/app/images/ad/spring.png`,
  showTime: 3,
  isOpen: '0',
  interactiveWayCd: '10',
  gotoCd: '30',
  appLinkUrl: '/page_activity/myActivity',
}])

/** How old an app may be, and how new the newest is. */
const versions = slice('versions', () => ({ latestAppVersion: '1.0.0', latestAppMust: '1.0.0' }))

control('version', { title: '应用版本', fields: { latest: '最新版本', must: '最低版本' } }, ({ world, text }) => {
  const known = versions(world)
  // Changes the object held for this world, so the next version query sees it. A field left blank
  // keeps its current value, so either version can be set alone.
  known.latestAppVersion = text('latest') || known.latestAppVersion
  known.latestAppMust = text('must') || known.latestAppMust
  return known
})

export default {
  'POST /riru-dare/custAd/getAdsByLocation': call => ok(adsAt(call.text('adLocationCd'), call)),

  'POST /riru-dare/appVersionInfo/queryAppVersion': ({ world, origin }) => ok({
    ...versions(world),
    updateVersionsTitle: '发现新版本',
    updateVersionsContent: '1. 开门更快，弱网也能用\n2. 报修进度一目了然\n3. 修复了一些小问题',
    updateUrl: `${origin}/tq-vaziv/#/page_download/app_market_download`,
  }),

  'POST /riru-dare/custPrivilege/queryCustAppPrivilege': ({ world, text, origin }) =>
    ok(menuOf(estateOf(world, text('serviceId')), origin)),
} satisfies Handlers
