import { readFileSync } from 'node:fs'
import { buildNumber } from '../../src/shell/build-number.ts'
import { settingsFile } from '../settings-file.ts'

interface Permission {
  /** Names below "android.permission.", each with the newest Android that still needs it, where there is one. */
  android: (string | [name: string, maxSdk: number])[]
  /** The keys of Info.plist that show `reason` when iOS asks. */
  ios?: string[]
  reason?: string
}

const permissions: Record<string, Permission> = {
  network: { android: ['INTERNET', 'ACCESS_NETWORK_STATE'] },
  location: {
    android: ['ACCESS_COARSE_LOCATION', 'ACCESS_FINE_LOCATION'],
    ios: ['NSLocationWhenInUseUsageDescription', 'NSLocationAlwaysAndWhenInUseUsageDescription'],
    reason: '用于定位您所在的城市和社区，以提供更准确的周边服务',
  },
  camera: { android: ['CAMERA'], ios: ['NSCameraUsageDescription'], reason: '用于拍摄照片、视频或识别二维码' },
  microphone: {
    android: ['RECORD_AUDIO', 'MODIFY_AUDIO_SETTINGS'],
    ios: ['NSMicrophoneUsageDescription'],
    reason: '用于录制视频的声音和语音输入',
  },
  photos: {
    android: ['READ_MEDIA_IMAGES', 'READ_MEDIA_VIDEO'],
    ios: ['NSPhotoLibraryUsageDescription', 'NSPhotoLibraryAddUsageDescription'],
    reason: '用于选择要上传的照片和视频，以及把图片保存到相册',
  },
  contacts: { android: ['READ_CONTACTS'], ios: ['NSContactsUsageDescription'], reason: '用于从通讯录中选择访客或家人的电话' },
  phone: { android: ['CALL_PHONE'] },
  bluetooth: {
    android: [['BLUETOOTH', 30], ['BLUETOOTH_ADMIN', 30], 'BLUETOOTH_SCAN', 'BLUETOOTH_ADVERTISE', 'BLUETOOTH_CONNECT'],
    ios: ['NSBluetoothAlwaysUsageDescription'],
    reason: '用于发现并打开您附近的门禁',
  },
  storage: { android: [['READ_EXTERNAL_STORAGE', 32], ['WRITE_EXTERNAL_STORAGE', 29]] },
}

const readJson = (file: string | URL) => JSON.parse(readFileSync(file, 'utf8'))

/** All that Android and iOS are told about the app. `npm run native` writes it into both projects. */
export function manifestOf(mode: string) {
  const { version } = readJson(new URL('../../package.json', import.meta.url)) as { version: string }
  return {
    name: '禾邻管家',
    id: readJson(settingsFile(mode)).APP_ID as string,
    version,
    build: buildNumber(version),
    language: 'zh-Hans',
    scheme: 'tqowner',
    permissions: Object.values(permissions),
    /** The schemes of the apps that this one looks for: a phone denies knowing any other. */
    otherApps: ['weixin', 'alipays', 'openapp.jdmobile', 'taobao'],
    icon: 'public/static/icon.svg',
    /** The icon's own ground: it fills the corners, which each phone rounds in its own way. */
    iconColour: '#3772ec',
    launchPicture: 'public/static/images/splash.svg',
    /** Why plug-ins use system calls that Apple wants a reason for: their READMEs name its number. */
    systemCallReasons: { FileTimestamp: 'C617.1', UserDefaults: 'CA92.1' },
    /** What the build's scripts and styles need (`color-mix`, `inert`). That web view needs Android 7. */
    oldest: { ios: '16.4', webView: 111, androidSdk: 24 },
  }
}

export type Manifest = ReturnType<typeof manifestOf>
