// Where a picture lies under the crop frame. Lengths are pixels of the cover, counted from the frame's top left corner,
// so nothing here depends on the size of the screen.

export interface Size { width: number, height: number }
export interface Rect extends Size { left: number, top: number }
export interface Point { x: number, y: number }

/** What the cover page answers. */
export interface Cover { path: string, cropperHeight: number }

export const SQUARE: Size = { width: 375, height: 375 }
export const TALL: Size = { width: 375, height: 475 }

const MOST_ZOOM = 5

const clamp = (value: number, least: number, most: number) => Math.min(most, Math.max(least, value))
const coveringScale = (picture: Size, frame: Size) => Math.max(frame.width / picture.width, frame.height / picture.height)

/** The picture just large enough to fill the frame, in its middle. */
export function covering(picture: Size, frame: Size): Rect {
  const scale = coveringScale(picture, frame)
  const [width, height] = [picture.width * scale, picture.height * scale]
  return { left: (frame.width - width) / 2, top: (frame.height - height) / 2, width, height }
}

const middle = ([one, other = one]: Point[]) => ({ x: (one.x + other.x) / 2, y: (one.y + other.y) / 2 })
const spread = ([one, other = one]: Point[]) => Math.hypot(one.x - other.x, one.y - other.y)

/** The picture after fingers have moved: one drags it, two also scale it about their middle. It always fills the frame. */
export function moved(picture: Rect, frame: Size, from: Point[], to: Point[]): Rect {
  const least = coveringScale(picture, frame)
  const scale = clamp(spread(from) ? spread(to) / spread(from) : 1, least, least * MOST_ZOOM)
  const [width, height] = [picture.width * scale, picture.height * scale]
  const [before, after] = [middle(from), middle(to)]
  return {
    left: clamp(after.x - (before.x - picture.left) * scale, frame.width - width, 0),
    top: clamp(after.y - (before.y - picture.top) * scale, frame.height - height, 0),
    width,
    height,
  }
}

/**
 * What the frame shows, as a file. The picture is fetched first: a canvas doesn't export that of another host. Anew, because a storage may send
 * its CORS header only to a request with an origin, and the copy on show was asked for without one.
 */
export async function cut(address: string, { left, top, width, height }: Rect, frame: Size) {
  const picture = new Image()
  picture.src = URL.createObjectURL(await (await fetch(address, { cache: 'reload' })).blob())
  await picture.decode().finally(() => URL.revokeObjectURL(picture.src))

  const canvas = Object.assign(document.createElement('canvas'), frame)
  canvas.getContext('2d')!.drawImage(picture, left, top, width, height)
  const blob = await new Promise<Blob | null>(resolve => canvas.toBlob(resolve))
  if (!blob) throw new Error('The cover could not be encoded')
  return new File([blob], 'cover.png', { type: blob.type })
}
