import { builtQuery, upload } from './calls'
import { postSysConfigApi } from './common_api'
import { postComplaintConfigApi, postComplaintHandedList, postComplaintOtherList } from './complaint_api'
import type { WorkDetail } from './repair_api'
import type { ConfigEntry, StatusReply, Texts, Values } from './replies'

/** These requests travel as uploads, whose part "file" holds nothing. */
/* @__NO_SIDE_EFFECTS__ */
function withoutFile<Reply>(path: string) {
  return (formData: Record<string, string | undefined>) => upload<Reply>(path, { file: new Blob(), formData })
}

export const postAppealList = postComplaintOtherList
export const postAppealYCLList = postComplaintHandedList
export const postAppealDetailApi = withoutFile<WorkDetail & Partial<StatusReply>>('/web-cust/mobile/staff/workevent/queryDetail')
export const postAppealPayMethodApi = withoutFile<{ methodList?: ConfigEntry[] }>('/web-cust/mobile/staff/workevent/getPayMethod')
export const postAppealServChargeApi = withoutFile<Values<'charge'>>('/web-cust/mobile/staff/workevent/getServCharge')

export const postAppealCloseNoteApi = ({ code_type }: Values<'code_type'>) =>
  postSysConfigApi({ column_name: 'close_note', table_name: 'work_10', code_type })
export const postAppealMaintainModeApi = () => postComplaintConfigApi({ table_name: 'work_maintain_10' })
export const postAppealMaterialTypeApi = ({ work_type_parent, bulletin_type }: Values<'work_type_parent' | 'bulletin_type'>) =>
  postComplaintConfigApi({
    table_name: 'work_10',
    column_name: 'material_type',
    code_val1: work_type_parent,
    code_val2: bulletin_type,
    code_type: '2',
  })

const startDealing = '/web-cust/mobile/staff/WorkEventHandle/startDealing'

export const uploadAppealPictureApi = (file: Blob) =>
  upload<Texts<'imgUrl'>>('/web-cust/mobile/inspection/fileupload', { file, params: { n: '', d: 'inspection' }, formData: { user: 'test' } })
/** Starts an order that waits, and finishes one that was started. The path is one of its fields, too. */
export const postAppealStepApi = (fields: Record<
  'work_id' | 'event_id' | 'service_id' | 'tokenObj' | 'begin_note' | 'begin_picture' | 'picture', string | undefined
>) =>
  withoutFile<StatusReply>(startDealing)({ url: startDealing, ...fields })
export const postAppealStartDealingApi = builtQuery(startDealing, [
  'work_id', 'event_id', 'maintain_mode', 'next_service_time', 'next_service_date', 'material_total_money',
  'material_type_name', 'material_type', 'maintain_material_name', 'maintain_material', 'status_cd', 'pay_method',
  'pay_method_name', 'maintain_mode_name', 'maintain_money', 'begin_note', 'service_id', 'tokenObj',
])
export const postAppealSwitchOtherApi = builtQuery('/web-cust/mobile/staff/workEventRestModify/switchOther', [
  'work_id', 'bulletin_type', 'person_liable', 'person_liable_name', 'note', 'service_id', 'tokenObj',
])
export const postAppealCloseWorkApi = builtQuery('/web-cust/mobile/staff/WorkEventHandle/closeWork', [
  'work_id', 'event_id', 'tokenObj', 'service_id', 'close_note', 'close_note_name', 'note',
])
