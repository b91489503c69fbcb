import { queryactivitytaskcompleteAPI } from '@/api/activity_topic_api'
import { useStore } from '@/store'

/** Tells the server that a task is done. Nobody waits for it, and a lost report is nobody's concern. */
export function reportTaskDone(taskCode: string | number | undefined) {
  queryactivitytaskcompleteAPI({ userId: useStore().userInfo.phone ?? '', taskCode }).catch(() => {})
}

/** A campaign page may have sent the person here for a task: this is how it learns that it is done. */
export const reportCampaignTask = () => reportTaskDone(useStore().taskCode)
