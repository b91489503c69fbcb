import { queryactivitytaskcompleteAPI } from '@/api/activity_topic_api'
import { usePage } from '@/shell/page'
import { useStore } from '@/store'

const PAUSE = 14000

/**
 * Returns the function that a campaign page's task starts: from then on the server hears of it every 14 seconds, until
 * another task takes its place or the page ends.
 */
export function useTaskReport() {
  const { later } = usePage()
  let stop = () => {}

  function report() {
    const { userInfo, taskCode } = useStore()
    queryactivitytaskcompleteAPI({ userId: userInfo.phone ?? '', taskCode }).catch(() => {})
    stop = later(PAUSE, report)
  }

  return (taskCode: string | number) => {
    stop()
    if (taskCode) stop = later(PAUSE, report)
  }
}
