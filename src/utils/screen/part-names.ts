import type { Directive } from 'vue'

/**
 * The kit leaves the parts of its steppers and stars without names. `v-part-names` gives them, in the order of the parts.
 * A number that is never typed is no stop for Tab: it drops the focus at once.
 */
export const vPartNames: Directive<HTMLElement, string[]> = (control, { value: names }) => {
  control.querySelectorAll<HTMLElement>('button, input, [role=radio]').forEach((part, at) => {
    part.setAttribute('aria-label', names[at])
    if (part.matches('input[readonly]')) part.tabIndex = -1
  })
}
