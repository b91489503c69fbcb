/*
 * Generates the Android and iOS projects, then reads the results as text, property lists and
 * pixels to check names, permissions, versions, limits on web pages, backups and icons. The
 * generator runs once before the tests, and they share what it leaves under android/ and ios/. The
 * last test runs it again over those folders, so it covers work on existing projects too.
 */
import { execSync } from 'node:child_process'
import { createHash } from 'node:crypto'
import { readdirSync, readFileSync, statSync } from 'node:fs'
import { parse } from 'plist'
import sharp from 'sharp'
import { beforeAll, expect, test } from 'vitest'
import { edit } from '../../tools/native/edit.ts'

const read = (file: string) => readFileSync(file, 'utf8')
/**
 * The expected version and id come from the project's own settings, so a new release needs no
 * change here.
 */
const { version } = JSON.parse(read('package.json'))
const { APP_ID } = JSON.parse(read('static/config/env.json'))

/**
 * Vitest sets NODE_ENV to test and the child process would inherit that, so it is overridden for
 * the build. A failing command throws, which stops the tests before they read stale projects.
 */
const generate = () => void execSync('npm run native', { stdio: 'pipe', env: { ...process.env, NODE_ENV: 'production' } })
beforeAll(generate)

/**
 * Without an argument this reads the manifest, so the table below can pass the function itself.
 */
const android = (file = 'AndroidManifest.xml') => read(`android/app/src/main/${file}`)
const gradle = () => read('android/app/build.gradle')
const xcode = () => read('ios/App/App.xcodeproj/project.pbxproj')
const info = () => parse(read('ios/App/App/Info.plist'))
const ios = (file: string) => read(`ios/App/App/${file}`)
/**
 * Asks for a real explanation: 用于 and at least six more characters.
 */
const sentence = expect.stringMatching(/^用于.{6,}/)
/**
 * The closing quote rules out longer permission names, and the open end leaves room for further
 * attributes.
 */
const allows = (name: string) => `<uses-permission android:name="android.permission.${name}"`

// Each row has a name, a source, the text it must contain and, where iOS needs it, a part of
// Info.plist. Sources are functions because the table is built before beforeAll has generated the
// files. Splitting the manifest narrows the search: the scheme must stand before the end of the
// first activity, and 'weixin' after the opening of the queries.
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
  ['oldest iOS', xcode, 'IPHONEOS_DEPLOYMENT_TARGET = 16.4;'],
  ['the level that Google Play demands', () => read('android/variables.gradle'), 'targetSdkVersion = 36'],
  ['the scenes that Xcode 27 demands', () => ios('SceneDelegate.swift'), 'UIWindowSceneDelegate', { UIApplicationSceneManifest: {} }],
  ['the page lies behind the bars', () => android(`java/${APP_ID.replaceAll('.', '/')}/MainActivity.java`), 'EdgeToEdge.enable(this);'],
])('the projects hold: %s', (_, file, text, inInfo = {}) => {
  expect(file()).toContain(text)
  // Rows without a fourth entry compare with an empty object, which Info.plist always matches.
  expect(info()).toMatchObject(inInfo)
})

test('on Android no stranger\'s page reads other sites through the shell', () => {
  const folder = `java/${APP_ID.replaceAll('.', '/')}`
  expect(android(`${folder}/MainActivity.java`)).toContain('bridge.setWebViewClient(new AppWebViewClient(bridge));')
  const client = android(`${folder}/AppWebViewClient.java`)
  expect(client).toContain(`package ${APP_ID};`)
  // The authority includes the port, so the same host on another port counts as a stranger too.
  expect(client).toContain('if (!appHost.equals(url.getAuthority())) return null;')
})

test('on iOS only the app itself may call plug-ins', () => {
  const scene = ios('SceneDelegate.swift')
  expect(scene, 'what the window shows').toMatch(/rootViewController = AppViewController\(\)/)
  // Looks only behind the class's own declaration, so a handler registered further up doesn't
  // count.
  expect(scene.split('class AppViewController')[1]).toContain('controller.add(MainFrameOnly(bridge), name: "bridge")')
  // A Swift file that merely lies in the folder isn't compiled. The comma after the comment marks
  // an entry in a list, as opposed to the object's definition.
  expect(xcode()).toMatch(/\w+ \/\* SceneDelegate.swift in Sources \*\/,/)
})

test('sign-in and door keys stay out of backups', () => {
  expect(android()).toMatch(/<application[^>]* android:allowBackup="false"/)
  // On newer Android versions allowBackup alone may not stop a transfer from device to device, so
  // the extraction rules are needed as well.
  expect(android()).toMatch(/<application[^>]* android:dataExtractionRules="@xml\/no_backups"/)
  // Cuts at the two opening tags: the piece before them is dropped, and the next two hold one set
  // of rules each. This relies on cloud-backup coming first.
  const [, cloud, transfer] = android('res/xml/no_backups.xml').split(/<(?:cloud-backup|device-transfer)>/)
  // The web view's storage lies in none of the places with a name: "root" alone covers it, and covers nothing else.
  for (const rules of [cloud, transfer]) for (const place of ['root', 'file', 'database', 'sharedpref']) expect(rules).toContain(`<exclude domain="${place}" />`)
  expect(ios('SceneDelegate.swift')).toContain('values.isExcludedFromBackup = true')
})

test('Apple is told why plug-ins use certain system calls', () => {
  const reasons = (parse(ios('PrivacyInfo.xcprivacy')) as { NSPrivacyAccessedAPITypes: object[] }).NSPrivacyAccessedAPITypes
  // The comparison is exact, so an added category or reason fails until it is listed here too.
  expect(reasons).toEqual([
    { NSPrivacyAccessedAPIType: 'NSPrivacyAccessedAPICategoryFileTimestamp', NSPrivacyAccessedAPITypeReasons: ['C617.1'] },
    { NSPrivacyAccessedAPIType: 'NSPrivacyAccessedAPICategoryUserDefaults', NSPrivacyAccessedAPITypeReasons: ['CA92.1'] },
  ])
  // Each object of the Xcode project once, and once where it is used.
  const [reference] = /\w+(?= \/\* PrivacyInfo.xcprivacy \*\/ = )/.exec(xcode())!
  // Two ids are involved: the reference stands for the file, the resource for its use in the
  // build. The resource must point to the reference, the group must list the reference, and the
  // resources phase must list the resource. If that last link is gone, the file stays in the
  // project but never gets into the app.
  const [resource] = /\w+(?= \/\* PrivacyInfo.xcprivacy in Resources \*\/ = )/.exec(xcode())!
  expect(xcode()).toContain(`fileRef = ${reference} `)
  expect(xcode().split('Begin PBXGroup')[1].split('End PBXGroup')[0]).toContain(reference)
  expect(xcode().split('Begin PBXResourcesBuildPhase')[1]).toContain(resource)
})

test('a project that an older version has made is refused, by name', () => {
  expect(() => edit('ios/App/App/NewerDelegate.swift', [/class/, 'class'])).toThrow('Delete ios/ and run again')
})

test.each([
  ['android/app/src/main/assets', 'android/app/src/main/res/mipmap-xxhdpi/ic_launcher.png'],
  ['ios/App/App', 'ios/App/App/Assets.xcassets/AppIcon.appiconset/AppIcon-512@2x.png'],
])('%s has the app, its settings and our icon', async (folder, icon) => {
  expect(read(`${folder}/public/index.html`)).toContain('<title>禾邻管家</title>')
  // With launchAutoHide off, the splash screen stays until the app hides it.
  expect(JSON.parse(read(`${folder}/capacitor.config.json`))).toMatchObject({
    android: { minWebViewVersion: 111 },
    plugins: { CapacitorHttp: { enabled: true }, SplashScreen: { launchAutoHide: false } },
  })
  // One raw pixel is a byte per channel: 37, 72 and ec give six digits. An alpha channel would add
  // two more, so this proves both the colour and the lack of transparency.
  const corner = await sharp(icon).extract({ left: 0, top: 0, width: 1, height: 1 }).raw().toBuffer()
  expect(corner.toString('hex'), 'brand blue, without transparency').toBe('3772ec')
})

test('a second run changes nothing', () => {
  // Maps each path to a digest of its content, so added, missing and altered files all show up.
  // The recursive listing also returns folders, which can't be read and are filtered out.
  const digests = () => Object.fromEntries(['android', 'ios']
    .flatMap(project => readdirSync(project, { recursive: true }).map(file => `${project}/${file}`))
    .filter(file => statSync(file).isFile())
    .map(file => [file, createHash('sha1').update(readFileSync(file)).digest('hex')]))
  // Must be taken before the second run, which writes to the same folders.
  const first = digests()
  generate()
  expect(digests()).toEqual(first)
})
