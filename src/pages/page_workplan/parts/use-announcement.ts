import { toast } from '@/shell/feedback'
import { leavePage } from '@/shell/navigation'
import { usePage } from '@/shell/page'
import { confirm } from '@/utils/screen/dialog'

/** Tells that the server has taken a step; "确定" goes back. */
export function useAnnouncement() {
  const page = usePage()
  return async (title: string) => {
    if (!page.onTop.value || page.ended) toast(title)
    else if (await confirm({ title }) === 'confirm') leavePage(page)
  }
}
