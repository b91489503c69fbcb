import { htmlPage, plain } from '../core/index.ts'

interface PartnerApp {
  name: string
  slogan: string
  colours: [string, string]
  goods: [icon: string, name: string, price: string][]
}

export const apps: Record<string, PartnerApp> = {
  home: {
    name: '禾客到家',
    slogan: '家里的事，交给附近的师傅',
    colours: ['#3772ec', '#5fa2ff'],
    goods: [
      ['clean', '日常保洁', '99元／3小时'],
      ['setting', '家电清洗', '129元起'],
      ['repair', '上门维修', '49元起'],
      ['release', '同城搬家', '268元起'],
      ['household', '月嫂保姆', '面议'],
      ['lock', '开锁换锁', '120元起'],
    ],
  },
  shop: {
    name: '禾品买买',
    slogan: '邻居都在买的好东西',
    colours: ['#fc5051', '#ff8a5c'],
    goods: [
      ['shop', '东北新米', '39.9元'],
      ['gift', '水果礼盒', '68元'],
      ['house', '柔软抱枕', '45元'],
      ['life', '保温杯', '79元'],
      ['star', '有机鸡蛋', '32元'],
      ['coupon', '满99减20', '去领券'],
    ],
  },
  travel: {
    name: '禾邻旅行',
    slogan: '和邻居一起去看山看海',
    colours: ['#00a06a', '#3ccf95'],
    goods: [
      ['travel', '古镇一日游', '168元'],
      ['location', '海岛三日游', '1280元'],
      ['activity', '农场采摘', '88元'],
      ['photo', '花海摄影团', '128元'],
      ['card', '景区联票', '199元'],
      ['house', '山间民宿', '420元／晚'],
    ],
  },
}

/** Every message that the app knows, with fields as a partner or a campaign page sends them. */
const messages = (origin: string) => [
  { type: 'zizHome', path: '/pages/order/list' },
  { type: 'zizHome', is_back_home: 1 },
  { type: 'zizLogin', path: '/pages/mine/index' },
  { type: 'wxShare', title: '周末一起去', summary: '三人成团，立减50元', imageUrl: `${origin}/public/app/icons/travel-tile.svg`, href: `${origin}/partner/travel/` },
  { type: 'TqjShare', MainTitle: '邻居都在买', Subtitle: '今晚八点开团', sharePictures: `${origin}/public/app/icons/shop-tile.svg`, ShareVisitLink: `${origin}/partner/shop/` },
  { type: 'TaskJump', taskCode: 3, title: '邀请邻居', summary: '一起领禾豆', imageUrl: `${origin}/public/app/icons/gift-tile.svg`, href: origin },
  { type: 'close' },
]
const campaignMessages = (origin: string) => [
  { type: 'activity', title: '活动商品', webviewType: 'other', path: `${origin}/yhxy`, taskCode: '' },
  { type: 'TeamSharingPageJump', url: '/page_house/my_house', taskCode: '5' },
  { type: 'TeamSharing', title: '邀请邻居', summary: '一起领禾豆', imageUrl: `${origin}/public/app/icons/gift-tile.svg`, href: origin },
  { type: 'ThanksgivingJump', url: '/page_integration/integral_paradise' },
  { type: 'verify', id: 'demo' },
  { type: 'miniProgram', appId: 'gh_venue', path: 'pages/index/index' },
]

const button = (message: { type: string, [field: string]: unknown }, label = message.is_back_home ? 'zizHome 换地址' : message.type) =>
  `<button data-message="${plain(JSON.stringify(message))}">${plain(label)}</button>`

const style = ([dark, light]: PartnerApp['colours']) => `
  body { padding: 0 0 96px; font-size: 15px }
  h1, header { color: #fff; background: linear-gradient(100deg, ${dark}, ${light}); margin: 0 0 -1px; padding: 20px 20px 0; font-size: 22px }
  header { padding: 0 20px 22px; font-size: 14px; display: flex; justify-content: space-between; align-items: center }
  header button { border: 1px solid #fffc; border-radius: 99px; padding: 2px 14px; color: #fff }
  button { font: inherit; border: 0; background: none; color: ${dark}; cursor: pointer }
  main { padding: 16px 16px 0 }
  ul { display: grid; grid-template-columns: 1fr 1fr; gap: 12px; list-style: none; padding: 0; margin: 0 }
  li { background: #fff; border-radius: 12px; padding: 14px; display: grid; grid-template-columns: 40px 1fr; gap: 0 10px; align-items: center; line-height: 1.4 }
  li img { grid-row: span 2; width: 40px }
  li small { color: ${dark} }
  details { background: #fff; border-radius: 12px; padding: 12px 16px; margin-top: 16px }
  summary { cursor: pointer }
  details button { border: 1px solid #ddd; border-radius: 8px; padding: 4px 12px; margin: 8px 8px 0 0 }
  dl { display: grid; grid-template-columns: auto 1fr; gap: 2px 12px; font-size: 13px; margin: 8px 0 0 }
  dt { color: #666 } dd { margin: 0; overflow-wrap: anywhere }
  nav { position: fixed; bottom: 0; left: 0; right: 0; display: flex; background: #fff; box-shadow: 0 -1px 8px #0001 }
  nav button { flex: 1; height: 48px }
  .empty { text-align: center; color: #666; padding: 72px 0 }
`

// The address is read here and not by the server: the shop keeps its query behind a "#".
const script = `
  const query = new URLSearchParams(location.href.split('?').slice(1).join('&'))
  const find = name => document.querySelector(name)
  document.addEventListener('click', ({ target }) => {
    const { message } = target.dataset
    if (message) parent.postMessage({ data: JSON.parse(message) }, '*')
  })
  for (const [name, value] of query) {
    find('dl').append(Object.assign(document.createElement('dt'), { textContent: name }),
      Object.assign(document.createElement('dd'), { textContent: value || '（空）' }))
  }
  if (query.get('uid')) find('header').textContent = '您好，' + (query.get('nickname') || '邻居')
  const route = query.getAll('referer').at(-1) || ''
  const place = [['order', '我的订单'], ['mine', '个人中心'], ['plat_menu', '选择服务地址']].find(([part]) => route.includes(part))
  if (place) {
    find('h1').textContent = place[1]
    find('ul').outerHTML = '<p class="empty">这里还没有内容</p>'
  }
`

/** A partner's web app in small. It shows what the app gave it, and can send the app every message. */
export function partnerPage(id: string, origin: string) {
  const { name, slogan, colours, goods } = apps[id]
  return htmlPage(name, `
<header><span>${slogan}</span>${button({ type: 'zizLogin', path: '/pages/mine/index' }, '登录')}</header>
<main>
  <ul>${goods.map(([icon, title, price]) => `<li><img src="/public/app/icons/${icon}-tile.svg" alt="">${title}<small>${price}</small></li>`).join('')}</ul>
  <details><summary>应用带来的信息</summary><dl></dl></details>
  <details>
    <summary>向应用发送消息</summary>
    ${messages(origin).map(message => button(message)).join('')}
    <p class="quiet">只有活动页面发送时才有效：</p>
    ${campaignMessages(origin).map(message => button(message)).join('')}
  </details>
</main>
<nav>
  ${button({ type: 'zizHome', path: '/pages/index/index' }, '首页')}
  ${button({ type: 'zizHome', path: '/pages/order/list' }, '订单')}
</nav>
<script>${script}</script>`, style(colours))
}
