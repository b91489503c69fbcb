import { reactive } from 'vue'
import { nativePlugin } from '@/shell/native'
import { toast } from '@/utils/tool'

interface Progress {
  downloadedSize: number
  /** 0 or less while the server hasn't told the size. */
  totalSize: number
}

/** What the native shell of an Android phone does for an update. */
export interface PackageInstaller {
  /** Resolves with the HTTP status and the kept file. */
  download(options: { url: string }): Promise<{ status: number, file: string }>
  addListener(event: 'progress', listener: (progress: Progress) => void): Promise<{ remove(): Promise<void> }>
  install(options: { file: string }): Promise<void>
  restart(): Promise<void>
}

export const packageInstaller = () => nativePlugin<PackageInstaller>('PackageInstaller')

/** The one download of the app: every dialog shows the same. */
export const packageDownload = reactive({ running: false, percentage: 0 })

const REPORT_EVERY = 500
const INSTALL_AFTER = 2000
const NOTIFICATION = 1

/** Whole percent; nothing while the size of the package is unknown. */
const percentageOf = ({ downloadedSize, totalSize }: Progress) =>
  downloadedSize > 0 && totalSize > 0 ? Math.floor((100 * downloadedSize) / totalSize) : undefined

function report(progress: Progress) {
  const percentage = percentageOf(progress)
  if (percentage === undefined) return
  packageDownload.percentage = percentage
  const notification = { id: NOTIFICATION, title: '下载zorPlus更新包', body: `${percentage}%` }
  void nativePlugin('LocalNotifications')?.schedule({ notifications: [notification] })
}

async function download(installer: PackageInstaller, url: string) {
  let latest: Progress
  let timer: ReturnType<typeof setTimeout> | undefined
  const listening = await installer.addListener('progress', progress => {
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
    toast(`安装升级包失败${JSON.stringify(error)}`)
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
