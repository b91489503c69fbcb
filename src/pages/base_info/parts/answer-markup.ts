import { jsonValue } from '@/utils/text/packed'

/** The markup of an answer. The server keeps it as JSON text, older ones as they were typed; "" where there is none. */
export function answerMarkup(stored = '') {
  const value = jsonValue(stored)
  const markup = value === undefined ? stored : value ?? ''
  if (typeof markup !== 'string') return stored
  return markup === 'null' ? '' : markup
}
