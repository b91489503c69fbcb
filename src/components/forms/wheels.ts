import { type ObjectDirective, shallowRef } from 'vue'
import { savesData } from '@/shell/device'
import { onReady, usePage } from '@/shell/page'

// The kit's wheels. Only a tap needs them, so no page waits for their code.

export const kit = shallowRef<typeof import('./kit-wheels').default>()

export const loadKit = async () => (kit.value ??= (await import('./kit-wheels')).default)

/** The page's own requests come first. */
const PAGE_FIRST = 1000

/** For whatever opens wheels, in a `wheel-box`: their code follows the page, and is there before most taps. */
export function useWheels() {
  const { later } = usePage()
  onReady(() => void later(PAGE_FIRST, () => savesData() || loadKit().catch(() => {})))
}

const CHOSEN = 'van-picker-column__item--selected'

/** Tab stops once at each wheel, at what is chosen there: not at every one of its options. */
function markStops(picker: HTMLElement) {
  for (const wheel of picker.querySelectorAll('ul')) wheel.role = 'group' // a list may not hold buttons
  for (const option of picker.querySelectorAll('li')) {
    const chosen = option.classList.contains(CHOSEN)
    option.tabIndex = chosen ? 0 : -1
    option.ariaPressed = String(chosen)
  }
}

function turn(event: KeyboardEvent) {
  const option = (event.target as Element).closest('li')
  if (!option) return
  const { previousElementSibling: above, nextElementSibling: below } = option
  const aims = new Map([['ArrowUp', above], ['ArrowDown', below], ['Enter', option], [' ', option]])
  if (!aims.has(event.key)) return
  event.preventDefault()
  const aim = aims.get(event.key) as HTMLElement | null
  aim?.click()
  aim?.focus({ preventScroll: true })
}

/** On the kit's picker: its wheels turn with the arrow keys too. */
export const vWheels: ObjectDirective<HTMLElement> = {
  mounted(picker) {
    markStops(picker)
    picker.addEventListener('keydown', turn)
  },
  updated: markStops,
}
