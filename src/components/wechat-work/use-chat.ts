import { computed, reactive, ref } from 'vue'
import { Refusal } from '@/config/verdict'
import { onLoad, usePage } from '@/shell/page'
import { useLoaded } from '@/utils/requests/use-loaded'
import { checkWecomLogin, registerWecom } from './weChat'

const OUTSIDE_THE_CHAT = '请在企业微信中打开'

/**
 * How a page beside the chat starts: the guard, the registration, and only then its own `question`. `state` is for
 * `chat-page`, which waits and tells what went wrong.
 *
 *   const { content, state } = useChat(lookUpCustomer)
 *   <ChatPage v-bind="state">…</ChatPage>
 */
export function useChat<Content>(question: () => Promise<Content & {}>, noContact = '未能获取当前聊天的客户') {
  const { route } = usePage()
  const obstacle = ref('')

  const { content, failed, load, reload } = useLoaded(async () => {
    const stop = await checkWecomLogin(`/${route}`)
    obstacle.value = stop ? OUTSIDE_THE_CHAT : await registerWecom() ? '' : noContact
    if (obstacle.value) throw new Refusal()
    return question()
  }) // without a sentence for failures: it would cover the server's own words, and `trouble` says enough
  onLoad(load)

  const state = reactive({
    waiting: computed(() => content.value === undefined),
    trouble: computed(() => (failed.value ? obstacle.value || '客户信息加载失败' : '')),
    onRetry: load,
  })
  return { content, reload, state }
}
