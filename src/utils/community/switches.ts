import { computed, shallowRef } from 'vue'
import type { Values } from '@/api/replies'
import { getSocialContentConfigApi } from '@/api/ugc_api'
import { onLoad } from '@/shell/page'
import { storage } from '@/shell/storage'
import { useStore } from '@/store'
import { tellFailure } from '@/utils/requests/failure'
import { dataOf } from './replies'

/** The operator's switches by their codes: "ugc" for residents' posts, "pgc" for its own articles. */
const codes = {
  ugcReward: 'ugc_reward_switch', ugcComment: 'ugc_comment_switch', ugcShare: 'ugc_share_switch',
  ugcDownload: 'ugc_download_picture', ugcWatermark: 'ugc_watermark',
  pgcReward: 'pgc_reward_switch', pgcComment: 'pgc_comment_switch', pgcShare: 'pgc_share_switch',
  pgcDownload: 'pgc_download_picture', pgcWatermark: 'pgc_watermark',
}

type Switch = keyof typeof codes
type Item = Values<'code' | 'status' | 'dataValue'>
type PermissionConfig = Values<Switch> & { ugcUserPostLimitCount?: Item }

export function permissionConfigOf(items: Item[]): PermissionConfig {
  const find = (code: string) => items.find(item => item.code === code)
  const switches = Object.entries(codes).map(([name, code]) => [name, find(code)?.status])
  return { ...Object.fromEntries(switches), ugcUserPostLimitCount: find('ugc_user_post_limit_count') }
}

/** A limit of no posts at all closes the editor for everybody. */
export const allowsPosting = ({ ugcUserPostLimitCount: limit }: PermissionConfig = {}) =>
  !(String(limit?.status) === '1' && String(limit?.dataValue) === '0')

const config = shallowRef(storage.get<PermissionConfig>('permissionConfig') || undefined)
let asking = false

/** Asks the server anew. What is stored stays until it has answered. */
export async function loadSwitches() {
  if (asking) return
  asking = true
  try {
    config.value = permissionConfigOf(dataOf(await getSocialContentConfigApi({ type: '1' })) ?? [])
    storage.set('permissionConfig', config.value)
  } catch (error) {
    tellFailure(error)
  } finally {
    asking = false
  }
}

/** Whoever comes by a link or a message hasn't passed the community's home: the first page that finds none asks. */
export function useSwitches() {
  onLoad(() => {
    if (!config.value && useStore().accessToken) void loadSwitches()
  })
  return {
    /** `unknown` holds for a switch that the server hasn't named. */
    isOn: (name: Switch, unknown = false) => (config.value?.[name] ?? Number(unknown)) === 1,
    mayPost: computed(() => allowsPosting(config.value)),
  }
}
