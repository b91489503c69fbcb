import { onScopeDispose } from 'vue'
import { toast } from '@/shell/feedback'
import { askHost, hasHost } from '@/shell/host-bridge'
import { topPage } from '@/shell/navigation'
import { type LivePage, usePage } from '@/shell/page'

interface Listener {
  page: LivePage
  hear: (text: string) => unknown
}

/** Whoever asked for speech last stands last. */
const listeners = new Set<Listener>()

function deliver(text: unknown) {
  const asked = [...listeners]
  const listener = asked.findLast(({ page }) => page === topPage()) ?? asked.at(-1) // a picker may lie above the form by now
  if (text) listener?.hear(String(text))
}

/**
 * Hears what the host app has recognised, unless the page on top has a microphone of its own. Returns what a microphone button
 * calls; of a page's several microphones, the one pressed last gets the text.
 */
export function onSpeech(hear: Listener['hear']) {
  const listener = { page: usePage(), hear }
  listeners.add(listener)
  onScopeDispose(() => listeners.delete(listener))
  window.voiceCallBack = deliver

  return function startVoice() {
    if (!hasHost()) return toast('暂不支持此功能')
    listeners.delete(listener)
    listeners.add(listener)
    askHost('startVoice', { msg: '开启语音' })
  }
}
