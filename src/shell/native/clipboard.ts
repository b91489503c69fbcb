import { ability } from './ability'
import { nativePlugin } from './plugins'

/** The old way, which works without HTTPS and inside other apps' browsers too. */
function copyByCommand(text: string) {
  const fill = (event: ClipboardEvent) => {
    event.clipboardData?.setData('text/plain', text)
    event.preventDefault()
  }
  document.addEventListener('copy', fill)
  const copied = document.execCommand('copy')
  document.removeEventListener('copy', fill)
  if (!copied) throw new Error('The browser refused to copy')
}

export const clipboard = ability('clipboard', {
  /** Rejects where the text could not be copied. */
  async write(text: string) {
    const plugin = nativePlugin('Clipboard')
    if (plugin) return plugin.write({ string: text })
    try {
      await navigator.clipboard.writeText(text)
    } catch {
      copyByCommand(text)
    }
  },
  /** Empty where there is no text, or where it may not be read. */
  async read() {
    const plugin = nativePlugin('Clipboard')
    try {
      if (!plugin) return await navigator.clipboard.readText()
      const { type, value } = await plugin.read()
      return type.startsWith('text/') ? value : ''
    } catch {
      return ''
    }
  },
})
