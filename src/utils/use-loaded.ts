import { ref, shallowRef } from 'vue'
import { toast } from '@/shell/feedback'

/**
 * What a page shows once the server has sent it. `content` is missing until then, `failed` says that it didn't come, and
 * `load` asks for it, also when somebody wants to try again. A request that fails says `complaint`.
 */
export function useLoaded<Content>(ask: () => Promise<Content | undefined>, complaint = '') {
  const content = shallowRef<Content>()
  const failed = ref(false)
  async function load() {
    failed.value = false
    try {
      content.value = await ask()
    } catch {
      toast(complaint)
    }
    failed.value = content.value === undefined
  }
  return { content, failed, load }
}
