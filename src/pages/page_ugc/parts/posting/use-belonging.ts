import { reactive, ref, shallowRef } from 'vue'
import { getCircleInfoApi, getCircleListApi, type UgcCircle, type UgcTopic } from '@/api/ugc_api'
import { settings } from '@/config/settings'
import { navigateTo } from '@/shell/navigation'
import { onLoad } from '@/shell/page'
import { extraOf } from '@/utils/community/replies'
import { useDraft } from '@/utils/screen/draft'

/** The circle and the topic of a new post. */
export function useBelonging() {
  const circle = shallowRef<UgcCircle>()
  const topic = shallowRef<UgcTopic>()
  /** Counts the author's choices of a circle: a reply that comes after a newer one changes nothing. */
  const choices = ref(0)
  useDraft({ circle, topic, choices })

  function setCircle(chosen?: UgcCircle) {
    choices.value++
    circle.value = chosen
    topic.value = undefined
  }

  /** A topic of another circle brings its circle along. */
  async function setTopic(chosen: UgcTopic) {
    const choice = ++choices.value
    topic.value = chosen
    const own = await extraOf(getCircleInfoApi(encodeURIComponent(chosen.circleId ?? '')))
    if (own && choice === choices.value) circle.value = own
  }

  onLoad(async () => {
    const marked = await extraOf(getCircleListApi({ ydMark: settings.posting.defaultCircleMark }))
    if (!choices.value) circle.value = marked?.[0]
  })

  return reactive({
    circle,
    topic,
    clearCircle: () => setCircle(),
    clearTopic: () => (topic.value = undefined),
    pickCircle: () => navigateTo('/page_ugc/select_circle', { title: '圈子列表' }, { select: ({ data }) => setCircle(data) }),
    pickTopic: () =>
      navigateTo('/page_ugc/select_topic', { type: 2, title: '话题列表', circleId: circle.value?.circleId }, { select: ({ data }) => setTopic(data) }),
  })
}

export type Belonging = ReturnType<typeof useBelonging>
