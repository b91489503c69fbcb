/*
 * Describes each kind of block twice at once: as checks that run on a stored record, and as the
 * types derived from those checks. `isDrawable` runs the checks of a kind before its component
 * sees the record; after that the style helpers read the values without testing them again. The
 * checks are shallow, so they vouch for the outer form of a value and not for what lies deeper.
 */
import type { Texts, Values } from '@/api/replies'

// The records that the page designer writes. Each key is declared once, as a check: it gives the block's component its
// type, and keeps a block that lacks the key off the page. The odd spellings are the designer's.

type Check<Shape> = (key: unknown) => key is Shape
export type Keys = Record<string, Check<unknown>>
/**
 * Turns a table of checks into the record's type: a key checked by `colours(1)` becomes `Colours`,
 * and one that is no check becomes `never`.
 */
type Checked<Declared> = { [Key in keyof Declared]: Declared[Key] extends Check<infer Shape> ? Shape : never }

export interface Colours {
  color: Texts<'item'>[]
}

/**
 * Tests only that there is an object; `Shape` is the caller's word for its content. An empty
 * object passes as a number, and `numberOf` then reads it as 0.
 */
const holding = <Shape>() => (key: unknown): key is Shape => typeof key === 'object' && key !== null
/**
 * `Object(key)` turns null or undefined into an empty object, so a missing key fails the check
 * instead of throwing.
 */
const listOf = <Item>() => (key: unknown): key is { list: Item[] } => Array.isArray(Object(key).list)
/**
 * Counts the colours, since the style helpers index into the list. Without a list the comparison
 * is undefined >= count, which is false.
 */
const colours = (count: number) => (key: unknown): key is Colours => Object(key).color?.length >= count

const number = holding<Values<'val'>>()
const text = holding<Texts<'val'>>()
const choice = holding<{ tabVal?: number }>()
const picture = holding<Texts<'url'>>()
const colour = colours(1)
/**
 * Two are needed because `gradientOf` reads a top and a bottom colour.
 */
const gradient = colours(2)

/** What a block hands to the page with `detail`. Without a `linkSource` the path is a route of the app. */
export interface Link extends Texts<'path' | 'pageTatile'>, Values<'linkSource'> {}

export interface LinkConfig extends Texts<'value' | 'pageTitle'>, Values<'linkSource'> {}

export interface Linked extends Texts<'link' | 'pageTitle'>, Values<'linkSource'> {}

/**
 * `value` wins over `link`, which steps in only where `value` is undefined; an empty `value` stays
 * empty. For example, { link: '/a', pageTitle: 'A' } gives the path '/a' with the title 'A'.
 */
export const linkOf = ({ link, value = link, linkSource, pageTitle }: LinkConfig & Linked = {}): Link =>
  ({ path: value, linkSource, pageTatile: pageTitle })

export interface NewsItem {
  chiild?: [text?: Texts<'val'>, link?: Texts<'val' | 'linkTitle'> & Values<'type'>]
}

export interface LinkedPicture extends Texts<'img'> {
  info?: [label?: Texts<'value'>, link?: LinkConfig]
}

/**
 * The key here is `linkSoure`, which `linkOf` doesn't read: whoever makes a link of such a picture
 * has to carry it over.
 */
export interface CubePicture extends Texts<'image' | 'link' | 'pageTitle'>, Values<'linkSoure'> {}

export interface Product extends Linked, Texts<'img' | 'name' | 'unitName'>, Values<'price' | 'underlinedPrice' | 'soldQuantity'>,
  Partial<Record<'firstTag' | 'secondTag' | 'thirdTag', Texts<'img'>[]>> {}

export interface CouponEntry {
  /** Amounts are in fen; `status` 1 is claimed. */
  itemContent?: Texts<'sourceName'> & Values<'couponId' | 'couponSource' | 'status' | 'couponAmount' | 'couponThreshold'>
}

const box = { bgColor: gradient, bgStyle: number, mbConfig: number, lrConfig: number, upConfig: number, downConfig: number }

const products = {
  ...box, itemStyle: choice, gridGap: number, contentStyle: number,
  tagShow: choice, titleShow: choice, priceShow: choice, oldPriceShow: choice, soldShow: choice,
  titleColor: colour, priceColor: colour, underlineColor: colour, soldColor: colour,
}

/**
 * A key added here is demanded of each stored record of that kind, and a record without it is no
 * longer drawn. `satisfies` checks the table but keeps its exact names; a plain type annotation
 * would widen `BlockName` to string and lose the shapes. The footer doesn't spread `box`: it lacks
 * the margin and padding keys that `boxStyle` needs.
 */
export const blockKeys = {
  news: { ...box, listConfig: listOf<NewsItem>(), logoConfig: picture, directionConfig: choice, textPosition: choice, textColor: colour },
  menus: {
    ...box, menus: listOf<LinkedPicture & { status?: unknown }>(), isMany: choice, gridColumns: number, gridRows: number,
    navHigh: number, interval: number, duration: number, contentStyle: number, titleColor: colour, docConfig: choice, dotColor: colour,
  },
  swiperBg: { ...box, swiperConfig: listOf<LinkedPicture>(), docConfig: choice, txtStyle: choice, docColor: colour, contentStyle: number },
  pictureCube: { ...box, picStyle: holding<{ picList?: CubePicture[] }>(), tabConfig: choice },
  homeTab: { ...products, navList: listOf<{ val?: string, list?: Product[] }>(), checkColor: colour, fontColor: colour, tabBgColor: colour },
  goodList: { ...products, tempArr: listOf<Product>() },
  homeCoupon: {
    ...box, listConfig: listOf<CouponEntry>(), tabConfig: choice, numConfig: number, contentConfig: number,
    logoConfig: picture, titleConfig: text, titleColor: colour, moreColor: colour,
  },
  guide: { ...box, lineStyle: choice, lineColor: colour },
  richTextEditor: { ...box, description: text },
  blankPage: { ...box, heightConfig: number },
  titles: { ...box, titleConfig: text, linkConfig: holding<LinkConfig>() },
  footer: {
    menuList: listOf<Linked & Texts<'name' | 'checked' | 'unchecked'>>(),
    fontColor: colour, checkColor: colour, bgColor: gradient, bgStyle: number, lrConfig: number,
  },
} satisfies Record<string, Keys>

export type BlockName = keyof typeof blockKeys
export type Block<Name extends BlockName> = Checked<typeof blockKeys[Name]>
export type Box = Checked<typeof box>
export type ProductLook = Checked<typeof products>
