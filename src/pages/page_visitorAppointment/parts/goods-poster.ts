/*
 * Paints a product's picture, name, two prices and code onto a canvas that the caller supplies, in
 * units of a poster 375 wide and 673 high. Both pictures are fetched before the canvas is touched,
 * so a failed download leaves it as it was. What stands below the name moves with the name's last
 * line.
 */
import { breakLines } from './break-lines'
import { download } from './draw-poster'

export type Goods = Record<'headImgs' | 'goodsName' | 'goodsPrice' | 'priceShop' | 'recommendCodeGoods', string>

const WIDTH = 375
const HEIGHT = 673
const SHARPNESS = 2

/** Draws the poster and gives it as a `data:` address. Rejects where one of its pictures can't be had. */
export async function drawGoodsPoster(canvas: HTMLCanvasElement, { headImgs, goodsName, goodsPrice, priceShop, recommendCodeGoods }: Goods) {
  const [picture, code] = await Promise.all([download(headImgs), download(recommendCodeGoods)])
  canvas.width = WIDTH * SHARPNESS
  canvas.height = HEIGHT * SHARPNESS
  const pen = canvas.getContext('2d')!
  // Has to follow the sizing, since setting a canvas's width or height resets its scale.
  pen.scale(SHARPNESS, SHARPNESS)

  function fill(color: string, ...box: [x: number, y: number, width: number, height: number]) {
    pen.fillStyle = color
    pen.fillRect(...box)
  }

  function write(text: string, size: number, color: string, x: number, y: number) {
    pen.font = `${size}px sans-serif`
    pen.fillStyle = color
    pen.fillText(text, x, y, WIDTH - 17 - x)
  }

  fill('#fff', 0, 0, WIDTH, HEIGHT)
  pen.drawImage(picture, 0, 0, WIDTH, WIDTH)

  // 341 is the width less 17 on either side. Lines after the second aren't drawn.
  const [first = '', second] = breakLines(goodsName, 341)
  write(first, 21, '#333', 17, 408)
  if (second) write(second.trimStart(), 21, '#333', 17, 436)
  const y = second ? 436 : 408

  // Allows 13 a sign, half the type's size: after a price of 4 signs the next one starts at 38 +
  // 52 = 90.
  const x = 38 + 13 * goodsPrice.length
  write(goodsPrice, 26, 'red', 17, y + 47)
  write(priceShop, 18, '#999', x, y + 45)
  fill('#999', x - 1, y + 37.5, 6 + 9 * priceShop.length, 1)
  fill('#eee', 17, y + 69.5, 341, 1)
  write('长按识别二维码访问', 19, '#333', 17, y + 136)
  pen.drawImage(code, 238, y + 88, 120, 120)
  return canvas.toDataURL('image/png')
}
