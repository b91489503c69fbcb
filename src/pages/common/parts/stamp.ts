/** The stamp is measured in thirds of the photo's pixels. */
const UNIT = 3

/** What the camera sees now, with plate, time and address in its lower left corner, as a `data:` address. */
export function stampedPhoto(camera: HTMLVideoElement, [plate, time, address]: [string, string, string]) {
  const width = camera.videoWidth / UNIT
  const height = camera.videoHeight / UNIT
  const canvas = document.createElement('canvas')
  canvas.width = camera.videoWidth
  canvas.height = camera.videoHeight / 3.01 * UNIT
  const pen = canvas.getContext('2d')!
  pen.scale(UNIT, UNIT)
  pen.drawImage(camera, 0, 0, width, height)

  pen.fillStyle = '#fff'
  pen.shadowColor = '#000' // a road may be as white as the letters
  pen.shadowBlur = 6
  const lineHeight = Math.max(height * 0.04, 12) // or a small camera's lines would run into each other
  for (const [text, size, above] of [[plate, 12, 2], [time, 10, 1], [address, 10, 0]] as const) {
    pen.font = `${size}px sans-serif`
    pen.fillText(text, width * 0.03, height * 0.98 - above * lineHeight, width * 0.94)
  }
  return canvas.toDataURL('image/jpeg', 0.9)
}
