import { onScopeDispose, ref } from 'vue'
import { usePage } from '@/shell/page'
import { useStore } from '@/store'

const drafts = new Map<string, { text: string, phone?: string }>()

/**
 * What somebody writes on this page. Where the server wants a sign-in first, and the page ends, the text is there again
 * afterwards: a guest's for whoever signs in, anybody else's for the same person.
 */
export function useDraft() {
  const store = useStore()
  const { route, query } = usePage()
  const { phone } = store.userInfo
  const place = `${route} ${query.id}`
  const left = drafts.get(place)
  drafts.delete(place)
  const text = ref(left && (!left.phone || left.phone === phone) ? left.text : '')
  onScopeDispose(() => {
    if (text.value && !store.accessToken) drafts.set(place, { text: text.value, phone })
  })
  return text
}
