import type { WorkMaintain } from '@/api/repair_api'
import { sameCode } from '@/utils/estate/work-event'
import { toFen } from '@/utils/text/money'

/** What a handler says before an indoor repair. There is no other mode than "立即维修", and so never a later visit. */
export const blankStart = () => ({
  maintain_mode: '1', maintain_mode_name: '立即维修', next_service_date: '', next_service_time: '', status_cd: '0',
  maintain_money: '',
  pay_method: '', pay_method_name: '',
  maintain_material: '', maintain_material_name: '',
  material_type: '', material_type_name: '',
  material_total_money: '',
  begin_note: '',
})

export type RepairStart = ReturnType<typeof blankStart>

/** All materials but one have a type and a price. */
export const isPriced = (start: RepairStart) => !sameCode(start.maintain_material, 2)

/** What keeps a repair from starting, in the words to say; empty when it is ready. */
export function faultOf(start: RepairStart) {
  if (start.maintain_money.length > 8) return '只能输入8位数字'
  if (toFen(start.maintain_money) && !start.pay_method) return '请选择支付方式' // without one the resident can't accept the repair
  if (!start.maintain_material) return '请选择物料！'
  if (isPriced(start)) {
    if (!start.material_type) return '请选择材料类型！'
    if (!start.material_total_money) return '材料费合计必填'
    if (toFen(start.material_total_money) > toFen(start.maintain_money)) return '材料费合计不能大于维修费用!'
  }
  return start.begin_note.trim() ? '' : '请填写备注!'
}

/** The same as it is read once the repair is under way. */
export const repairRecord = (record: WorkMaintain = {}) => ({
  立即维修: record.maintain_mode_name || '无',
  维修金额: record.maintain_money || 0,
  支付方式: record.pay_method_name,
  物料: record.maintain_material_name,
  材料类型: record.material_type_name || '/',
  材料费合计: record.material_total_money || 0,
})
