export const withoutBlanks = (phone = '') => phone.replace(/\s/g, '')

const bare = (phone?: string) => withoutBlanks(phone).replace('+', '')

/** A missing number proves nothing: it matches none, not even another missing one. */
export const samePhone = (one?: string, other?: string) => bare(one) !== '' && bare(one) === bare(other)

/** What may stand in the phone field, also half-way through typing: "+86-138". */
export const fitsPhoneField = (text: string) => /^[+-]?\d*(?:[+-]\d*)?$/.test(text)
