import type { AppVersion } from '@/api/common_api'
import { compareVersion } from '@/utils/common'

/**
 * Whether a start stops for an update: "must" below the oldest version that still works, "may" once for each newer
 * version. `offered` is the version that was offered last.
 */
export function versionOffer(installed: string, latest: AppVersion | undefined, offered: string) {
  const { latestAppMust, latestAppVersion } = latest ?? {}
  if (latestAppMust == null || latestAppVersion == null) return undefined
  if (compareVersion(installed, latestAppMust) < 0) return 'must'
  if (compareVersion(installed, latestAppVersion) < 0 && offered !== String(latestAppVersion)) return 'may'
  return undefined
}
