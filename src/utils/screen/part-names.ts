import type { Directive } from 'vue'

/** The kit leaves the parts of its steppers and stars without names. `v-part-names` gives them, in the order of the parts. */
export const vPartNames: Directive<HTMLElement, string[]> = (control, { value: names }) => {
  control.querySelectorAll('button, input, [role=radio]').forEach((part, at) => part.setAttribute('aria-label', names[at]))
}
