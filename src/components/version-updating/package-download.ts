import { reactive } from 'vue'
import { toast } from '@/shell/feedback'
import type { DownloadProgress, PackageInstaller } from '@/shell/native/contracts'
import { notifications } from '@/shell/native/notifications'
import { nativePlugin } from '@/shell/native/plugins'

export const packageInstaller = () => nativePlugin('PackageInstaller')

/** Where an update comes from: the web, or a store with a scheme of its own ("itms-apps:", "market:"). Code and files are neither. */
export function addressKind(url: string) {
  const scheme = /^([a-z][a-z\d+.-]*):\/\//i.exec(url)?.[1].toLowerCase()
  if (!scheme || ['javascript', 'data', 'blob', 'file', 'content'].includes(scheme)) return undefined
  return /^https?$/.test(scheme) ? 'web' : 'store'
}

/** The one download of the app: every dialog shows the same. */
export const packageDownload = reactive({ running: false, percentage: 0 })

const REPORT_EVERY = 500
const INSTALL_AFTER = 2000
const NOTIFICATION = 1

/** Whole percent; nothing while the size of the package is unknown. */
const percentageOf = ({ downloadedSize, totalSize }: DownloadProgress) =>
  downloadedSize > 0 && totalSize > 0 ? Math.floor((100 * downloadedSize) / totalSize) : undefined

function report(progress: DownloadProgress) {
  const percentage = percentageOf(progress)
  if (percentage === undefined) return
  packageDownload.percentage = percentage
  void notifications.show({ title: '下载zorPlus更新包', content: `${percentage}%` }, NOTIFICATION)
}

async function download(installer: PackageInstaller, url: string) {
  let latest: DownloadProgress
  let timer: ReturnType<typeof setTimeout> | undefined
  const listening = installer.addListener('progress', progress => {
    latest = progress
    timer ??= setTimeout(() => {
      timer = undefined
      report(latest)
    }, REPORT_EVERY)
  })
  try {
    const { status, file } = await installer.download({ url })
    if (status !== 200) throw new Error(`HTTP ${status}`)
    return file
  } finally {
    clearTimeout(timer)
    void listening.remove()
  }
}

async function install(installer: PackageInstaller, file: string) {
  try {
    await installer.install({ file })
    await installer.restart()
  } catch (error) {
    toast(`安装升级包失败${JSON.stringify(error, ['code', 'message'])}`) // an error's message isn't written unless it is named
  }
}

export async function updatePackage(installer: PackageInstaller, url: string) {
  toast('正在下载最新安装包...')
  if (packageDownload.running) return
  Object.assign(packageDownload, { running: true, percentage: 0 })
  try {
    const file = await download(installer, url)
    await new Promise(resolve => setTimeout(resolve, INSTALL_AFTER))
    void install(installer, file)
  } catch (error) {
    console.warn('package download', error)
    toast('更新失败！')
  }
  packageDownload.running = false
}
