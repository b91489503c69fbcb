/*
 * Supplies the staff app's home screen: its icons, the menu for a chosen estate and one web page
 * the menu links to. The menu is given only for an estate among the caller's `services`, and
 * estate 561 gets two further entries after the usual ones.
 */
import { drawings, htmlPage, okMsg, refuseMsg, staffMenuOf, type Handlers } from '../core/index.ts'

drawings('/images/manager', 'orange', {
  'home_nav_location.png': { icon: 'location', tone: 'white' },
  'home_nav_scan.png': { icon: 'scan', tone: 'white' },
  'home_nav_person_center.png': { icon: 'mine', tone: 'white' },
  'me_setting.png': { icon: 'setting', tone: 'dark' },
  'me_edit.png': { icon: 'edit', tone: 'grey' },
  'me_scan.png': { icon: 'home', tone: 'orange' },
  'me_repair.png': { icon: 'scan', tone: 'orange' },
  'me_door.png': { icon: 'door', tone: 'orange' },
  'me_invite.png': { icon: 'invite', tone: 'orange' },
  'me_suggest.png': { icon: 'comment', tone: 'orange' },
  'me_about.png': { icon: 'tip', tone: 'orange' },
})

/**
 * Used both for the menu link and as the route's key, so the two can't drift apart. The link needs
 * the origin in front because it is opened as a web address, not as a page of the app.
 */
const rulesPath = '/web-cust/mobile/staff/rules.html'

/** Entries that are no page of the app: a web link, and one that has neither a target nor an icon. */
const otherEntries = (origin: string) => [
  { privilege_code: '800300', privilege_name: '员工守则', image_dis: '/public/app/icons/star-tile.svg', url: origin + rulesPath },
  { privilege_code: '800101', privilege_name: '我的同事', image_dis: null, url: null },
]

export default {
  'POST /web-common/common/staff/home'({ staff, number, origin }) {
    const estate = number('service_id')
    // Checked before the menu is built, so an estate number that is absent or not the caller's is
    // refused with a message.
    if (!staff.services.includes(estate)) return refuseMsg('您没有该小区的权限')
    return { ...okMsg('success'), menus: [...staffMenuOf(estate), ...(estate === 561 ? otherEntries(origin) : [])] }
  },

  [`GET ${rulesPath}`]: () => htmlPage('员工守则', `
    <h2>接到诉求</h2><p>十五分钟内联系住户，问清情况，约定上门时间。</p>
    <h2>上门服务</h2><p>佩戴工牌，穿好鞋套；需要收费的，先报价再动手。</p>
    <h2>处理完成</h2><p>清理现场，拍照留档，请住户验收。</p>`),
} satisfies Handlers
