import { postAddOpenDoorInfoApi } from '@/api/common_api'
import type { Door } from '@/shell/native/contracts'
import { useStore } from '@/store'
import { reportTaskDone } from '@/utils/campaign/task-report'
import { tokenObj } from '@/utils/common'
import { momentText } from '@/utils/text/dates'

// A door opens without the server, so nobody waits for these and a lost one is nobody's concern.

const copied = [
  'door_id', 'door_name', 'door_type', 'door_type_name', 'equipment_id', 'equipment_mac', 'equipment_type', 'equipment_type_name',
  'equipment_ver', 'manufacturer', 'manufacturer_cd',
]

/** Records one attempt; `failure` says why the door stayed shut. */
export function openNote(door: Door, failure?: string) {
  const service_id = String(useStore().project.service_id ?? '')
  const record = {
    ...Object.fromEntries(copied.map(field => [field, door[field]])),
    note: failure ?? '',
    open_door_date: momentText(),
    physics_add: door.physics_add,
    record_type: 1,
    record_type_name: '业主端',
    secret_key: door.secret_key,
    service_id,
    status_cd: failure ? '1100' : '1000',
    status_name: failure ? '失败' : '成功',
  }
  postAddOpenDoorInfoApi({ SERV_ADD_OPEN_DOOR_INFO_INPUT: JSON.stringify([record]), service_id, tokenObj: tokenObj() }).catch(() => {})
}

/** Opening a door may be a campaign's task: the one under way, or the one that the page was opened for. */
export const reportTask = (asked?: string) => reportTaskDone(useStore().taskCode || asked || undefined)
