import { postKnowledgeListApi } from '@/api/knowledge_api'
import { answered } from '@/config/verdict'
import { staffFields } from '@/utils/staff/staff-context'

/** One page of the articles of a type, or of those with a title. */
export async function articles(filter: { base_type?: string, title_name?: string }, page: number, pageSize: number) {
  const fields = { startNum: (page - 1) * pageSize, pageSize, reqType: 'knowledgeList', ...staffFields(), event_type: '1', ...filter }
  return answered(await postKnowledgeListApi(fields)).knowledgeList ?? []
}
