import { events } from '@/shell/events'

/**
 * The kinds of content of the community, with the number that each service has for them. `businessType` also serves as
 * `commentSource` and as the report page's `type`; `source` is the video page's, `feedType` the mixed feed's.
 */
export const contentKinds = {
  article: { name: '资讯', businessType: 1, reportSource: 1, source: 0, feedType: 2 },
  post: { name: '动态', businessType: 2, reportSource: 2, source: 1, feedType: 1 },
  vote: { name: '投票', businessType: 3, reportSource: 4 },
  comment: { name: '评论', businessType: 4, reportSource: 3 },
  activity: { name: '活动', businessType: 5, reportSource: 6 },
} as const

/** The `operateType` of `postLikeOrCollectApi`. */
export const operations = { like: '1', unlike: '2', collect: '3', uncollect: '4', view: '5', share: '6' } as const

/** A post that was taken down, or is against the rules. */
export const isLocked = (statusCode?: string | number) => [3, 4].includes(Number(statusCode))

/** What has happened to a post or an article. The two may have the same id; a vote is a post here. */
export interface ContentUpdate {
  kind: 'post' | 'article'
  id: string | number
  change: 'delete' | { isLike?: string | number, likeNumber?: string | number }
}

/** The events that the feeds of posts, of articles and of both listen to. */
export const updateEvents = { post: 'dynamicUpdate', article: 'informationupdate', mixed: 'wholeallupdate' } as const

export function tellFeeds(update: ContentUpdate) {
  events.emit(updateEvents[update.kind], update)
  events.emit(updateEvents.mixed, update)
}
