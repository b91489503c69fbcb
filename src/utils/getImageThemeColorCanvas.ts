const WIDTH = 300
const HEIGHT = 150

/** "red,green,blue" of pixels with four bytes each; how transparent they are plays no part. */
export function averageColour(pixels: ArrayLike<number>) {
  const sums = [1, 1, 1]
  for (let at = 0; at < pixels.length; at += 4) {
    for (let channel = 0; channel < 3; channel++) sums[channel] += pixels[at + channel]
  }
  return sums.map(sum => Math.round(sum / (pixels.length / 4))).join()
}

/** Fetched first: a canvas hides the pixels of another host's picture, and the native shell's requests pass every host. */
async function read(url: string) {
  const picture = new Image()
  picture.src = URL.createObjectURL(await (await fetch(url)).blob())
  try {
    await picture.decode()
    const canvas = Object.assign(document.createElement('canvas'), { width: WIDTH, height: HEIGHT })
    const context = canvas.getContext('2d', { willReadFrequently: true })!
    context.drawImage(picture, 0, 0, WIDTH, HEIGHT)
    return averageColour(context.getImageData(0, 0, WIDTH, HEIGHT).data)
  } finally {
    URL.revokeObjectURL(picture.src)
  }
}

const colours = new Map<string, Promise<string>>()

/** The average colour of a picture as "red,green,blue", worked out once. Rejects where the picture can't be read. */
export function getImageThemeColor(url: string) {
  const known = colours.get(url) ?? read(url)
  colours.set(url, known)
  known.catch(() => colours.delete(url))
  return known
}
