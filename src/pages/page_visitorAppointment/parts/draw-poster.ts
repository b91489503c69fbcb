import { getImgUrl } from '@/utils/common'

const WIDTH = 375

/** By the pass's style, in units of a poster 375 wide. */
const layouts = new Map([
  ['1', { background: '/images/visitor/poster_bg.png', height: 575, left: 97.5, top: 80, side: 180 }],
  ['0', { background: '/images/visitor/share_bg.png', height: 667, left: 240, top: 390, side: 90 }],
])

/** By way of a file: a canvas gives nothing back once a picture of another host has been drawn straight into it. */
export async function download(address: string) {
  const reply = await fetch(address)
  if (reply.status !== 200) throw new Error(`HTTP ${reply.status}`)
  const picture = new Image()
  picture.src = URL.createObjectURL(await reply.blob())
  try {
    await picture.decode()
    return picture
  } finally {
    URL.revokeObjectURL(picture.src)
  }
}

/** The pass on its background, as a `data:` address. Rejects where either is missing: a poster without a code helps nobody. */
export async function drawPoster(style: string, passPicture: string) {
  const layout = layouts.get(style)
  if (!layout || !passPicture) throw new Error('Nothing to draw')
  const { height, left, top, side } = layout
  const [background, code] = await Promise.all([download(getImgUrl() + layout.background), download(passPicture)])

  const canvas = document.createElement('canvas')
  canvas.width = Math.round(WIDTH * devicePixelRatio)
  canvas.height = Math.round(height * devicePixelRatio)
  const pen = canvas.getContext('2d')!
  pen.scale(devicePixelRatio, devicePixelRatio)
  pen.fillStyle = '#fff'
  pen.fillRect(0, 0, WIDTH, height)
  pen.drawImage(background, 0, 0, WIDTH, height)
  pen.drawImage(code, left, top, side, side)
  return canvas.toDataURL('image/png')
}
