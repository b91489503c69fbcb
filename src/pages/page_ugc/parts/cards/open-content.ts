/*
 * Sends the reader from a post or an article to the page that shows it. Videos of both kinds share
 * one page, so their query carries a `source` from `contentKinds`; everything else goes to the
 * detail page of its own kind, without one.
 */
import type { UgcArticle, UgcPost } from '@/api/ugc_api'
import { navigateTo } from '@/shell/navigation'
import type { QueryValues } from '@/shell/query'
import { contentKinds } from '@/utils/community/content'
import { postTypes } from '../content'

const VIDEO_PAGE = '/page_ugc/ugc_video_detail/video'

/** Opens the page of a post. `more` is what the opener adds to the query, such as `viewSource`. */
export const openPost = ({ id, postTypeCode: type }: UgcPost, more?: QueryValues) =>
  type === postTypes.video
    ? navigateTo(VIDEO_PAGE, { id, type, source: contentKinds.post.source, ...more })
    : navigateTo('/page_ugc/ugc_dynamic_detail', { id, type, ...more })

export const isVideoArticle = (article: UgcArticle) => article.articleTypeCode === postTypes.video

/**
 * `more` is spread last, so a key in it replaces the same key set here.
 */
export const openArticle = (article: UgcArticle, more?: QueryValues) =>
  isVideoArticle(article)
    ? navigateTo(VIDEO_PAGE, { id: article.id, source: contentKinds.article.source, ...more })
    : navigateTo('/page_ugc/ugc_information_detail', { id: article.id, ...more })
