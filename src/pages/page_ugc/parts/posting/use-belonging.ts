/*
 * Keeps the circle and the topic of a new post in step while they are picked, cleared or filled in
 * by default. Choosing or clearing a circle drops the topic, and choosing a topic fetches its
 * circle. An undefined circle means that nothing is decided yet, which is the only state the
 * default may fill.
 */
import { reactive, shallowRef } from 'vue'
import { getCircleInfoApi, getCircleListApi, type UgcCircle, type UgcTopic } from '@/api/ugc_api'
import { settings } from '@/config/settings'
import { navigateTo } from '@/shell/navigation'
import { onLoad } from '@/shell/page'
import { extraOf } from '@/utils/community/replies'
import { useDraft } from '@/utils/screen/draft'

/** The circle and the topic of a new post. */
export function useBelonging() {
  /** Null once its author has removed it: then the default stays away. */
  const circle = shallowRef<UgcCircle | null>()
  // Shallow, so the value stays the very object that was picked and `setTopic` can compare by
  // identity.
  const topic = shallowRef<UgcTopic>()
  useDraft({ circle, topic })

  function setCircle(chosen: UgcCircle | null) {
    circle.value = chosen
    topic.value = undefined
  }

  /** A topic of another circle brings its circle along. */
  async function setTopic(chosen: UgcTopic) {
    topic.value = chosen
    const own = await extraOf(getCircleInfoApi(encodeURIComponent(chosen.circleId ?? '')))
    // Another topic may have been picked, or this one cleared, during the request; its late circle
    // is then ignored.
    if (own && topic.value === chosen) circle.value = own
  }

  onLoad(async () => {
    const marked = await extraOf(getCircleListApi({ ydMark: settings.posting.defaultCircleMark }))
    // Tested after the wait, so a circle picked or removed in the meantime is kept.
    if (circle.value === undefined) circle.value = marked?.[0]
  })

  return reactive({
    circle,
    topic,
    clearCircle: () => setCircle(null),
    clearTopic: () => (topic.value = undefined),
    pickCircle: () => navigateTo('/page_ugc/select_circle', { title: '圈子列表' }, { select: ({ data }) => setCircle(data) }),
    pickTopic: () =>
      navigateTo('/page_ugc/select_topic', { type: 2, title: '话题列表', circleId: circle.value?.circleId }, { select: ({ data }) => setTopic(data) }),
  })
}

export type Belonging = ReturnType<typeof useBelonging>
