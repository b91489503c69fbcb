import { events } from '@/shell/events'
import { navigateTo } from '@/shell/navigation'

export type DialogAnswer = 'confirm' | 'cancel' | 'mask'

let forget = () => {}

/**
 * Asks a question above the current page, which stays visible. "mask" is a tap beside the dialog; the back key answers
 * nothing. The answer follows the position: the right button is "confirm" whatever it says.
 */
export function confirm(question: { title?: string, content?: string, confirmText?: string, cancelText?: string }) {
  forget()
  return new Promise<DialogAnswer>(resolve => {
    forget = events.on<DialogAnswer>('kovo_common_dialog', answer => {
      forget()
      resolve(answer)
    })
    navigateTo('/components/pv-dialog/dialog', { type: 'confirm', ...question })
  })
}
