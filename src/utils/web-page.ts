import { navigateTo } from '@/shell/navigation'

export interface WebPage {
  url: string
  title?: string
  /** Draws the title bar; true unless said otherwise. */
  isNav?: boolean
  /** The partner or campaign kind of the page. */
  webviewType?: string
  /** The close button closes this page only. */
  back?: boolean
  /** Set by a hand-back after signing in: the close button leads to the tabs. */
  goback?: string
  /** The page that opened the captcha. */
  pageName?: string
  sourcePage?: string
}

/** Opens a web link inside the app. */
export function openWebPage({ isNav = true, back, ...page }: WebPage) {
  return navigateTo('/pages/common/pv_webview', { ...page, isNav, back: back ? '1' : undefined })
}
