/*
 * Chooses the share sheet's title and entries by reader and lock state.
 */
import { isLocked } from '@/utils/community/content'

/** By the names of their pictures. */
export const entryNames = { wechat: '微信好友', wechatmoments: '朋友圈', copy: '复制链接', report: '举报', remove: '删除' }

export type Entry = keyof typeof entryNames

const sharing: Entry[] = ['wechat', 'wechatmoments', 'copy']

/** What the share sheet offers, and under which title. */
export function sheetOf(reader: { isAuthor?: boolean, isFromActivity?: boolean, statusCode?: string }): { title: string, entries: Entry[] } {
  const locked = isLocked(reader.statusCode)
  // Tested first: an author coming from an activity still gets "remove".
  if (reader.isAuthor) return locked ? { title: '操作', entries: ['remove'] } : { title: '分享至', entries: [...sharing, 'report', 'remove'] }
  // Ignores the lock, and hands out the shared array itself: changing it would change later
  // sheets.
  if (reader.isFromActivity) return { title: '分享至', entries: sharing }
  return { title: '分享至', entries: locked ? [] : [...sharing, 'report'] }
}
