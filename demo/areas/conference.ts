/*
 * Draws the conference poster and takes sign-ups for the event. The picture is registered under
 * its path when the module loads. A sign-up adds a row to a list held per world, and the
 * operator's listing reads that same list.
 */
import { dateTime, drawing, listing, ok, slice, type Handlers } from '../core/index.ts'

// The partner companies' sign-up for the group's conference.

const lettering = (y: number, size: number, text: string, fill = '#fff') =>
  `<text x="375" y="${y}" font-size="${size}" font-weight="700" fill="${fill}" font-family="sans-serif" text-anchor="middle">${text}</text>`

// The shapes are laid out in the 750 by 1450 units of `size`. `lettering` centres its text on x
// 375, half that width, so a change of width has to move both.
drawing('/images/activity/activity_bg_conference.png', {
  size: [750, 1450],
  svg: `<linearGradient id="night" x2="0" y2="1"><stop stop-color="#12123f"/><stop offset=".6" stop-color="#2c50c4"/>
    <stop offset="1" stop-color="#4f86f0"/></linearGradient><rect width="750" height="1450" fill="url(#night)"/>
    <path d="M60 1450 0 200v-200h110zM690 1450 640 0h110v200zM375 1450 250 0h250z" fill="#fff" opacity=".05"/>
    <g fill="none" stroke="#ffd97a" opacity=".3"><circle cx="375" cy="330" r="340"/><circle cx="375" cy="330" r="420" stroke-dasharray="3 12"/></g>
    ${lettering(210, 44, '华屿物业集团')}${lettering(325, 72, '增值服务合作商大会', '#ffd97a')}${lettering(420, 32, '同心同行 · 共创美好社区')}
    <path d="M0 1450v-240h90v-70h110v130h60v-260h120v210h70v-110h110v140h60v-220h130v420z" fill="#1f2f86"/>
    <path d="M290 1040v330m60-330v330M120 1170v200m50-200v200M480 1140v230m50-230v230M655 1060v310m60-310v310"
      stroke="#ffd97a" stroke-width="14" stroke-dasharray="14 26" opacity=".7"/>
    <path d="M0 1450v-70q375-60 750 0v70z" fill="#12123f"/>`,
})

const conferees = slice<string[][]>('conferees', () => [])
listing('合作商大会报名', ['时间', '公司'], conferees)

export default {
  'POST /riru-dare/presentation/o2o/addConferee'({ world, text, now }) {
    // The cells follow the order of the headings given to `listing`: time, then company. The
    // newest row comes first, and a company that signs up twice gets two rows.
    conferees(world).unshift([dateTime(now), text('name')])
    return ok()
  },
} satisfies Handlers
