/** The markup of an answer. The server keeps it as JSON text, older ones as they were typed; "" where there is none. */
export function answerMarkup(stored = '') {
  let markup: unknown = stored
  try {
    markup = JSON.parse(stored) ?? ''
  } catch {
    // It is the markup itself.
  }
  if (typeof markup !== 'string') return stored
  return markup === 'null' ? '' : markup
}
