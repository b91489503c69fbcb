/*
 * Builds a partner's small shop page as one HTML string: goods to order, buttons that send
 * messages to the app, and a list of what the address brought along. The server fills in what
 * depends on the partner, the origin and the account. The rest happens in the browser, where
 * `script` reads the address and listens for clicks on the whole document. It tells buttons apart
 * by their data attributes: `data-message` is posted to the parent window, `data-goods` starts an
 * order.
 */
import { htmlPage, plain } from '../core/index.ts'
import { partners, type Goods, type Partner } from './partners.ts'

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
/**
 * Shown as a second group, below the note that these take effect only when a campaign page sends
 * them.
 */
const campaignMessages = (origin: string) => [
  { type: 'activity', title: '活动商品', webviewType: 'other', path: `${origin}/yhxy`, taskCode: '' },
  { type: 'TeamSharingPageJump', url: '/page_house/my_house', taskCode: '5' },
  { type: 'TeamSharing', title: '邀请邻居', summary: '一起领禾豆', imageUrl: `${origin}/public/app/icons/gift-tile.svg`, href: origin },
  { type: 'ThanksgivingJump', url: '/page_integration/integral_paradise' },
  { type: 'verify', id: 'demo' },
  { type: 'miniProgram', appId: 'gh_venue', path: 'pages/index/index' },
]

/**
 * The message travels as JSON in a double-quoted attribute, so `plain` has to escape its quotes;
 * the browser undoes that before the script parses `dataset.message`. The label is the message's
 * type, except with `is_back_home`: two messages have the type `zizHome` and would otherwise look
 * alike.
 */
const button = (message: { type: string, [field: string]: unknown }, label = message.is_back_home ? 'zizHome 换地址' : message.type) =>
  `<button data-message="${plain(JSON.stringify(message))}">${plain(label)}</button>`

/**
 * Shows fen as yuan without padding: 3990 becomes ¥39.9 and 6800 becomes ¥68. The button carries
 * the partner and the name of the goods, and the script's `order` posts just these with the `uid`,
 * so two goods of one partner must not share a name. Name and image enter the markup as they
 * stand, so the partners table must keep quotes and angle brackets out of them.
 */
const card = (partner: Partner, { name, price, image }: Goods) => `<li><img src="${image}" alt=""><span>${name}</span>
  <b>¥${price / 100}</b><button data-partner="${partner}" data-goods="${name}">下单</button></li>`

/**
 * Takes a partner's `colours`. `output` is styled as a floating notice only while it has content:
 * the script shows one by setting its text and hides it by emptying it after three seconds. A new
 * order clears the running timer, so its notice gets the full time. The bottom padding of the body
 * keeps the end of the page clear of the fixed `nav`.
 */
const style = ([dark, light]: string[]) => `
  body { padding: 0 0 96px; font-size: 15px }
  h1, header { color: #fff; background: linear-gradient(100deg, ${dark}, ${light}); margin: 0 0 -1px; padding: 20px 20px 0; font-size: 22px }
  header { padding: 0 20px 22px; font-size: 14px; display: flex; justify-content: space-between; align-items: center }
  header button { border: 1px solid #fffc; border-radius: 99px; padding: 2px 14px; color: #fff }
  button { font: inherit; border: 0; background: none; color: ${dark}; cursor: pointer }
  main { padding: 16px 16px 0 }
  ul { display: grid; grid-template-columns: 1fr 1fr; gap: 12px; list-style: none; padding: 0; margin: 0 }
  li { background: #fff; border-radius: 12px; padding: 8px 8px 10px; display: grid; grid-template-columns: 1fr auto; gap: 6px; align-items: center; line-height: 1.4 }
  li img { grid-column: span 2; width: 100%; aspect-ratio: 5 / 4; object-fit: cover; border-radius: 8px }
  li span { grid-column: span 2 }
  li b { color: ${dark} }
  li button { padding: 3px 14px; border-radius: 99px; background: ${dark}; color: #fff; font-size: 13px }
  output:not(:empty) { pointer-events: none; position: fixed; bottom: 72px; left: 50%; translate: -50%; padding: 8px 18px; border-radius: 99px; background: #000b; color: #fff; white-space: nowrap }
  details { background: #fff; border-radius: 12px; padding: 12px 16px; margin-top: 16px }
  summary { cursor: pointer }
  details button { border: 1px solid #ddd; border-radius: 8px; padding: 4px 12px; margin: 8px 8px 0 0 }
  dl { display: grid; grid-template-columns: auto 1fr; gap: 2px 12px; font-size: 13px; margin: 8px 0 0 }
  dt { color: #666 } dd { margin: 0; overflow-wrap: anywhere }
  nav { position: fixed; bottom: 0; left: 0; right: 0; display: flex; background: #fff; box-shadow: 0 -1px 8px #0001 }
  nav button { flex: 1; height: 48px }
  .account { margin: 0 0 12px; color: #666; font-size: 13px }
  .empty { text-align: center; color: #666; padding: 72px 0 }
`

// The address is read here and not by the server: the shop keeps its query behind a "#".
const script = `
  const query = new URLSearchParams(location.href.split('?').slice(1).join('&'))
  const find = name => document.querySelector(name)
  const tell = data => parent.postMessage({ data }, '*')
  let fading
  async function order({ partner, goods }) {
    const who = query.get('uid')
    if (!who) return tell({ type: 'zizLogin', path: '/pages/index/index' })
    const reply = await fetch('/__demo/order', { method: 'POST', body: new URLSearchParams({ who, partner, goods }) })
      .then(answer => answer.json()).catch(() => ({}))
    find('output').textContent = reply.code === 1000 ? '下单成功：' + goods : reply.message || '下单失败'
    clearTimeout(fading)
    fading = setTimeout(() => find('output').replaceChildren(), 3000)
  }
  document.addEventListener('click', ({ target: { dataset } }) => {
    if (dataset.message) tell(JSON.parse(dataset.message))
    if (dataset.goods) order(dataset)
  })
  for (const [name, value] of query) {
    find('dl').append(Object.assign(document.createElement('dt'), { textContent: name }),
      Object.assign(document.createElement('dd'), { textContent: value || '（空）' }))
  }
  if (query.get('uid')) find('header').textContent = '您好，' + unescape(query.get('nickname') || '邻居') // a banner's link writes it as %uXXXX
  const route = query.getAll('referer').at(-1) || ''
  const place = [['order', '我的订单'], ['mine', '个人中心'], ['plat_menu', '选择服务地址']].find(([part]) => route.includes(part))
  if (place) {
    find('h1').textContent = place[1]
    find('ul').outerHTML = '<p class="empty">这里还没有内容</p>'
  }
`

/** A partner's web app in small. It shows what the app gave it, and can send the app every message. */
export function partnerPage(id: Partner, origin: string, account?: string) {
  // None of this depends on the query, which the script handles in the browser. It joins whatever
  // follows any "?", so `/partner/shop/#/pages/mine?uid=7` still yields `uid` 7. With a `uid` the
  // greeting replaces the header's slogan and login button; without one, ordering sends `zizLogin`
  // instead of a request.
  const { name, slogan, colours, goods } = partners[id]
  // The script must stay last in the markup, since it looks up `dl`, `header`, `h1` and `ul` as
  // soon as it runs. The last `referer` in the query can turn the page into an empty one: a value
  // containing "order" sets the heading to 我的订单 and replaces the goods with a short note.
  return htmlPage(name, `
<header><span>${slogan}</span>${button({ type: 'zizLogin', path: '/pages/mine/index' }, '登录')}</header>
<main>
  ${account ? `<p class="account">当前账号 ${plain(account)}</p>` : ''}
  <ul>${goods.map(one => card(id, one)).join('')}</ul>
  <output></output>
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
