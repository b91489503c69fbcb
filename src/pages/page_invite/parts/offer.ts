import type { Address } from '@/shell/navigation'
import type { Query } from '@/shell/query'
import { getImgUrl } from '@/utils/common'

/** Where something stands on a landing page, in rpx from the page's top. It is centred unless it has a `left`. */
export type Box = [top: number, width: number, height: number, left?: number]

/** A picture, a line of text, or the text on the picture. A picture's path is the image server's, or begins with "static/". */
export interface Layer {
  at: Box
  picture?: string
  text?: string
  /** What the picture says, where that matters. */
  alt?: string
  /** It points at the download, and isn't drawn without one. */
  pointer?: boolean
}

/** What a shared link shows in a browser. */
export interface Offer {
  /** The link into the app. A page without one offers the download in its bar. */
  link?: (query: Query) => string
  /** A title bar above the app's. */
  title?: string
  /** The ground, also below the pictures. */
  colour: string
  /** In rpx. */
  height: number
  layers: Layer[]
  /** "下载APP" unless it has a text. One that is `drawn` is part of the picture below it, and only the link lies there. */
  download?: Layer & { drawn?: boolean }
  /** Views and taps on the download are counted. */
  tracked?: boolean
  /** The words of a second link into the app, at the foot. */
  footLink?: string
  /** Where somebody without the app goes on. */
  withoutApp?: Address
  /** The whole page is one card that opens the app, and its bar scrolls with it. */
  card?: boolean
}

export const pictureOf = (path: string) => (path.startsWith('static/') ? path : `${getImgUrl()}/images/${path}`)

const length = (rpx: number) => `calc(${rpx} * var(--rpx))`

export const placed = ([top, width, height, left = (750 - width) / 2]: Box) =>
  ({ position: 'absolute', top: length(top), left: length(left), width: length(width), height: length(height) } as const)
