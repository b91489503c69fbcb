import { navigateBack } from '@/shell/navigation'
import { usePage } from '@/shell/page'

/** Tells the page that opened this picker what was chosen, and returns to it. */
export function useChoice() {
  const { answer } = usePage()
  return (id: string | number | undefined, name: string | undefined) => {
    answer('callBack', { id, name })
    navigateBack()
  }
}
