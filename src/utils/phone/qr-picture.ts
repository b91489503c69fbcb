/**
 * A text as a QR code: the address of a PNG, which an `img`, a poster's canvas and the album all take.
 * A `marked` one can still be read with a picture over its centre, and leaves the white margin to its frame.
 */
export async function qrPicture(text: string, marked = false) {
  const { toDataURL } = await import('qrcode')
  return toDataURL(text, marked ? { errorCorrectionLevel: 'H', margin: 0, scale: 12 } : { margin: 2, scale: 12 })
}
