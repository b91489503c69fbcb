import { postCustWorkEventListApi } from '@/api/my_service_api'
import { postAddCustRepairApi } from '@/api/repair_api'
import { succeeded } from '@/config/request'
import { useStore } from '@/store'
import { tokenObj } from '@/utils/common'
import type { Report } from './report'

const signedIn = () => ({ service_id: String(useStore().userInfo.project?.service_id ?? ''), tokenObj: tokenObj() })

/** The resident's newest repairs with the same words. */
async function alikeOnServer({ event_content }: Report) {
  const reply = await postCustWorkEventListApi({ startNum: 0, pageSize: 10, event_type: 1, ...signedIn() })
  return (reply?.data?.dataList ?? []).filter(repair => repair.event_content === event_content).map(repair => String(repair.event_id))
}

/**
 * Sends repair reports; resolves whether the server took one, and rejects while nobody knows. It may have a report
 * although its reply got lost: when the same is sent again, and a repair like it has come up since, that is the one.
 */
export function useReportSending() {
  let lost: { text: string, before: string[] } | undefined

  return async function send(report: Report) {
    const text = JSON.stringify(report)
    const before = lost?.text === text ? lost.before : undefined
    const alike = await alikeOnServer(report).catch(error => {
      if (before) throw error
      return undefined // a first report doesn't depend on this list
    })
    const arrived = before !== undefined && Boolean(alike?.some(id => !before.includes(id)))
    if (!before) lost = alike && { text, before: alike }
    const accepted = arrived || succeeded(await postAddCustRepairApi({ ...report, ...signedIn() }))
    lost = undefined
    return accepted
  }
}
