import { usePage } from '@/shell/page'
import { reportCampaignTask } from '@/utils/campaign/task-report'

const PAUSE = 14000

/**
 * Returns the function that a campaign page's task starts: from then on the server hears of it every 14 seconds, until
 * another task takes its place or the page ends.
 */
export function useTaskReport() {
  const { later } = usePage()
  let stop = () => {}

  function report() {
    reportCampaignTask()
    stop = later(PAUSE, report)
  }

  return (taskCode: string | number) => {
    stop()
    if (taskCode) stop = later(PAUSE, report)
  }
}
