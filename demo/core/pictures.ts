import { plain } from './html.ts'
import { icons } from './icons.ts'
import { Answer } from './replies.ts'

// What /public/app/** shows. The app asks for .png and .jpg files; every one of them is drawn here, as SVG.

const tones = {
  blue: '#3772ec', orange: '#ff7e00', red: '#fc5051', green: '#00ba61', violet: '#7a5af0', teal: '#12a5b5',
  dark: '#333333', grey: '#636465', light: '#b6bac2', white: '#ffffff',
}
type Tone = keyof typeof tones
const bright: Tone[] = ['blue', 'orange', 'green', 'violet', 'teal', 'red']

interface Drawing {
  /** Words on the picture; "\n" starts a line. */
  text?: string
  /** Width and height, in the pixels of a 750 wide page. */
  size?: [width: number, height: number]
  tone?: Tone
  /** The name of an icon (see icons.ts), alone or above the words. */
  icon?: string
  /** SVG elements of your own, in place of everything else. */
  svg?: string
}

const registered = new Map<string, Drawing>()

/**
 * Says what a picture of the image server shows; the path as the app writes it behind the image base:
 *
 *   drawing('/images/banner/spring.png', { text: '春日集市', size: [690, 280], tone: 'green' })
 */
export const drawing = (path: string, look: Drawing) => void registered.set(path, look)

type Kind = 'icon' | 'portrait' | 'empty' | 'logo' | 'button' | 'poster' | 'banner'

// The app's common pictures by their names; the first row that fits counts.
const known: [name: RegExp, kind: Kind, icon?: string, tone?: Tone][] = [
  [/portrait|avat|img_head/i, 'portrait'],
  [/empty|no_?data|zanwu/i, 'empty'],
  [/logo|tq_icon/, 'logo'],
  [/attach_word/, 'icon', 'document', 'blue'],
  [/attach_(excel|pdf|ppt)/, 'icon', 'document', 'red'],
  [/(nav|black|arrow)_back/, 'icon', 'back', 'dark'],
  [/accessory|_arrow/, 'icon', 'next', 'light'],
  [/drop_down/, 'icon', 'down', 'light'],
  [/photo_add/, 'icon', 'photo', 'light'],
  [/unselect/, 'icon', 'unchecked', 'light'],
  [/select/, 'icon', 'checked', 'blue'],
  [/login_pwd_hidden|password_show|login_eye/, 'icon', 'eye', 'light'],
  [/vaziv\/login_pwd|password_hide/, 'icon', 'eye-off', 'light'],
  [/login_pwd/, 'icon', 'lock', 'light'],
  [/login_btn/, 'icon', 'next', 'white'],
  [/login_(user|my)|tabbar_my|person_center/, 'icon', 'mine'],
  [/tabbar_service/, 'icon', 'service'],
  [/login_apple/, 'icon', 'fruit', 'dark'],
  [/wechat|\/wx\.|pyq/, 'icon', 'chat', 'green'],
  [/close|quxiao/, 'icon', 'close', 'light'],
  [/delete_icon/, 'icon', 'delete', 'light'],
  [/search/, 'icon', 'search'],
  [/scan/i, 'icon', 'scan'],
  [/location/, 'icon', 'location'],
  [/voice/, 'icon', 'voice', 'blue'],
  [/msg|message/, 'icon', 'message'],
  [/setting/, 'icon', 'setting'],
  [/complaint/, 'icon', 'complaint', 'orange'],
  [/(me|icon)_(door|edit|invite|repair)/, 'icon'],
  [/suggest/, 'icon', 'comment'],
  [/phone|concacts/i, 'icon', 'phone'],
  [/appeal\/pay/, 'icon', 'fee'],
  [/record\.|time\./, 'icon', 'clock'],
  [/share/, 'icon', 'share'],
  [/btn|button|[a-z]but\./i, 'button'],
  [/launch|guide_|splash|login_bg|poster/, 'poster'],
  [/banner|bgc?|back|top|title|bj\b/i, 'banner'],
  [/tip|about|gth/, 'icon', 'tip'],
  [/star/i, 'icon', 'star', 'orange'],
  [/shell|coin|jinbi/, 'icon', 'points', 'orange'],
  [/prize|jiangbei|crown/, 'icon', 'prize', 'orange'],
  [/coupon|ticket|discount/, 'icon', 'coupon', 'red'],
  [/egg|gift/, 'icon', 'gift', 'orange'],
]

const sizes: Record<Kind, [number, number]> = {
  icon: [96, 96], portrait: [160, 160], empty: [400, 320], logo: [160, 160], button: [320, 88], poster: [750, 1334], banner: [690, 320],
}

const hash = (text: string) => [...text].reduce((sum, sign) => (sum * 31 + sign.charCodeAt(0)) >>> 0, 7)

function svg([width, height]: [number, number], content: string, box = `0 0 ${width} ${height}`) {
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="${box}">${content}</svg>`
}

function lineIcon(name: string, colour: string, soft = false) {
  const [body, details] = icons[name] ?? icons.star
  return `<g fill="none" stroke="${colour}" stroke-width="1.6" stroke-linecap="round" stroke-linejoin="round">` +
    `<path d="${body}"${soft ? ` fill="${colour}" fill-opacity=".16"` : ''}/><path d="${details ?? ''}"/></g>`
}

/** Menus: grey, highlighted, or white on a tile of the entry's own colour. */
function menuIcon(name: string, look: string | undefined) {
  if (look === 'tile') {
    const colour = tones[bright[hash(name) % bright.length]]
    return svg([96, 96], `<rect width="40" height="40" rx="12" fill="${colour}"/><path d="M0 28C12 20 26 34 40 22V28A12 12 0 0 1 28 40H12A12 12 0 0 1 0 28z" fill="#fff" opacity=".12"/>` +
      `<g transform="translate(8 8)">${lineIcon(name, tones.white)}</g>`, '0 0 40 40')
  }
  return svg([96, 96], lineIcon(name, look === 'on' ? tones.blue : look === 'white' ? tones.white : tones.grey, look === 'on'), '0 0 24 24')
}

const portrait = (path: string) => {
  const colour = tones[bright[hash(path) % bright.length]]
  return svg(sizes.portrait, `<rect width="40" height="40" fill="${colour}" opacity=".18"/><circle cx="20" cy="16" r="7" fill="${colour}" opacity=".75"/>` +
    `<path d="M6 40c0-9 6-14 14-14s14 5 14 14z" fill="${colour}" opacity=".75"/>`, '0 0 40 40')
}

const empty = svg(sizes.empty, '<ellipse cx="200" cy="272" rx="150" ry="18" fill="#e9edf5"/><path d="M120 130l80-54 80 54v134H120z" fill="#dfe7f8"/>' +
  '<path d="M104 140l96-66 96 66" fill="none" stroke="#a9bfef" stroke-width="10" stroke-linecap="round" stroke-linejoin="round"/>' +
  '<rect x="178" y="190" width="44" height="74" rx="6" fill="#fff"/><circle cx="304" cy="84" r="16" fill="#ffe0bf"/><path d="M78 264c0-26 10-40 18-40s18 14 18 40z" fill="#bfe9d3"/>')

const logo = svg(sizes.logo, `<rect width="40" height="40" rx="10" fill="${tones.blue}"/><path d="M10 19 20 11l10 8v11H10z" fill="#fff"/>` +
  `<path d="M20 30v-6c0-3 2-5 5-5 0 3-2 5-5 5-3 0-5-2-5-5 3 0 5 2 5 5" fill="${tones.green}"/>`, '0 0 40 40')

function words(text: string, [width, height]: [number, number], colour: string, middle = height / 2) {
  const lines = text.split('\n')
  const longest = Math.max(...lines.map(line => [...line].reduce((sum, sign) => sum + (sign > '⺀' ? 1 : 0.6), 0)))
  const size = Math.round(Math.min(width * 0.84 / longest, height * 0.5 / lines.length, Math.max(width / 11, height / 4)))
  return lines.map((line, at) => `<text x="${width / 2}" y="${Math.round(middle + (at - (lines.length - 1) / 2) * size * 1.35)}" dy=".35em" ` +
    `font-size="${size}" font-weight="600" text-anchor="middle" fill="${colour}" font-family="system-ui, PingFang SC, Microsoft YaHei, sans-serif">${plain(line)}</text>`).join('')
}

/** A calm ground of two hills and a sun, with words or an icon on it. */
function scene(path: string, kind: Kind | undefined, { text = '', icon, tone, size = sizes[kind ?? 'portrait'] }: Drawing) {
  const [width, height] = size
  const seed = hash(path)
  const colour = tones[tone ?? bright[seed % bright.length]]
  if (kind === 'button') return svg(size, `<rect width="${width}" height="${height}" rx="${height / 2}" fill="${colour}"/>${words(text, size, '#fff')}`)
  const at = (share: number) => Math.round(height * share)
  const rise = (seed >> 4) % 20 / 100
  return svg(size, `<rect width="${width}" height="${height}" fill="${colour}"/><rect width="${width}" height="${height}" fill="#fff" opacity=".1"/>` +
    `<circle cx="${Math.round(width * (0.72 + rise / 2))}" cy="${at(0.3)}" r="${Math.round(Math.min(width, height) * 0.16)}" fill="#fff" opacity=".22"/>` +
    `<path d="M0 ${at(0.7 - rise)}Q${width * 0.3} ${at(0.45)} ${width * 0.62} ${at(0.75)}T${width} ${at(0.65)}V${height}H0z" fill="#fff" opacity=".14"/>` +
    `<path d="M0 ${at(0.88)}Q${width * 0.4} ${at(0.62 + rise)} ${width} ${at(0.86)}V${height}H0z" fill="#fff" opacity=".18"/>` +
    (icon ? `<svg x="${width / 2 - height * 0.17}" y="${at(text ? 0.14 : 0.33)}" width="${height * 0.34}" height="${height * 0.34}" viewBox="0 0 24 24">${lineIcon(icon, '#fff')}</svg>` : '') +
    (text ? words(text, size, '#fff', icon ? height * 0.7 : height / 2) : ''))
}

function draw(path: string) {
  const own = registered.get(path)
  if (own?.svg) return svg(own.size ?? sizes.icon, own.svg)
  const [, icon, look] = /^\/icons\/([a-z-]+?)(?:-(on|tile|white))?\.\w+$/.exec(path) ?? []
  if (icon) return menuIcon(icon, look)

  const [, kind, knownIcon, tone] = known.find(([name]) => name.test(path)) ?? []
  if (own && !(own.icon && !own.text && !own.size)) return scene(path, kind === 'button' ? kind : 'banner', own)
  if (own || kind === 'icon') {
    const name = own?.icon ?? knownIcon ?? /_([a-z]+)\.\w+$/.exec(path)?.[1] ?? 'star'
    const on = /_sel\b|blue_/.test(path)
    const colour = tones[own?.tone ?? (/white/.test(path) ? 'white' : on ? 'blue' : /yellow|manager_/.test(path) ? 'orange' : tone ?? 'grey')]
    return svg(sizes.icon, lineIcon(name, colour, on), '0 0 24 24')
  }
  if (kind === 'portrait') return portrait(path)
  if (kind === 'empty') return empty
  if (kind === 'logo') return logo
  return scene(path, kind, {})
}

const base = '/public/app'

/** The picture at this path, if it is one of the image server's. */
export function picture(path: string) {
  if (!path.startsWith(`${base}/`)) return undefined
  return new Answer(draw(path.slice(base.length)), { headers: { 'content-type': 'image/svg+xml', 'cache-control': 'max-age=600' } })
}
