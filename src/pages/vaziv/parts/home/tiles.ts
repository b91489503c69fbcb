import type { HotArea } from '@/api/home_tab_api'
import type { Project } from '@/store'

/** The picture's width on the screen, in rpx. */
const WIDTH = 690

/** Whose tile picture is asked for: the estate's, its company's, or everybody's. */
export const tileOwner = ({ org_id, service_id }: Project) => (Number(service_id) ? [org_id, service_id].join() : org_id || 0)

/** Where a hot area lies on the picture as it is shown, in whole rpx. */
export function hotBox({ hotLeft, hotTop, hotWidth, hotHeight, initHotWidth }: HotArea) {
  const scaled = (length?: string | number) => Math.round(Number(length) * WIDTH / Number(initHotWidth)) || 0
  return { left: scaled(hotLeft), top: scaled(hotTop), width: scaled(hotWidth), height: scaled(hotHeight) }
}
