/** A text as a QR code: the address of a PNG, which an `img`, a poster's canvas and the album all take. */
export async function qrPicture(text: string) {
  const { toDataURL } = await import('qrcode')
  return toDataURL(text, { margin: 2, scale: 12 })
}
