import { ref, shallowRef } from 'vue'
import { useNewestQuestion } from './failure'

/**
 * What a page shows once the server has sent it. `content` is missing until then, and `failed` says that it didn't come:
 * `question` threw, or gave nothing. A refusal is told in the server's words, a failed request with `failure`.
 *
 *   const { content: pass, failed, load } = useLoaded(async () => accepted(await postPassApi(), { code: 1000 }).result)
 *   onLoad(load)
 */
export function useLoaded<Content>(question: () => Promise<Content | null | undefined>, failure?: string) {
  const content = shallowRef<Content>()
  const loading = ref(false)
  const failed = ref(false)
  const ask = useNewestQuestion(failure)

  /** Asks, or asks again. What is on show stays meanwhile, and also after a failure. Resolves with what has newly come. */
  async function load() {
    loading.value = true
    failed.value = false
    const outcome = await ask(question)
    if (!outcome) return undefined
    const answer = outcome.answer ?? undefined
    loading.value = false
    failed.value = answer === undefined
    if (!failed.value) content.value = answer
    return answer
  }

  /** Asks about something else, such as another house: what is on show would be wrong, and goes at once. */
  function reload() {
    content.value = undefined
    return load()
  }

  return { content, loading, failed, load, reload }
}
