/*
 * Fetches the tabs, articles and comments of the quality pages. Both article look-ups reply with
 * `qualityList`, so even a single article comes in a list, which may be missing.
 */
import { json, query } from './calls'
import type { Texts, Values } from './replies'

/** `content` is markup and comes only with a single article. */
export type QualityArticle =
  & Values<'life_id' | 'read_number'>
  & Texts<'title_name' | 'life_type_name' | 'top_date' | 'title_picture' | 'create_date' | 'content'>

interface QualityArticles {
  qualityList?: QualityArticle[]
}

export const postQualityInitTabApi = json<{ initList?: Texts<'code_name'>[] }>('/web-cust/mobile/quality/initTab')
export const queryQualityLife = json<QualityArticles>('/web-cust/mobile/quality/queryQualityLife')
export const postQualityLifeEssayApi = json<QualityArticles>('/web-cust/mobile/quality/queryQualityLifeEssay')
/**
 * No reply type is declared, so a caller must narrow the reply before reading it.
 */
export const postLoadCommentApi = query('/web-cust/mobile/quality/comment/loadComment')
