import { query } from './calls'
import type { Texts } from './replies'

export type Article = Texts<'title_name' | 'create_date' | 'title_picture' | 'base_type_name' | 'release_date' | 'content'>

export const postKnowledgeListApi = query<{ knowledgeList?: Article[] }>('/web-cust/mobile/staff/knowledge/queryKnowledge')
