import { type ComponentInternalInstance, getCurrentInstance, inject, type InjectionKey, onBeforeMount, onMounted, onUnmounted } from 'vue'
import { type HookName, type LivePage, Member, type PageHooks } from './live-page'

export type { LivePage }

export const pageKey: InjectionKey<LivePage> = Symbol('page')

const members = new WeakMap<ComponentInternalInstance, Member>()

/** The page that this component belongs to: call it in `setup` and keep it for handlers and replies. */
export function usePage(): LivePage {
  const page = inject(pageKey)
  if (!page) throw new Error('usePage and the page hooks work only inside a page')
  return page
}

function currentMember() {
  const instance = getCurrentInstance()
  const page = usePage()
  const known = instance && members.get(instance)
  if (known) return known
  const member = new Member()
  members.set(instance!, member)
  // After the component's whole setup and before its first render, whatever order its hooks were written in.
  onBeforeMount(() => page.join(member))
  onMounted(() => page.ended || member.run('ready'))
  onUnmounted(() => page.leave(member))
  return member
}

const hook = <Name extends HookName>(name: Name) => (run: PageHooks[Name]) => currentMember().add(name, run)

// The hooks work in the page and in every component or composable of it.
export const onLoad = hook('load')
export const onShow = hook('show')
export const onReady = hook('ready')
export const onHide = hook('hide')
export const onUnload = hook('unload')
export const onPageScroll = hook('pageScroll')
export const onReachBottom = hook('reachBottom')
export const onPullDownRefresh = hook('pullDownRefresh')
/** Return `true` to hold the page back. */
export const onBackPress = hook('backPress')
/** The key Escape, which closes what lies above a page and never the page. */
export const onEscape = hook('escape')
