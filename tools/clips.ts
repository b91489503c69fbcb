// Films the demo's two clips anew: `npx tsx tools/clips.ts`. Chromium draws and encodes them, and this file packs them as WebM.
import { writeFile } from 'node:fs/promises'
import { chromium } from '@playwright/test'
import { findChromium } from './chromium.ts'

const SECONDS = 8
const FRAMES_PER_SECOND = 15
const SAMPLE_RATE = 48_000

interface Clip {
  width: number
  height: number
  /** The picture when this share of the clip has run. */
  scene: (share: number) => string
}

/**
 * The curve repeats every 120 units, so taking the shift modulo 120 hides the jump. A shift of 130
 * gives an offset of -110, and one of 0 gives -120. The path is 600 wide, so even at -120 it
 * reaches x = 480, past the right edge of the 360-wide scene.
 */
const wave = (y: number, shift: number, fill: string) =>
  `<path transform="translate(${shift % 120 - 120} ${y})" fill="${fill}" d="M0 0q30-12 60 0${'t60 0'.repeat(9)}v300H0z"/>`

const clips: Record<string, Clip> = {
  sunrise: {
    width: 360,
    height: 640,
    // All three waves travel a multiple of 120 over the clip, so they stand at the end as they did
    // at the start. Keep that when changing a speed.
    scene: share => `<linearGradient id="sky" x2="0" y2="1"><stop stop-color="hsl(215 60% ${38 + share * 28}%)"/><stop offset="1" stop-color="#ffc98f"/></linearGradient>
      <path d="M0 0h360v380H0z" fill="url(#sky)"/>
      <g transform="translate(220 ${350 - share * 150})" fill="#ffe28a"><circle r="76" opacity=".25"/><circle r="46"/></g>
      ${wave(360, share * 120, '#4a9bd4')}${wave(400, 300 - share * 240, '#3483c2')}${wave(440, share * 360, '#2a6fae')}
      <path d="M0 470q180-30 360 30v140H0z" fill="#d9b98a"/><path d="m40 500 70-104 70 104z" fill="#ff7e42"/><path d="m88 500 22-62 22 62z" fill="#7c3a1d"/>`,
  },
  extinguisher: {
    width: 640,
    height: 360,
    // The share stays below 1, at most 119/120, so the flame shrinks without its scale reaching
    // zero, and the floor below picks a step from 0 to 3. Each step is lit for two seconds: a
    // share of 0.5 lights the third.
    scene: share => `<path d="M0 0h640v360H0z" fill="#e6f0ff"/><path d="M0 300h640v60H0z" fill="#c5d6f2"/>
      <g transform="translate(500 305) scale(${1.05 - share} ${1.05 - share + Math.sin(share * 90) / 30})">
        <path d="M0 0c-90 0-70-90-30-120 0 20 10 24 16 24-6-30 10-50 28-64C14-110 110 0 0 0z" fill="#ff7e00"/><path d="M0 0c-44 0-30-46 0-70C30-46 44 0 0 0z" fill="#ffd84d"/></g>
      ${[0, 1, 2, 3, 4].map(puff => (puff / 5 + share * 6) % 1).map(way => `<circle cx="${250 + way * 220}" cy="${190 + way * 70}" r="${8 + way * 30}" fill="#fff"/>`).join('')}
      <path d="M110 150h70m-35 20v-20q50 0 95 36" fill="none" stroke="#333" stroke-width="12" stroke-linecap="round"/>
      <rect x="108" y="166" width="74" height="144" rx="26" fill="#fc5051"/><path d="M108 220h74v44h-74z" fill="#fff"/>
      ${[...'提拔握压'].map((step, at) => `<text x="${188 + at * 72}" y="84" font-size="48" font-weight="700" font-family="sans-serif"
        fill="${at === Math.floor(share * 4) ? '#fc5051' : '#9db2d6'}">${step}</text>`).join('')}`,
  },
}

interface Chunk {
  track: 1 | 2
  ms: number
  key: boolean
  /**
   * Plain numbers, because the chunks cross from the page to Node as serialised data.
   */
  bytes: number[]
}

/** Runs in the browser. The sound is a soft chime each second. */
async function encode([frames, width, height, seconds, sampleRate]: readonly [string[], number, number, number, number]) {
  const chunks: Chunk[] = []
  // The position in this pair ties a track number to its encoder, and webm() relies on it: 1 is
  // the picture, 2 the sound.
  const [video, audio] = ([1, 2] as const).map(track => new (track === 1 ? VideoEncoder : AudioEncoder)({
    error: reportError,
    output(chunk: EncodedVideoChunk | EncodedAudioChunk) {
      const bytes = new Uint8Array(chunk.byteLength)
      chunk.copyTo(bytes)
      // Encoders count in microseconds, the container in milliseconds: the second frame, at
      // 66,666, becomes 67.
      chunks.push({ track, ms: Math.round(chunk.timestamp / 1000), key: chunk.type === 'key', bytes: [...bytes] })
    },
  })) as [VideoEncoder, AudioEncoder]

  video.configure({ codec: 'vp09.00.10.08', width, height, bitrate: 60_000, framerate: frames.length / seconds })
  const canvas = new OffscreenCanvas(width, height)
  for (const [at, svg] of frames.entries()) {
    const picture = Object.assign(new Image(), { src: `data:image/svg+xml,${encodeURIComponent(svg)}` })
    // An image that hasn't finished loading would draw nothing. The canvas is never cleared, so a
    // scene has to paint its whole area.
    await picture.decode()
    canvas.getContext('2d')!.drawImage(picture, 0, 0)
    const frame = new VideoFrame(canvas, { timestamp: at / frames.length * seconds * 1e6 })
    video.encode(frame)
    // The encoder holds its own reference to the frame; this one would keep its memory until
    // garbage collection.
    frame.close()
  }

  audio.configure({ codec: 'opus', sampleRate, numberOfChannels: 1, bitrate: 10_000 })
  // The whole second picks the note, its fraction the loudness. At 5.25 s that is the second note,
  // 440 Hz, at e^-1.5 or 22% of the peak. By the end of a second it has faded to 0.25%, so the
  // change of note makes no click.
  const data = Float32Array.from({ length: seconds * sampleRate }, (_, sample) => {
    const time = sample / sampleRate
    return Math.sin(2 * Math.PI * [392, 440, 523, 659][Math.floor(time) % 4] * time) * Math.exp(-6 * (time % 1)) / 12
  })
  audio.encode(new AudioData({ format: 'f32', sampleRate, numberOfChannels: 1, numberOfFrames: data.length, timestamp: 0, data }))
  // Encoders deliver late; without the flush the last chunks would be missing.
  await Promise.all([video.flush(), audio.flush()])
  // The two encoders deliver independently, and the cluster needs picture and sound interleaved by
  // time.
  return chunks.sort((one, other) => one.ms - other.ms)
}

const hex = (digits: string) => Buffer.from(digits, 'hex')
/**
 * Pads to a fixed width, high byte first: uint(67, 2) gives 00 43. The value has to fit the width,
 * as nothing is cut off.
 */
const uint = (value: number, bytes = 4) => hex(value.toString(16).padStart(bytes * 2, '0'))
/**
 * Matroska wants the high byte first, the reverse of the machine's order: 8000 becomes 45 fa 00
 * 00.
 */
const float = (value: number) => Buffer.from(new Float32Array([value]).buffer).reverse()

/** An element of Matroska: its id, its length, its content. */
function element(id: string, ...parts: (Buffer | string)[]) {
  const content = Buffer.concat(parts.map(part => Buffer.from(part)))
  // The leading 1 marks a length of four bytes, so five bytes of content give 10 00 00 05. Content
  // has to stay below 256 MB.
  return Buffer.concat([hex(id), uint(0x10000000 + content.length), content])
}

/** All in one cluster, with one cue at its start: enough for a player to seek in so short a clip. */
function webm({ width, height }: Clip, chunks: Chunk[]) {
  // One number serves as the track's number, its unique id and its type. That works because
  // Matroska's types are 1 for video and 2 for audio.
  const track = (number: number, codec: string, ...more: Buffer[]) =>
    element('ae', element('d7', uint(number)), element('73c5', uint(number)), element('83', uint(number)), element('86', codec), ...more)
  const head = Buffer.concat([
    element('1549a966', element('2ad7b1', uint(1e6)), element('4489', float(SECONDS * 1000))),
    element('1654ae6b',
      track(1, 'V_VP9', element('e0', element('b0', uint(width)), element('ba', uint(height)))),
      track(2, 'A_OPUS', element('63a2', 'OpusHead', hex('0101380180bb0000000000')), element('e1', element('b5', float(SAMPLE_RATE)), element('9f', uint(1))))),
  ])
  // The place is written in four bytes whatever its value, so cues(0) already has the final
  // length. The cluster's place, counted from the start of the segment's content, can thus be
  // known before the cues are built.
  const cues = (place: number) => element('1c53bb6b', element('bb', element('b3', uint(0)), element('b7', element('f7', uint(1)), element('f1', uint(place)))))
  // Times are signed 16-bit offsets from the cluster's start at 0, so one cluster holds at most
  // 32,767 ms. The second frame, if no key frame, starts with 81 00 43 00.
  const blocks = chunks.map(({ track, ms, key, bytes }) => element('a3', uint(0x80 + track, 1), uint(ms, 2), uint(key ? 0x80 : 0, 1), Buffer.from(bytes)))
  return Buffer.concat([
    element('1a45dfa3', element('4282', 'webm'), element('4287', uint(4)), element('4285', uint(2))),
    element('18538067', head, cues(head.length + cues(0).length), element('1f43b675', element('e7', uint(0)), ...blocks)),
  ])
}

/**
 * Without a path Playwright starts the browser it has downloaded itself.
 */
const browser = await chromium.launch({ executablePath: findChromium() })
const page = await browser.newPage()
await page.goto(new URL('../demo/clips/', import.meta.url).href) // a blank page has no encoders
for (const [name, clip] of Object.entries(clips)) {
  const { width, height, scene } = clip
  const frames = Array.from({ length: SECONDS * FRAMES_PER_SECOND }, (_, at) =>
    `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}">${scene(at / SECONDS / FRAMES_PER_SECOND)}</svg>`)
  // The function is sent to the page as text and can't see this module's constants, so all it
  // needs goes in as arguments.
  const chunks = await page.evaluate(encode, [frames, width, height, SECONDS, SAMPLE_RATE] as const)
  await writeFile(new URL(`../demo/clips/${name}.webm`, import.meta.url), webm(clip, chunks))
}
await browser.close()
