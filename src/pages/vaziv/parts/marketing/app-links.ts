// How each shopping app wants to be asked for one of its web pages.

export function jdLink(url: string) {
  const params = { category: 'jump', des: 'm', sourceValue: 'babel-act', sourceType: 'babel', url, M_sourceFrom: 'h5auto', msf_type: 'auto' }
  return encodeURI(`openApp.jdMobile://virtual?params=${JSON.stringify(params)}`)
}

export const taobaoLink = (url: string) => encodeURI(url.replace(/^https?:/i, 'taobao:'))
