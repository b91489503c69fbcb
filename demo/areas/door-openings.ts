/*
 * Keeps the log of door openings and supplies the advertisements of the door page. Seeds, reports
 * from a resident's phone and the control that plays a visitor all feed one list per world, which
 * the list request filters. The advertisements are drawn once at load, and each becomes a function
 * that puts the request's origin before its image paths.
 */
import {
  control, dateTime, daysLater, drawing, estateOf, ok, okMsg, refuse, slice, type Drawing, type Handlers, type PaletteName,
} from '../core/index.ts'
import { advertise } from '../state/ads.ts'
import { doorsOf } from '../state/doors.ts'
import { appointments } from '../state/visits.ts'

/** Made by a resident's phone (`cust_id`) or with a visitor's pass (`bespeak_id`). */
interface Opening {
  id: number
  service_id: number
  cust_id?: number
  bespeak_id?: number
  door_name: string
  open_door_date: string
}

/**
 * Keep these from newest to oldest, because the list takes over their order. The day is counted
 * back from the world's clock and `time` replaces the time of day.
 */
const seeds: [daysAgo: number, time: string, door: string][] = [
  [1, '18:46:09', '1栋单元门'],
  [1, '18:42:31', '东大门'],
  [2, '21:07:54', '地下车库入口'],
]

/** Newest first. */
const openings = slice('door openings', (world): Opening[] => seeds.map(([daysAgo, time, door_name], at) =>
  ({ id: at + 1, service_id: 561, cust_id: 20001, door_name, open_door_date: dateTime(daysLater(world.now, -daysAgo)).replace(/\S+$/, time) })))

control('doors/pass', { title: '访客用通行码开门', fields: { code: '房客编号' } }, ({ world, text, now }) => {
  const visit = appointments(world).find(one => one.bespeak_code === text('code'))
  if (!visit) return refuse('没有这个通行码')
  const { service_id, bespeak_id } = visit
  // The visitor opens the first door of the estate, so an estate with visits needs at least one
  // door.
  const [{ door_name }] = doorsOf(estateOf(world, service_id)!)
  openings(world).unshift({ id: world.newId(), service_id, bespeak_id, door_name, open_door_date: dateTime(now) })
  return ok()
})

// What the operator advertises on the door page.

function ad(adId: number, text: string, palette: PaletteName, motif: Drawing['motif'], leadsTo: (origin: string) => object) {
  // The id is part of both image paths, so each advertisement needs its own. The title is the
  // first line of `text`: 5001 is titled 门禁体验调查.
  const banner = drawing(`/images/door/banner_${adId}.png`, { layout: 'banner', text, palette, motif, size: [690, 200] })
  const popup = drawing(`/images/door/popup_${adId}.png`, { layout: 'poster', text, palette, motif, size: [600, 720] })
  return (origin: string) =>
    ({ adId, adTitle: text.split('\n')[0], bluetoothOpenBannerImgUrl: origin + banner, bluetoothOpenPopupImgUrl: origin + popup, ...leadsTo(origin) })
}

const survey = ad(5001, '门禁体验调查\n一分钟 说说您的感受', 'violet', ['clipboard', 'sparkling-heart'],
  origin => ({ gotoCd: '40', h5LinkUrl: `${origin}/web-extend/mobile/html/ques/quesList.html` }))
const fruit = ad(5002, '鲜果送到家\n产地直发 满99减20', 'orange', ['tangerine', 'grapes', 'strawberry'],
  origin => ({ gotoCd: '40', bannerJumpPositionCd: '10', h5LinkUrl: `${origin}/partner/shop/#/pages/fruit` }))
const services = ad(5003, '物业好帮手\n缴费报修 一键直达', 'teal', ['house-with-garden', 'wrench'],
  () => ({ gotoCd: '30', appLinkUrl: '/pages/vaziv/property' }))

advertise('50', ({ origin }) => [survey(origin), services(origin)])
// The second estate has no popups.
advertise('60', ({ origin, number }) => (number('adReleaseScopeCd') === 562 ? [] : [fruit(origin), services(origin)]))

/**
 * When listing, record type '1' gives the person's own openings and any other value those of one
 * visit. Both stay within the estate asked for.
 */
export default {
  'POST /web-cust/mobile/cust/opendoor/servAddOpenDoorInfo'({ world, person, text, number }) {
    // The phone sends its attempts as JSON inside a text field; an empty field counts as no
    // attempts.
    const attempts: (Opening & { status_cd: string })[] = JSON.parse(text('SERV_ADD_OPEN_DOOR_INFO_INPUT') || '[]')
    // Only attempts with status '1000' are logged, under the time the phone gives. Each goes to
    // the head, so the last of a batch ends up on top.
    for (const { door_name, open_door_date } of attempts.filter(one => one.status_cd === '1000'))
      openings(world).unshift({ id: world.newId(), service_id: number('service_id'), cust_id: person.cust_id, door_name, open_door_date })
    return okMsg('success')
  },

  'POST /web-cust/mobile/mobileDoor/queryMobileDoorList': ({ world, person, text, number }) => ({
    dataList: openings(world).filter(one => one.service_id === number('service_id')
      && (text('record_type') === '1' ? one.cust_id === person.cust_id : one.bespeak_id === number('bespeak_id'))),
  }),
} satisfies Handlers
