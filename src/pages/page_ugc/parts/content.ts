import type { Texts } from '@/api/replies'
import { useStore } from '@/store'
import { stringWithMap } from '@/utils/tool'

// Small rules that all pages of the community apply to its records.

export const postTypes = { text: '1', pictures: '2', video: '3', vote: '4' } as const

/** The `statusCode` of a vote that has ended. */
export const CLOSED_VOTE = '6'

/** Rounded in whole numbers: `toFixed` would take 1.15 down. */
export function formatCount(count: string | number = 0) {
  const number = Number(count) || 0
  return number > 10_000 ? `${(Math.round(number / 1000) / 10).toFixed(1)}万` : String(number)
}

/** The server keeps an emoji as a character reference of nine characters. Every other reference is what somebody typed. */
export const emojiDecode = (text: string | number = '') => String(text).replace(/&#(\d{6}|x[\da-fA-F]{5});/g, (reference, digits: string) => {
  const point = Number(`0${digits}`)
  return point >= 0x10000 ? String.fromCodePoint(point) : reference
})

export const topicLabel = (name: string | number = '') => (!name || String(name).includes('#') ? String(name) : `#${name}`)

/** The day of a date and time. */
export const dayOf = (createDate: string | number = '') => String(createDate).split(' ')[0]

/** A person's badge. For none the server may also write the text "null". */
export const badgeOf = (signImgV = '') => (signImgV === 'null' ? '' : signImgV)

/** What a person's badge stands for; nothing without a badge. */
export const identityOf = (person: Texts<'signImgV' | 'identityDescription'>) => (badgeOf(person.signImgV) && person.identityDescription) || ''

/** Whom personal lists are asked for. Somebody without an estate has no `contact`. */
export function personalPhone() {
  const { project, userInfo } = useStore()
  return project.contact || userInfo.phone
}

/** The query of a personal list. */
export const personalQuery = (more?: object) => stringWithMap({ userPhone: personalPhone(), ...more })

/** The name that goes with a comment or a reward. `userInfo` has it only once the profile was loaded. */
export function readerName() {
  const { project, userInfo } = useStore()
  return userInfo.cust_name || project.cust_name
}
