/*
 * Prepares what a complaint's classification shows: defaults for blank names, the parties on
 * offer, a short text for several boundaries, and the configuration entries.
 */
import { type Classification, postComplaintConfigApi } from '@/api/complaint_api'
import type { Work } from '@/api/repair_api'
import { rowsOf } from '@/config/verdict'
import { parties } from '@/utils/estate/work-event'
import { staffContext } from '@/utils/staff/staff-context'
import { commaList } from '@/utils/text/packed'

/**
 * `||` replaces empty strings as well as missing names.
 */
export const classificationOf = (work: Work = {}): Classification => ({
  responsible_party_name: work.responsible_party_name || '物业',
  service_boundary_name: work.service_boundary_name || '物业管理',
  duty_judge_name: work.duty_judge_name || '管理责任',
})

/** No complaint is "无法处理". */
export const complaintParties = parties.filter(({ code }) => code !== '3')

/**
 * Three entries give "您选择了3项"; a single one or none returns the text unchanged.
 */
export function boundarySummary(text = '') {
  const { length } = commaList(text)
  return length > 1 ? `您选择了${length}项` : text
}

/** All configuration lists in one reply. */
export const configEntries = async () => rowsOf(await postComplaintConfigApi({ work_10: 'work_10', token: staffContext().tokenObj }))
