export const MAX_LENGTH = 150

/** What the form holds beside its photos. */
export interface Evaluation {
  text: string
  callBack: boolean
  name: string
  phone: string
}

/** How a record names the channel that the link came by. */
export const channelOf = (name?: string) => (name === 'miniProgram' ? '1' : name === 'custApp' ? '2' : '')

export const allowedText = (typed: string) => typed.replace(/[^\u4e00-\u9fa5\da-zA-Z\s|,.?!，。？！…—&$=()*+/{}[\]]/g, '')

/** What keeps an evaluation from being sent, in the words to say; empty when it is ready. */
export function faultOf({ text, callBack, name, phone }: Evaluation, photoCount: number) {
  if (!text && !photoCount) return '请输入评价或上传照片'
  if (!callBack) return ''
  if (!name) return '请输入姓名'
  if (!phone) return '请输入手机号'
  return phone.length === 11 ? '' : '请输入正确的手机号'
}
