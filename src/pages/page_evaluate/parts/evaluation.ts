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

export const digits = (typed: string) => typed.replace(/\D/g, '')

/** Takes out of a field what `keep` drops, and hands on the rest. The cursor stays; an input method's unfinished word is left alone. */
export function filterField(event: Event, keep: (typed: string) => string, take: (kept: string) => unknown) {
  const field = event.target as HTMLInputElement | HTMLTextAreaElement
  const kept = keep(field.value)
  if ((event as InputEvent).isComposing || kept === field.value) return
  const cursor = keep(field.value.slice(0, field.selectionEnd ?? undefined)).length
  field.value = kept
  field.setSelectionRange(cursor, cursor)
  take(kept)
}

/** The first thing that keeps the form from being sent, if any. */
export function faultOf({ text, callBack, name, phone }: Evaluation, photoCount: number) {
  if (!text && !photoCount) return '请输入评价或上传照片'
  if (!callBack) return undefined
  if (!name) return '请输入姓名'
  if (!phone) return '请输入手机号'
  if (phone.length !== 11) return '请输入正确的手机号'
}
