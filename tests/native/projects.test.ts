import { execSync } from 'node:child_process'
import { createHash } from 'node:crypto'
import { readdirSync, readFileSync, statSync } from 'node:fs'
import plist from 'plist'
import sharp from 'sharp'
import { beforeAll, expect, test } from 'vitest'

const read = (file: string) => readFileSync(file, 'utf8')
const { version } = JSON.parse(read('package.json'))
const { APP_ID } = JSON.parse(read('static/config/env.json'))

const generate = () => void execSync('npm run native', { stdio: 'pipe', env: { ...process.env, NODE_ENV: 'production' } })
beforeAll(generate)

const android = (file = 'AndroidManifest.xml') => read(`android/app/src/main/${file}`)
const gradle = () => read('android/app/build.gradle')
const xcode = () => read('ios/App/App.xcodeproj/project.pbxproj')
const info = () => plist.parse(read('ios/App/App/Info.plist'))
const sentence = expect.stringMatching(/^用于.{6,}/)
const allows = (name: string) => `<uses-permission android:name="android.permission.${name}"`

test.each<[string, () => string, string, object?]>([
  ['name', () => android('res/values/strings.xml'), '"app_name">禾邻管家<', { CFBundleDisplayName: '禾邻管家' }],
  ['language', () => android('res/xml/locales.xml'), '"zh-Hans"', { CFBundleDevelopmentRegion: 'zh-Hans' }],
  ['scheme', () => android().split('</activity>')[0], 'android:scheme="tqowner"', { CFBundleURLTypes: [{ CFBundleURLSchemes: ['tqowner'] }] }],
  ['other apps', () => android().split('<queries>')[1], '"weixin"', { LSApplicationQueriesSchemes: expect.arrayContaining(['weixin']) }],
  ['network', android, allows('INTERNET')],
  ['location', android, allows('ACCESS_FINE_LOCATION'), { NSLocationWhenInUseUsageDescription: sentence }],
  ['camera', android, allows('CAMERA'), { NSCameraUsageDescription: sentence }],
  ['microphone', android, allows('RECORD_AUDIO'), { NSMicrophoneUsageDescription: sentence }],
  ['photos', android, allows('READ_MEDIA_IMAGES'), { NSPhotoLibraryUsageDescription: sentence, NSPhotoLibraryAddUsageDescription: sentence }],
  ['contacts', android, allows('READ_CONTACTS'), { NSContactsUsageDescription: sentence }],
  ['phone', android, allows('CALL_PHONE')],
  ['Bluetooth', android, allows('BLUETOOTH_SCAN'), { NSBluetoothAlwaysUsageDescription: sentence }],
  ['storage', android, allows('READ_EXTERNAL_STORAGE')],
  ['id on Android', gradle, `applicationId "${APP_ID}"`],
  ['id on iOS', xcode, `PRODUCT_BUNDLE_IDENTIFIER = ${APP_ID};`],
  ['version on Android', gradle, `versionName "${version}"`],
  ['version on iOS', xcode, `MARKETING_VERSION = ${version};`],
  ['oldest iOS', () => read('ios/App/Podfile'), ":ios, '16.4'"],
  ['only the app may call plug-ins on iOS', () => read('ios/App/App/Base.lproj/Main.storyboard'), 'customClass="AppViewController"'],
])('the projects hold: %s', (_, file, text, inInfo = {}) => {
  expect(file()).toContain(text)
  expect(info()).toMatchObject(inInfo)
})

test.each([
  ['android/app/src/main/assets', 'android/app/src/main/res/mipmap-xxhdpi/ic_launcher.png'],
  ['ios/App/App', 'ios/App/App/Assets.xcassets/AppIcon.appiconset/AppIcon-512@2x.png'],
])('%s has the app, its settings and our icon', async (folder, icon) => {
  expect(read(`${folder}/public/index.html`)).toContain('<title>禾邻管家</title>')
  expect(JSON.parse(read(`${folder}/capacitor.config.json`))).toMatchObject({
    android: { minWebViewVersion: 111 },
    plugins: { CapacitorHttp: { enabled: true }, SplashScreen: { launchAutoHide: false } },
  })
  const corner = await sharp(icon).extract({ left: 0, top: 0, width: 1, height: 1 }).raw().toBuffer()
  expect(corner.toString('hex'), 'brand blue, without transparency').toBe('3772ec')
})

test('a second run changes nothing', () => {
  const digests = () => Object.fromEntries(['android', 'ios']
    .flatMap(project => readdirSync(project, { recursive: true }).map(file => `${project}/${file}`))
    .filter(file => statSync(file).isFile())
    .map(file => [file, createHash('sha1').update(readFileSync(file)).digest('hex')]))
  const first = digests()
  generate()
  expect(digests()).toEqual(first)
})
