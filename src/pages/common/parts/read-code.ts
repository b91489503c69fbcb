// Reader by reader: the library's own entry brings four times as much code along.
import { HTMLCanvasElementLuminanceSource } from '@zxing/library/es2015/browser/HTMLCanvasElementLuminanceSource'
import BarcodeFormat from '@zxing/library/es2015/core/BarcodeFormat'
import BinaryBitmap from '@zxing/library/es2015/core/BinaryBitmap'
import HybridBinarizer from '@zxing/library/es2015/core/common/HybridBinarizer'
import DecodeHintType from '@zxing/library/es2015/core/DecodeHintType'
import MultiFormatUPCEANReader from '@zxing/library/es2015/core/oned/MultiFormatUPCEANReader'
import QRCodeReader from '@zxing/library/es2015/core/qrcode/QRCodeReader'

export interface Code {
  /** "QR_CODE", "EAN_13" or "EAN_8". */
  scanType: string
  result: string
}

const eans = [BarcodeFormat.EAN_13, BarcodeFormat.EAN_8]
const readers = [new QRCodeReader(), new MultiFormatUPCEANReader(new Map([[DecodeHintType.POSSIBLE_FORMATS, eans]]))]

const canvas = document.createElement('canvas')

interface Manner {
  /** The picture is scaled to at most this. */
  longestSide: number
  /** The reader misses a few flawless QR codes, two or three in a hundred, that it reads when they stand on their heads. */
  upsideDown: boolean
  /** Takes longer and also looks sideways. */
  thorough?: boolean
}

function look(picture: CanvasImageSource, width: number, height: number, { longestSide, upsideDown, thorough = false }: Manner): Code | undefined {
  const scale = Math.min(1, longestSide / Math.max(width, height))
  canvas.width = Math.round(width * scale)
  canvas.height = Math.round(height * scale)
  const context = canvas.getContext('2d', { willReadFrequently: true })!
  if (upsideDown) context.setTransform(-1, 0, 0, -1, canvas.width, canvas.height)
  context.drawImage(picture, 0, 0, canvas.width, canvas.height)
  const image = new BinaryBitmap(new HybridBinarizer(new HTMLCanvasElementLuminanceSource(canvas)))
  const hints = new Map<DecodeHintType, unknown>([[DecodeHintType.POSSIBLE_FORMATS, eans], [DecodeHintType.TRY_HARDER, thorough]])
  for (const reader of readers) {
    try {
      const found = reader.decode(image, hints)
      return { scanType: BarcodeFormat[found.getBarcodeFormat()], result: found.getText() }
    } catch { /* no code of this kind */ }
  }
}

let frames = 0

export const readFrame = (video: HTMLVideoElement) =>
  look(video, video.videoWidth, video.videoHeight, { longestSide: 800, upsideDown: frames++ % 2 === 1 })

/** A photo may hold a small code, or a large one that only reads well from afar. Rejects what is no picture. */
export async function readPicture(file: Blob) {
  const picture = await createImageBitmap(file)
  try {
    for (const longestSide of [1000, 2000, 500]) {
      for (const upsideDown of [false, true]) {
        const code = look(picture, picture.width, picture.height, { longestSide, upsideDown, thorough: true })
        if (code) return code
      }
    }
    throw new Error('The picture holds no code')
  } finally {
    picture.close()
  }
}
