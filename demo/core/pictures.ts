import { hash, type Setting, type Size } from './drawing/canvas.ts'
import { illustrate, paletteOf, type Illustration } from './drawing/index.ts'
import { motifBody } from './drawing/motifs.ts'
import { palettes, type PaletteName } from './drawing/palettes.ts'
import { icons } from './icons.ts'
import { Answer } from './replies.ts'

// What /public/app/** shows. The app asks for .png and .jpg files; every one of them is drawn here, as SVG.

const tones = {
  blue: '#3772ec', orange: '#ff7e00', red: '#fc5051', green: '#00ba61', violet: '#7a5af0', teal: '#12a5b5',
  dark: '#333333', grey: '#636465', light: '#b6bac2', white: '#ffffff',
}
type Tone = keyof typeof tones
const bright: Tone[] = ['blue', 'orange', 'green', 'violet', 'teal', 'red']

export interface Drawing extends Illustration {
  /** A small line icon (see icons.ts) in place of an illustration, for a picture without words or motif. */
  icon?: string
  /** The icon's colour; it also names the palette where none is given. */
  tone?: Tone
  /** SVG elements of your own, in place of everything else. */
  svg?: string
}

const base = '/public/app'
const registered = new Map<string, Drawing>()

export const declaredPictures = () => [...registered.keys()].map(path => base + path)

/**
 * Says what a picture of the image server shows; the path as the app writes it behind the image base. Returns the path
 * from the server's root. A motif that doesn't exist ends the server's start.
 *
 *   drawing('/images/banner/spring.png', { text: '春日集市\n周六见', motif: 'tulip', palette: 'spring' })
 */
export function drawing(path: string, look: Drawing) {
  for (const name of [look.motif ?? [], paletteOf(path, look).trim].flat()) motifBody(name)
  registered.set(path, look)
  return base + path
}

/** The pictures of one folder in one palette. */
export function drawings(folder: string, palette: Drawing['palette'], files: Record<string, Drawing>) {
  for (const [file, look] of Object.entries(files)) drawing(`${folder}/${file}`, { palette, ...look })
}

/** The path of a picture of goods or of a prize, for a seed. */
export const productPicture = (...motif: string[]) => drawing(`/images/products/${motif.join('_')}.png`, { motif })

/** The path of a picture that somebody has taken, for a seed. */
export const photo = (setting: Setting, motif: string | string[], size: Size = [750, 560]) =>
  drawing(`/images/photos/${[setting, motif, size.join('x')].flat().join('_')}.jpg`, { setting, motif, size })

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

const sizes = { icon: [96, 96], portrait: [160, 160], empty: [400, 320], logo: [160, 160] } satisfies Record<string, Size>

function svg([width, height]: Size, content: string, box = `0 0 ${width} ${height}`) {
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="${box}">${content}</svg>`
}

function lineIcon(name: string, colour: string, soft = false) {
  const [body, details] = icons[name] ?? icons.star
  return `<g fill="none" stroke="${colour}" stroke-width="1.6" stroke-linecap="round" stroke-linejoin="round">`
    + `<path d="${body}"${soft ? ` fill="${colour}" fill-opacity=".16"` : ''}/><path d="${details ?? ''}"/></g>`
}

const colourOf = (path: string) => tones[bright[hash(path) % bright.length]]

/** Menus: grey, highlighted, or white on a tile of the entry's own colour. */
function menuIcon(name: string, look?: string) {
  if (look !== 'tile') {
    const tone = look === 'on' ? 'blue' : look === 'white' ? 'white' : 'grey'
    return svg(sizes.icon, lineIcon(name, tones[tone], look === 'on'), '0 0 24 24')
  }
  return svg(sizes.icon, `<rect width="40" height="40" rx="12" fill="${colourOf(name)}"/>
    <path d="M0 28C12 20 26 34 40 22V28A12 12 0 0 1 28 40H12A12 12 0 0 1 0 28z" fill="#fff" opacity=".12"/>
    <g transform="translate(8 8)">${lineIcon(name, tones.white)}</g>`, '0 0 40 40')
}

const portrait = (path: string) => svg(sizes.portrait, `<g fill="${colourOf(path)}"><rect width="40" height="40" opacity=".18"/>
  <path d="M20 23a7 7 0 1 0 0-14 7 7 0 0 0 0 14zM6 40c0-9 6-14 14-14s14 5 14 14z" opacity=".75"/></g>`, '0 0 40 40')

const empty = svg(sizes.empty, `<ellipse cx="200" cy="272" rx="150" ry="18" fill="#e9edf5"/>
  <path d="M120 130l80-54 80 54v134H120z" fill="#dfe7f8"/>
  <path d="M104 140l96-66 96 66" fill="none" stroke="#a9bfef" stroke-width="10" stroke-linecap="round" stroke-linejoin="round"/>
  <rect x="178" y="190" width="44" height="74" rx="6" fill="#fff"/><circle cx="304" cy="84" r="16" fill="#ffe0bf"/>
  <path d="M78 264c0-26 10-40 18-40s18 14 18 40z" fill="#bfe9d3"/>`)

/** The app's icon, 64 units wide. */
export const logoIn = (colour: string) => `<rect width="64" height="64" rx="15" fill="${colour}"/>
  <path d="M14 31 32 16l18 15v17a3 3 0 0 1-3 3H17a3 3 0 0 1-3-3z" fill="#fff"/>
  <path d="M32 46V33m0 4c0-4 3-6 7-6 0 4-3 6-7 6zm0 4c0-4-3-6-7-6 0 4 3 6 7 6z" fill="none" stroke="${colour}" stroke-width="3"
    stroke-linecap="round" stroke-linejoin="round"/>`

const logo = svg(sizes.logo, logoIn(tones.blue), '0 0 64 64')

/** One of the app's own small signs, in the colour that its name asks for. */
function sign(path: string, icon: string, tone?: Tone) {
  const on = /_sel\b|blue_/.test(path)
  const named = /white/.test(path) ? 'white' : /yellow|manager_|manager\/.*_sel\b/.test(path) ? 'orange' : on ? 'blue' : undefined
  return svg(sizes.icon, lineIcon(icon, tones[named ?? tone ?? 'grey'], on), '0 0 24 24')
}

const faces = ['panda', 'cat-face', 'dog-face', 'fox', 'rabbit-face', 'bear', 'koala', 'tiger-face', 'hamster', 'lion', 'penguin', 'frog', 'owl']

/** Nobody knows what a page writes on a picture that wasn't declared, so these stay quiet. */
const undeclared: Record<'button' | 'poster' | 'banner' | 'other', Illustration> = {
  button: { layout: 'button' },
  poster: { layout: 'wash', size: [750, 1334] },
  banner: { layout: 'banner' },
  other: { setting: 'estate', size: [600, 600] },
}

function draw(path: string) {
  const [, menu, look] = /^\/icons\/([a-z-]+?)(?:-(on|tile|white))?\.\w+$/.exec(path) ?? []
  if (menu) return menuIcon(menu, look)

  const [, kind, icon, tone] = known.find(([name]) => name.test(path)) ?? []
  const own = registered.get(path)
  if (own?.svg) return svg(own.size ?? sizes.icon, own.svg)
  if (own?.icon && !own.text && !own.motif) return sign(path, own.icon, own.tone)
  if (own) {
    const palette = own.tone && own.tone in palettes ? own.tone as PaletteName : undefined
    return illustrate(path, { palette, layout: kind === 'button' ? kind : undefined, ...own })
  }

  const member = /^\/images\/portrait\/(\d+)/.exec(path)?.[1]
  if (member) return illustrate(path, { layout: 'avatar', motif: faces[Number(member) % faces.length] })
  if (kind === 'icon') return sign(path, icon ?? /_([a-z]+)\.\w+$/.exec(path)?.[1] ?? 'star', tone)
  if (kind === 'portrait') return portrait(path)
  if (kind === 'empty') return empty
  if (kind === 'logo') return logo
  return illustrate(path, undeclared[kind ?? 'other'])
}

const answer = (body: string | Buffer, type: string) =>
  new Answer(body, { headers: { 'content-type': `image/${type}`, 'cache-control': 'max-age=600' } })

/** The picture at this path, if it is one of the image server's. */
export const picture = (path: string) => (path.startsWith(`${base}/`) ? answer(draw(path.slice(base.length)), 'svg+xml') : undefined)

const painted = new Map<string, Promise<Answer>>()

/**
 * The same in pixels, like the operator's pictures: to a browser an SVG is a document of its own, and a menu of them keeps a
 * phone busy. One with words stays as it is, since the browser has their font.
 */
export function paintedPicture(path: string) {
  const drawn = picture(path)
  if (!drawn || String(drawn.body).includes('<text')) return drawn
  if (!painted.has(path)) painted.set(path, paint(String(drawn.body)))
  return painted.get(path)
}

async function paint(drawn: string) {
  const { default: sharp } = await import('sharp')
  const isPlain = drawn.length < 2000 // then exact colours cost nothing
  return answer(await sharp(Buffer.from(drawn)).webp({ lossless: isPlain }).toBuffer(), 'webp')
}
