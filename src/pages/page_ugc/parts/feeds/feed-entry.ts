import type { UgcArticle, UgcFeedEntry, UgcPost } from '@/api/ugc_api'
import { contentKinds } from '@/utils/community/content'
import { postTypes } from '../content'

/** A card of a feed. One that is `gone` keeps its weight in its column, so that no other card changes sides. */
export type FeedEntry = ({ kind: 'post', record: UgcPost } | { kind: 'article', record: UgcArticle }) & { gone?: boolean }

export const postEntry = (record: UgcPost): FeedEntry => ({ kind: 'post', record })
export const articleEntry = (record: UgcArticle): FeedEntry => ({ kind: 'article', record })

/** Of the mixed feed: one card, or none for what is neither post nor article. */
export function mixedEntries({ type, isLike, appPostPageVo: post, appArticlePageVo: article }: UgcFeedEntry): FeedEntry[] {
  if (post && Number(type) === contentKinds.post.feedType) return [postEntry({ ...post, isLike })]
  if (article && Number(type) === contentKinds.article.feedType) return [articleEntry({ ...article, isLike, articleTypeCode: article.postTypeCode })]
  return []
}

/** About how high a card is. */
export const weigh = ({ record }: FeedEntry) => (record.postTypeCode === postTypes.text ? 269 : 602)
