/*
 * Draws a random street as SVG, cuts a jigsaw piece out of it and checks where the piece was put
 * back. The first captcha route stores the hole's horizontal place under a fresh id in the world's
 * captchas map, and the check route finds it again by that id, then either marks the entry as
 * passed or deletes it. The control reads the same map to show an answer to whoever tests the
 * demo. Drawing, reply and check share the sizes below, so they have to change together.
 */
import { randomInt, randomUUID } from 'node:crypto'
import { Answer, control, ok, refuse, type Handlers } from '../core/index.ts'
import { captchas } from '../state/captchas.ts'

const width = 300
const height = 170
const pieceWidth = 54
/**
 * Counted in the picture's own units and inclusive: for a hole at 120, answers from 114 to 126
 * pass.
 */
const tolerance = 6

/**
 * randomInt leaves out its upper bound, so the index fits the list. An empty list makes randomInt
 * throw.
 */
const pick = <Item>(items: Item[]) => items[randomInt(items.length)]

const lights = [
  {
    sky: ['#bfe0ff', '#eef7ff'], sun: '#fff3c4', hills: ['#a9d8b8', '#7fc49a'],
    walls: ['#ffffff', '#ffe9d6', '#dfe9ff'], roofs: ['#3772ec', '#ff7e00', '#12a5b5'],
  },
  {
    sky: ['#ffd9b8', '#fff1e0'], sun: '#ff9d5c', hills: ['#e3b4a0', '#c98d84'],
    walls: ['#fff8f0', '#ffe3d0', '#f6d5e0'], roofs: ['#c8553d', '#7a5af0', '#3d6cb9'],
  },
  {
    sky: ['#27345f', '#5a6ba8'], sun: '#f7f3dc', hills: ['#3a4a7d', '#2c3966'],
    walls: ['#8494c9', '#9aa8d8', '#6f80b8'], roofs: ['#f5b942', '#e9785c', '#7fc8c2'],
  },
]

/**
 * The walls reach down to 170, the picture's lower edge, and the street later covers them from 150
 * on. A house 54 tall has its top at 96 and three rows of windows, at 104, 121 and 138.
 */
function house(x: number, { walls, roofs }: typeof lights[number]) {
  const [wide, tall] = [randomInt(34, 52), randomInt(34, 74)]
  const top = 150 - tall
  const windows = Array.from({ length: Math.floor(tall / 18) }, (_, row) => [0.2, 0.6].map(share =>
    `<rect x="${x + wide * share}" y="${top + 8 + row * 17}" width="${wide * 0.2}" height="9" rx="1" fill="#ffe08a"/>`).join('')).join('')
  return `<rect x="${x}" y="${top}" width="${wide}" height="${tall + 20}" fill="${pick(walls)}"/>${windows}`
    + `<path d="M${x - 4} ${top}l${wide / 2 + 4}-${wide * 0.42} ${wide / 2 + 4} ${wide * 0.42}z" fill="${pick(roofs)}"/>`
}

const tree = (x: number) => `<path d="M${x} 156v-16" stroke="#8a6a4f" stroke-width="3"/><circle cx="${x}" cy="${randomInt(126, 134)}" r="${randomInt(9, 14)}" fill="#4fae7b"/>`

/** A street of the neighbourhood, another one each time. */
function street() {
  // One light serves the whole street, so that sky, sun, hills and houses match.
  const light = pick(lights)
  // The last house starts at 245 at most, so that with a width of 51 and a roof 4 wider on each
  // side it just ends at 300.
  const places = [12, 68, 124, 180, 236].map(x => x + randomInt(10))
  return `<linearGradient id="sky" x2="0" y2="1"><stop stop-color="${light.sky[0]}"/><stop offset="1" stop-color="${light.sky[1]}"/></linearGradient>`
    + `<rect width="${width}" height="${height}" fill="url(#sky)"/><circle cx="${randomInt(30, 270)}" cy="${randomInt(24, 44)}" r="15" fill="${light.sun}"/>`
    + `<path d="M0 ${randomInt(90, 115)}Q80 ${randomInt(50, 90)} 160 110T300 ${randomInt(80, 110)}V170H0z" fill="${light.hills[0]}"/>`
    + places.map(x => house(x, light)).join('') + `<path d="M0 150h300v20H0z" fill="${light.hills[1]}"/>` + places.map(x => tree(x - 8)).join('')
}

// 42 square, with a knob above and at the right and a dent at the left.
const shape = 'M0 0h15a7 7 0 1 1 12 0h15v15a7 7 0 1 1 0 12v15H0V27a7 7 0 1 0 0-12z'

const svg = (box: string, content: string) =>
  `data:image/svg+xml,${encodeURIComponent(`<svg xmlns="http://www.w3.org/2000/svg" viewBox="${box}">${content}</svg>`)}`

function puzzle() {
  // Gives 74 to 245: the hole stays clear of a piece lying at the left edge, and all 54 units of
  // the piece fit into the picture.
  const left = randomInt(pieceWidth + 20, width - pieceWidth)
  const at = `d="${shape}" transform="translate(${left + 1} ${randomInt(16, height - 50)})"`
  // Drawn once and used in both pictures. A second call would give another street, and the piece
  // would not match its hole.
  const picture = street()
  return {
    left,
    picture: svg(`0 0 ${width} ${height}`, `${picture}<path ${at} fill="#1b2440" fill-opacity=".55" stroke="#fff" stroke-opacity=".8"/>`),
    piece: svg(`${left} 0 ${pieceWidth} ${height}`, `<clipPath id="cut"><path ${at}/></clipPath><g clip-path="url(#cut)">${picture}</g><path ${at} fill="none" stroke="#fff" stroke-width="1.6"/>`),
  }
}

// A Map keeps the order of insertion, so the last value is the newest captcha. Without one, `left`
// is undefined.
control('captcha', { title: '查看滑块校验的答案' }, ({ world }) => ({ left: [...captchas(world).values()].at(-1)?.left, width }))

/** Plays the platform's script: what a mini program would hear stands among what the page has sent. */
const miniProgramScript = `window.wx = { miniProgram: {
  navigateBack: step => standins.sent.push({ kind: 'miniProgramBack', ...step }),
  postMessage: ({ data }) => standins.sent.push({ kind: 'miniProgramMessage', data }),
} }`

export default {
  'GET /samples/mini-program.js': () => new Answer(miniProgramScript, { headers: { 'content-type': 'text/javascript' } }),

  'POST /riru-dare/o2o/captcha/getCaptcha'({ world }) {
    const id = randomUUID()
    const { left, ...pictures } = puzzle()
    captchas(world).set(id, { left, passed: false })
    return ok({ id, ...pictures, width, height, pieceWidth })
  },

  'POST /riru-dare/o2o/captcha/captchaCheck'({ world, text, number }) {
    const id = text('id')
    const captcha = captchas(world).get(id)
    // An unknown id, a captcha that has already passed and a wrong place get the same refusal.
    // Checking a passed one again thus also removes its entry.
    if (!captcha || captcha.passed || Math.abs(number('left') - captcha.left) > tolerance) {
      captchas(world).delete(id) // one try each, or trying every place would do
      return refuse('校验未通过')
    }
    captcha.passed = true
    return { ...ok(), id }
  },
} satisfies Handlers
