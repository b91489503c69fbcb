/**
 * Takes out of a field what `keep` drops, and what is typed beyond `most` characters; hands on the rest. The cursor stays; an
 * input method's unfinished word is left alone. In place of `maxlength`, which would cut a pasted text before it is cleaned.
 */
export function filterField(event: Event, keep: (typed: string) => string, take: (kept: string) => unknown, most = Infinity) {
  const field = event.target as HTMLInputElement | HTMLTextAreaElement
  const whole = keep(field.value)
  const cursor = keep(field.value.slice(0, field.selectionEnd ?? undefined)).length
  const behind = whole.slice(cursor)
  const kept = whole.slice(0, Math.min(cursor, Math.max(0, most - behind.length))) + behind
  if ((event as InputEvent).isComposing || kept === field.value) return
  field.value = kept
  field.setSelectionRange(kept.length - behind.length, kept.length - behind.length)
  take(kept)
}
