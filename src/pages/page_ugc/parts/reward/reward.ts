import type { UgcPost } from '@/api/ugc_api'
import { isLocked } from '@/utils/community/content'
import { postTypes } from '../content'

export const presets = [1, 2, 5]

/** A typed amount above this is asked about once more. */
export const LARGE_REWARD = 100

/** Whether a post is one that others may reward. A virtual one has no real author. */
export const takesRewards = (post: UgcPost) =>
  post.postTypeCode !== postTypes.vote && !isLocked(post.statusCode) && Number(post.virtualFlag) !== 1

/** `preset` is 0 for none; `typed` holds digits, and counts before the preset. */
export interface Amount {
  preset: number
  typed: string
}

/** What speaks against a reward, if anything. Without the balance the server decides. */
export function objectionTo({ preset, typed }: Amount, balance = Infinity) {
  if (Math.max(preset, Number(typed)) > balance) return '禾豆不足，请确认后再进行打赏'
  if (typed && (Number(typed) < 1 || Number(typed) > 9999)) return '自定义禾豆范围为1~9999，请确认后再进行打赏'
  return typed || preset ? undefined : '请选择打赏金额'
}
