import { createApp, defineComponent, effectScope, h, type RenderFunction } from 'vue'
import { LivePage } from '@/shell/live-page'
import { pageKey } from '@/shell/page'

/** Draws a page that holds what `setup` returns. */
export function mount(setup: () => RenderFunction) {
  document.body.innerHTML = '<div id="app"></div>'
  createApp(defineComponent(setup)).provide(pageKey, new LivePage('area/form', {}, { title: '' })).mount('#app')
}

/** What a page uses, until it leaves. */
export function inPage<Used>(use: () => Used) {
  const scope = effectScope()
  return { ...scope.run(use)!, leave: () => scope.stop() }
}

let onShow: LivePage | undefined

/** For what has page hooks: `page.turn` shows and hides it. It covers the one before. */
export function onPage<Used>(use: () => Used) {
  const page = new LivePage('area/form', {}, { title: '' })
  let used!: Used
  const app = createApp(defineComponent(() => {
    used = use()
    return () => h('p')
  }))
  app.provide(pageKey, page).mount(document.createElement('div'))
  onShow?.turn(false)
  onShow = page
  page.turn(true)
  return { ...used, page }
}
