import { onBackPress } from '@/shell/page'

/** The back key closes what is open above its page, not the page. */
export const closeOnBack = (isOpen: () => boolean, close: () => unknown) => onBackPress(({ from }) => {
  if (from !== 'backbutton' || !isOpen()) return false
  close()
  return true
})
