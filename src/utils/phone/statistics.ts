import { native } from '@/shell/native'
import { useStore } from '@/store'

/** One event for the usage statistics, with who it was and in which estate. */
export function countEvent(event: string, fields: Record<string, unknown>) {
  const { userInfo, project } = useStore()
  native.statistics(event, {
    ...fields,
    Um_Key_UserID: userInfo.phone ?? '',
    Um_Key_ProjectID: String(Number(project.service_id) || -1),
    Um_Key_ProjectName: project.service_name ?? '',
  })
}
