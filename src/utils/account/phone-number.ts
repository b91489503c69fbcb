export const areaCodes = { '+86': '中国大陆', '+852': '香港', '+853': '澳门' }

/** Whether a typed number can be one of that area. Only the mainland's have a form that we know. */
export const isPhoneNumber = (phone: string, areaCode: string) => areaCode !== '+86' || /^1[3-9]\d{9}$/.test(phone)

/**
 * What a field keeps of a number as people paste it, "+86 138 0000 0001", perhaps with the invisible marks of a phone's contacts.
 * A landline keeps its dashes, and a number of Hong Kong or Macau its area code.
 */
export function plainNumber(typed: string) {
  const number = typed.replace(/[^\d+-]/g, '').replace(/^\+86-?/, '')
  return number.startsWith('1') ? number.replaceAll('-', '') : number
}

/** The same where only digits may stand. */
export const plainDigits = (typed: string) => plainNumber(typed).replace(/\D/g, '')

/** For somebody else's number, which no code confirms: only the ranges that the mainland's carriers have given out. */
export const isMobileNumber = (phone: string) => /^1([3589]\d|4[5-9]|6[124-7]|7[0-8])\d{8}$/.test(phone)
