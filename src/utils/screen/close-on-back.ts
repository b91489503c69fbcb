import { onBackPress } from '@/shell/page'

/** The back key, or an iPhone's swipe, closes what is open above its page, not the page. */
export const closeOnBack = (isOpen: () => boolean, close: () => unknown) => onBackPress(({ from }) => {
  if (from === 'navigateBack' || !isOpen()) return false
  close()
  return true
})
