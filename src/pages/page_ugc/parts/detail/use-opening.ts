import { onLoad, usePage } from '@/shell/page'
import { browse, isPreview } from '@/utils/links/shared-page'
import type { Detail } from './use-detail'

/**
 * Loads a page's content, then counts the view and loads the rest, whatever has become of the content. A preview asks for
 * the content alone. Returns the same for another try, which counts no second view.
 */
export function useOpening(detail: Detail, loadRest: () => unknown) {
  const page = usePage()
  let viewed = false

  async function open() {
    await detail.load()
    if (isPreview(page) || page.ended) return
    if (!viewed) browse(detail)
    viewed = true
    loadRest()
  }

  onLoad(() => detail.isNamed && open())
  return open
}
