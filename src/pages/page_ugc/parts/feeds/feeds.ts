import type { Paged } from '@/api/replies'
import { postArticleListApi, postHomePageInfosApi, postMyLikeOrCollectListApi, postPostPageApi, type UgcArticle } from '@/api/ugc_api'
import { getMyPostsApi } from '@/api/ugc_center_api'
import { useStore } from '@/store'
import type { updateEvents } from '@/utils/community/content'
import { dataOf, acceptedResult } from '@/utils/community/replies'
import { personalPhone, personalQuery } from '../content'
import { articleEntry, type FeedEntry, mixedEntries, postEntry } from './feed-entry'

/** A question to the server that `card-feed` shows. */
export interface Feed {
  of: keyof typeof updateEvents
  load: (page: number, limit: number) => Promise<Paged<FeedEntry>>
}

/** The tabs over a feed; the place of each is its `sort`. */
export const sorts = ['最新', '最热']

/** `scope` is 0 for everybody's posts, 2 for those of the estate. */
interface Order {
  sort: number
  scope: number
}

const serviceId = () => useStore().project.service_id

export const mixedFeed = ({ sort, scope }: Order): Feed => ({
  of: 'mixed',
  async load(page, limit) {
    const found = dataOf(await postHomePageInfosApi({ userPhone: personalPhone(), page, limit, serviceId: serviceId(), scope, sort }))
    return { list: found?.list?.flatMap(mixedEntries), total: found?.total }
  },
})

/** The circle may be several, joined by ",". */
export type Within = Partial<Record<'belongToCircleCode' | 'belongToTopicCode', string | number | null>>

export const postFeed = ({ sort, scope, belongToCircleCode = null, belongToTopicCode = null }: Order & Within): Feed => ({
  of: 'post',
  async load(page, limit) {
    const found = dataOf(await postPostPageApi({ serviceId: serviceId(), scope, sort, page, limit, belongToCircleCode, belongToTopicCode }))
    return { list: found?.list?.map(postEntry), total: found?.total }
  },
})

const articleCards = (found?: Paged<UgcArticle>) => ({ list: found?.list?.map(articleEntry), total: found?.total })

/** The articles of a category; "" stands for all. */
export const articleFeed = (belongToCode: string | number): Feed => ({
  of: 'article',
  load: async (page, limit) => articleCards(acceptedResult(await postArticleListApi({ page, limit, belongToCode, serviceId: serviceId() }))),
})

/** The posts that the person has written (0), likes (1) or has as favourites (2). They come all at once. */
export const ownPostFeed = (type: 0 | 1 | 2): Feed => ({
  of: 'post',
  async load() {
    const found = dataOf(await getMyPostsApi(personalQuery({ type })))
    return { list: found?.flatMap(({ appPostPageVo: post }) => (post ? postEntry(post) : [])), total: 0 } // no page follows the first
  },
})

/** The articles that the person likes ("1"), or the person's favourites ("2"). */
export const ownArticleFeed = (operateType: '1' | '2'): Feed => ({
  of: 'article',
  load: async (page, limit) =>
    articleCards(acceptedResult(await postMyLikeOrCollectListApi({ serviceId: serviceId(), page, limit, operateType, userId: personalPhone() }))),
})
