import { shallowReactive } from 'vue'
import { device, onStatusBarChange } from '@/shell/device'

/** Heights in px: the phone's status bar, and the whole title bar with it. Styles have them as `--status-bar` and `--custom-bar`. */
export const bars = shallowReactive({ StatusBarHeight: 0, CustomBarHeight: 0 })

function measure() {
  bars.StatusBarHeight = device.statusBarHeight
  bars.CustomBarHeight = device.statusBarHeight + (device.platform === 'android' ? 50 : 45)
  const { style } = document.documentElement
  style.setProperty('--status-bar', `${bars.StatusBarHeight}px`)
  style.setProperty('--custom-bar', `${bars.CustomBarHeight}px`)
}

export function followStatusBar() {
  measure()
  onStatusBarChange(measure)
}
