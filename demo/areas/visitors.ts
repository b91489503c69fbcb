/*
 * Lets residents book visitors and staff look the bookings up, with a QR code as the pass. The
 * resident's requests share one path and are told apart by reqType through byReqType. Bookings are
 * added by book and read through asked, which narrows them to the requested estate; the callers
 * then narrow by resident or by staff rights. Poster pictures are registered while the module
 * loads.
 */
import { readFileSync } from 'node:fs'
import QRCode from 'qrcode'
import { Answer, type Call, drawing, estateOf, type Handler, type Handlers, houseOf, okRows, refuseMsg, relations } from '../core/index.ts'
import { appointments, appointmentStatus, newAppointment, visitDay, type Appointment } from '../state/visits.ts'

// A poster's background on the image server is the artwork of its preview in the app.
const artwork = (name: string) => readFileSync(new URL(`../../public/static/images/visitorAppointment/${name}.svg`, import.meta.url), 'utf8')
drawing('/images/visitor/poster_bg.png', { svg: artwork('poster_bg'), size: [750, 1150] })
drawing('/images/visitor/share_bg.png', { svg: artwork('share_bg'), size: [750, 1334] })
drawing('/images/visitor/visitor_logo.png', { layout: 'sticker', motif: 'house-with-garden', size: [200, 200] })

/**
 * The QR code carries nothing but the code text. Margin is counted in modules and scale in pixels
 * per module.
 */
const passPicture = (code: string) => QRCode.toBuffer(code, { margin: 2, scale: 12 })

/** The houses that the signed-in person lives in, in the estate that the request names. */
const homes = ({ world, person, number }: Call) => relations(world)
  .filter(one => one.cust_id === person.cust_id && one.service_id === number('service_id') && one.state === 1)
  .flatMap(one => houseOf(world, one.serv_id) ?? [])

/** All of the estate, or the one that the request names. */
const asked = ({ world, number, text }: Call) => appointments(world)
  .filter(one => one.service_id === number('service_id') && (!text('bespeak_id') || one.bespeak_id === number('bespeak_id')))

async function book(call: Call) {
  const { world, person, text, number, now, origin } = call
  // The house must come from homes, so a serv_id where the person does not live, or one in another
  // estate than service_id names, ends in the refusal.
  const house = homes(call).find(one => one.serv_id === number('serv_id'))
  if (!house) return { data: refuseMsg('请先进行房产认证') }
  const appointment = newAppointment(house, {
    bespeak_id: world.newId(), cust_id: person.cust_id,
    visitor_name: text('visitor_name'), visitor_number: number('visitor_number'), visitor_contact: text('visitor_contact'),
    visitor_date: text('visitor_date'), effective_days: number('effective_days'), bespeak_note: text('bespeak_note'),
  }, now)
  appointments(world).unshift(appointment)
  // The embedded picture and the one behind wenxinCodePath are both drawn by passPicture from the
  // same bespeak_code, so they scan alike.
  return {
    data: {
      result_code: '1000',
      service_name: estateOf(world, house.service_id)!.service_name,
      reservation_method: house.service_id === 562 ? '0' : '1',
      base64: `data:image/png;base64,${(await passPicture(appointment.bespeak_code)).toString('base64')}`,
      wenxinCodePath: `${origin}/web-cust/visitorPass/${appointment.bespeak_code}`,
    },
  }
}

/**
 * The undefined in the type makes callers handle a reqType that has no entry.
 */
const byReqType: Record<string, Handler | undefined> = {
  queryServList: call => okRows(homes(call)
    .map(({ serv_id, serv_name }) => ({ serv_id, serv_name, sex_name: call.person.sex_name, cust_name: call.person.cust_name }))),

  insertVisitorDespeak: book,

  // Filtering to the person's own bookings comes before paging, or pages would have gaps; the
  // status is then worked out just for the rows of that page.
  queryVisitor2CustAPP: call => okRows(call.page(asked(call).filter(one => one.cust_id === call.person.cust_id))
    .map(one => ({ ...one, status_name: appointmentStatus(call.world, one) }))),
}

/**
 * getDay counts from Sunday as 0, so the string starts with 日; a Monday gives 1 and 周一.
 */
const staffRow = (one: Appointment) => ({ ...one, visitor_date_e: one.visitor_date, week_days: `周${'日一二三四五六'[visitDay(one).getDay()]}` })

/**
 * For an unknown reqType the optional call yields undefined, which turns into the refusal. The
 * promise from book is not nullish and passes through.
 */
export default {
  'POST /web-cust/mobile/visitorBespeakCust': call => byReqType[call.text('reqType')]?.(call) ?? refuseMsg('暂不支持该操作'),

  'GET /web-cust/visitorPass/:code': async ({ text }) => new Answer(await passPicture(text('code')), { headers: { 'content-type': 'image/png' } }),

  'POST /web-cust/mobile/visitorBespeak/isShowQRCode': () => ({ result_code: '1000' }),

  'POST /web-cust/mobile/staff/queryVisitor2StaffAPP'(call) {
    // An empty or missing key_word fits every booking, since each string includes ''.
    const fits = (one: Appointment) => [one.visitor_name, one.visitor_contact, one.serv_name].some(text => text.includes(call.text('key_word')))
    // Staff who do not serve the estate get an empty list, not a refusal.
    return okRows(call.staff.services.includes(call.number('service_id')) ? asked(call).filter(fits).map(staffRow) : [])
  },
} satisfies Handlers
