import { type SheetOptions, showActionSheet } from '@/shell/feedback'
import { callNumber } from '@/utils/phone/phone-actions'

/** Shows a number in a sheet, and calls it at a tap on it or on "呼叫". */
export async function showCallSheet(phone: string | undefined, options: SheetOptions) {
  if (await showActionSheet([phone ?? '', '呼叫'], options) >= 0) await callNumber(phone)
}
