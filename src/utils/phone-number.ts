export const areaCodes = { '+86': '中国大陆', '+852': '香港', '+853': '澳门' }

/** Whether a typed number can be one of that area. Only the mainland's have a form that we know. */
export const isPhoneNumber = (phone: string, areaCode: string) => areaCode !== '+86' || /^1[3-9]\d{9}$/.test(phone)
