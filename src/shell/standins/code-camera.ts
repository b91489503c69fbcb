import BarcodeFormat from '@zxing/library/es2015/core/BarcodeFormat'
import EncodeHintType from '@zxing/library/es2015/core/EncodeHintType'
import QRCodeWriter from '@zxing/library/es2015/core/qrcode/QRCodeWriter'

const SIZE = 600

/** A camera that is held over a QR code with this text. */
export function codeCamera(text: string) {
  const code = new QRCodeWriter().encode(text, BarcodeFormat.QR_CODE, SIZE, SIZE, new Map([[EncodeHintType.CHARACTER_SET, 'UTF-8']]))
  const canvas = document.createElement('canvas')
  canvas.width = canvas.height = SIZE
  const context = canvas.getContext('2d')!
  const stream = canvas.captureStream()

  function draw() {
    context.fillStyle = '#fff'
    context.fillRect(0, 0, SIZE, SIZE)
    context.fillStyle = '#000'
    for (let y = 0; y < SIZE; y++) for (let x = 0; x < SIZE; x++) if (code.get(x, y)) context.fillRect(x, y, 1, 1)
    // A canvas gives no picture unless it is drawn anew.
    if (stream.active) setTimeout(draw, 200)
  }
  draw()
  return stream
}
