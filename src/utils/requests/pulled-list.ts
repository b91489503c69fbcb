import type { Ref } from 'vue'
import { toast } from '@/shell/feedback'
import { onPullDownRefresh, onReachBottom, usePage } from '@/shell/page'

interface List {
  state: string
  more(): unknown
  restart(): Promise<unknown>
}

/** For a `paging-list` that is its page: pulling down brings its first page anew, and scrolling on at its end says so. */
export function usePulledList(list: Readonly<Ref<List | null>>, atEnd: string) {
  const page = usePage()
  onPullDownRefresh(async () => {
    await list.value?.restart()
    page.stopPullDownRefresh()
  })
  onReachBottom(() => (list.value?.state === 'end' ? toast(atEnd) : list.value?.more()))
}
