import type { QualityWorkDetail } from '@/api/quality_check_api'
import { settings } from '@/config/settings'
import { withSignIn } from '@/utils/links/web-page'
import { stringWithMap } from '@/utils/tool'

export type SubWork = NonNullable<QualityWorkDetail['subWorkList']>[number]

const stagePages: Record<string, string | undefined> = { 1000: 'dcl', 1100: 'clz', 1200: 'dys', 1300: 'ysxx', 2000: 'ywc' }

/** The older web front end's page of a work order. It wants token and device type apart. */
export function subWorkLink({ workId, status = '' }: SubWork, staffToken: string) {
  const [tokenObj, deviceType] = staffToken.split('#')
  const page = `${settings.baseUrl}/web-cust/mobile/staff/repair/repairAll_${stagePages[status] ?? 'dcl'}.html`
  return withSignIn(`${page}?${stringWithMap({ work_id: workId })}`, { tokenObj, ...(deviceType && { deviceType }), isBackToLast: 1 })
}
