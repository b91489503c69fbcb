import { inApp, takeBackKey } from '@/shell/holder'
import { onBackPress, onEscape } from '@/shell/page'

/** The back key, an iPhone's swipe or Escape closes what is open above its page, not the page. */
export function closeOnBack(isOpen: () => boolean, close: () => unknown) {
  onBackPress(({ from }) => {
    if (from === 'navigateBack' || !isOpen()) return false
    close()
    return true
  })
  onEscape(() => isOpen() && close())
  if (inApp) takeBackKey(isOpen)
}
