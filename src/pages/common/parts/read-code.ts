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

/** Looks for a code in a picture, scaled to at most this size. `thorough` takes longer and also looks sideways. */
function look(picture: CanvasImageSource, width: number, height: number, longestSide: number, thorough = false): Code | undefined {
  const scale = Math.min(1, longestSide / Math.max(width, height))
  canvas.width = Math.round(width * scale)
  canvas.height = Math.round(height * scale)
  canvas.getContext('2d', { willReadFrequently: true })!.drawImage(picture, 0, 0, canvas.width, canvas.height)
  const image = new BinaryBitmap(new HybridBinarizer(new HTMLCanvasElementLuminanceSource(canvas)))
  const hints = new Map<DecodeHintType, unknown>([[DecodeHintType.POSSIBLE_FORMATS, eans], [DecodeHintType.TRY_HARDER, thorough]])
  for (const reader of readers) {
    try {
      const found = reader.decode(image, hints)
      return { scanType: BarcodeFormat[found.getBarcodeFormat()], result: found.getText() }
    } catch { /* no code of this kind */ }
  }
}

export const readFrame = (video: HTMLVideoElement) => look(video, video.videoWidth, video.videoHeight, 800)

/** A photo may hold a small code, or a large one that only reads well from afar. Rejects what is no picture. */
export async function readPicture(file: Blob) {
  const picture = await createImageBitmap(file)
  try {
    for (const side of [1000, 2000, 500]) {
      const code = look(picture, picture.width, picture.height, side, true)
      if (code) return code
    }
    throw new Error('The picture holds no code')
  } finally {
    picture.close()
  }
}
