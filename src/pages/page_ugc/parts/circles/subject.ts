import { getCircleInfoApi, getCircleListByCategoryApi, getTopicInfoApi, type UgcCircle, type UgcTopic } from '@/api/ugc_api'
import type { Query } from '@/shell/query'
import { storage } from '@/shell/storage'
import { dataOf } from '@/utils/community/replies'
import type { Within } from '../feeds/feeds'

/** What the circle page is about: a circle, a topic, or the circles of a category. */
export interface Subject {
  circle?: UgcCircle
  topic?: UgcTopic
  /** "全部" comes first. */
  circles?: UgcCircle[]
  /** Whose posts the page starts with. Without it there is nothing to show. */
  within?: Within
}

async function category(id: string): Promise<Subject> {
  const circles = dataOf(await getCircleListByCategoryApi({ categoryId: Number(id) })) ?? []
  if (!circles.length) return {}
  const all = { circleId: circles.map(one => one.circleId).join(), name: '全部', icon: storage.get<string>('circleAllUrl') }
  return { circles: [all, ...circles], within: { belongToCircleCode: all.circleId, belongToTopicCode: '' } }
}

export async function loadSubject({ id, type, all }: Query): Promise<Subject> {
  if (!id) return {}
  if (all === 'locationclass') return category(id)
  if (type === '') return {}
  const inPath = encodeURIComponent(id)
  return type === 'circle_topic'
    ? { topic: dataOf(await getTopicInfoApi(inPath)), within: { belongToTopicCode: Number(id) } }
    : { circle: dataOf(await getCircleInfoApi(inPath)), within: { belongToCircleCode: Number(id) } }
}
